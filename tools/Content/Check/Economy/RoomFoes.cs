using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Who waits in a room: by its map or, while that is still to come, as many as a room of its kind is meant to hold.</summary>
public sealed class RoomFoes(GameContent content)
{
    // What UnitTableData.TypeID tells.
    private const int Monster = 3;
    private const int Elite = 4;
    private const int Boss = 5;

    private readonly ILookup<int, MonsterTableData> kinds = (
        from foe in content.Rows<MonsterTableData>()
        join unit in content.Rows<UnitTableData>() on foe.ID equals unit.ID
        select (unit.TypeID, foe)).ToLookup(pair => pair.TypeID, pair => pair.foe);

    private readonly Dictionary<string, IReadOnlyList<Foes>> known = [];

    public IReadOnlyList<Foes> In(string room)
    {
        if (!known.TryGetValue(room, out var foes))
        {
            var map = RoomMap.FilesIn(content.Root, room);
            known.Add(room, foes = map.Length > 0 ? Read(map[0]) : Plan(room));
        }
        return foes;
    }

    private List<Foes> Read(string map) =>
    [
        .. from layer in RoomMap.Read(map).Layers
           from id in layer
           join foe in content.Rows<MonsterTableData>() on id equals foe.ID
           select new Foes(foe, 1),
    ];

    private List<Foes> Plan(string room)
    {
        var size = room.Contains("_L_") ? 8 : room.Contains("_M_") ? 6 : 4;
        var isLast = room.EndsWith("_9") || room.EndsWith("_10");
        return room.Contains("Boss_") ? [.. Any(Boss, 1), .. Any(Monster, size / 2)]
            : room.Contains("Wave_") ? Any(Monster, size * 2.5)
            : isLast ? [.. Any(Elite, 1), .. Any(Monster, size - 2)]
            : Any(Monster, size);
    }

    // Which of them is not known yet: a share of each.
    private List<Foes> Any(int kind, double count) => [.. kinds[kind].Select(foe => new Foes(foe, count / kinds[kind].Count()))];

    /// <param name="Count">On average.</param>
    public readonly record struct Foes(MonsterTableData Kind, double Count);
}
