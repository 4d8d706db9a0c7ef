using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>What a won battle brings on average, with its boxes opened. What a sub-stage gives only so often is left out.</summary>
public sealed class BattlePay(GameContent content)
{
    private const int Unlimited = -1;

    private readonly RoomFoes foes = new(content);
    private readonly int goldBonus = content.Rows<AttributeTableData>().First(row => row.Name == "GoldDrop%").ID;

    public Materials Of(IReadOnlyList<MainStageChapterTableData> rooms)
    {
        if (rooms.Count == 0)
            return default;
        // The game reads what drops from the first row of a sub-stage, whatever the difficulty.
        var drops = content.Rows<MainStageTableData>()
            .First(row => row.StageID == rooms[0].StageID && row.SubStageID == rooms[0].SubStageID).DropItem
            .Where(item => item.value == Unlimited).Select(item => item.id).ToHashSet();
        return Materials.Sum(
            from room in rooms
            from name in room.RoomAssetNames
            from foe in foes.In(name)
            // The map's attributes don't hold in the first room.
            let bonus = room == rooms[0] ? 0 : room.MapAttributes.Where(entry => entry.id == goldBonus).Sum(entry => entry.value)
            let gold = OfDrop(foe.Kind.GoldDrop, drops) * (1 + bonus / AttributeData.PERCENT_BASE)
            select (gold + Materials.Sum(foe.Kind.DropList.Select(drop => OfDrop(drop, drops)))) * (foe.Count / room.RoomAssetNames.Length));
    }

    public Materials OfSweep(MainStageChapterTableData room) => Materials.Sum(
        from row in content.Rows<MainStageTableData>()
        where (row.Mode, row.StageID, row.SubStageID) == (room.Mode, room.StageID, room.SubStageID)
        from reward in row.SweepReward ?? []
        select OfItem(reward.id, reward.value));

    private static Materials OfDrop(int drop, IReadOnlySet<int>? allowed = null) =>
        TableDataSystem.GetSingleDrop_NewDrop(drop) is not { } row ? default : Materials.Sum(
            from entry in row.Item.Zip(row.Num, row.Weight)
            where allowed == null || allowed.Contains(entry.First)
            select OfItem(entry.First, entry.Second) * ((double)entry.Third / row.Weight.Sum())) * (row.Prob / AttributeData.PERCENT_BASE);

    private static Materials OfItem(int item, double count) =>
        TableDataSystem.GetSingleProps_Props(item) is { ItemType: ItemType.Box } box ? OfDrop(box.DropID) * count : Materials.Of(item, count);
}
