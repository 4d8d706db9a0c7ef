using Com.Zelk.Protocol;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Battle;

/// <summary>
/// What the battle under way can have brought so far, by its rooms, who waits in them, and the time since it began. Whatever a client
/// reports counts only within it.
/// </summary>
internal sealed class BattleBounds(Player player)
{
    // With all that split off and were called, the fullest room holds fewer.
    private const int KillsOfRoom = 100;
    private const int SkillsOfBattle = 100;
    private const int GoldDropPercent = 100;
    private const int Boss = 5;

    private readonly BattleState state = player.State<BattleState>();

    /// <summary>In the order in which they are passed.</summary>
    public List<MainStageChapterTableData> Rooms { get; } = [.. RoomsOf(player.State<BattleState>().Snapshot)];

    /// <summary>How many rooms the hero has left.</summary>
    public int Left => Rooms.FindIndex(room => room.ChapterID == state.Snapshot.ChapterId) + 1;

    private static int HighestLevel => TableDataSystem.GetAllBattleLevelUpTableData().Count + 1;

    public static int Kills(int claimed) => Math.Clamp(claimed, 0, KillsOfRoom);

    public static int Level(int claimed) => Math.Clamp(claimed, 0, HighestLevel);

    /// <summary>Experience within a battle level.</summary>
    public static int Experience(int level, int claimed) =>
        Math.Clamp(claimed, 0, TableDataSystem.GetSingleBattleLevelUpTableData(level)?.Exp ?? 0);

    public static IEnumerable<int> Skills(IEnumerable<int> claimed) => claimed.Take(SkillsOfBattle);

    /// <summary>
    /// Whether anybody can be through so many rooms by now. Only the time since the battle's start counts: with a broken line, reports come
    /// late and together.
    /// </summary>
    public bool HasTimeFor(int rooms) => player.Clock.Since(state.Begun) >= Rooms.Take(rooms).Aggregate(TimeSpan.Zero, (sum, room) =>
        sum + MapsOf(room).Select(static map => map.LeastTime).DefaultIfEmpty().Min());

    public bool HasBoss(int room) => MapsOf(Rooms[room]).Any(static map =>
        map.Foes.Any(static foe => TableDataSystem.GetSingleUnitTableData(foe.ID) is { TypeID: Boss }));

    /// <summary>The loot of the battle as far as those who fell in its first rooms can have dropped it and the sub-stage still has it.</summary>
    public IEnumerable<ItemProtocol> Loot(IEnumerable<ItemProtocol> claimed, int rooms) =>
        Loot(claimed, item => MostOf(item, RoomsWithLoot(rooms), state.Kills));

    /// <summary>The same, but of its gold only what all battles of the player together can have brought. It counts as paid.</summary>
    public List<ItemProtocol> EvenOut(IEnumerable<ItemProtocol> loot, int rooms)
    {
        var items = loot.ToList();
        var foes = RoomsWithLoot(rooms).SelectMany(room => MapsOf(room)
            .Select(map => map.Foes.Select(foe => LuckWith((int)Currency.Gold, foe, room)).ToList())
            .MaxBy(static foes => Luck.SumOf(foes).Mean) ?? []).ToList();
        var gold = items.Find(IsGold) ?? new ItemProtocol();
        gold.ItemCount = (state.Gold ??= new GoldAccount()).Pay(foes, gold.ItemCount);
        items.RemoveAll(static item => item.ItemCount == 0);
        return items;
    }

    /// <summary>What the first room still has to pay. Its gold is told as a total each time and has no limit; items are told once.</summary>
    public IEnumerable<ItemProtocol> FirstRoomLoot(IReadOnlyCollection<ItemProtocol> claimed)
    {
        var gold = Math.Min(Sum(claimed.Where(IsGold)), MostOfRoom((int)Currency.Gold)) - PaidOf((int)Currency.Gold);
        if (gold > 0)
            yield return new ItemProtocol { ItemId = (int)Currency.Gold, ItemCount = gold };
        foreach (var item in Loot(claimed.Where(static item => !IsGold(item)), item => MostOfRoom(item) - PaidOf(item)))
            yield return item;

        long MostOfRoom(int item) => MostOf(item, Rooms.Take(1), KillsOfRoom);
        long PaidOf(int item) => Sum(state.FirstRoom.Where(paid => paid.ItemId == item));
    }

    private static IEnumerable<MainStageChapterTableData> RoomsOf(UncompleteBattleProtocol battle) =>
        StageFeature.ChaptersOf((int)battle.Mode, battle.Stage, battle.SubStage);

    // The first room pays by itself once it is cleared.
    private IEnumerable<MainStageChapterTableData> RoomsWithLoot(int rooms) => Rooms.Take(rooms).Skip(rooms > 1 || state.FirstRoom.Count > 0 ? 1 : 0);

    private static bool IsGold(ItemProtocol item) => item.ItemId == (int)Currency.Gold;

    private IEnumerable<ItemProtocol> Loot(IEnumerable<ItemProtocol> claimed, Func<int, long> mostOf)
    {
        if (StageFeature.RowOf(state.Snapshot.Mode, state.Snapshot.Stage, state.Snapshot.SubStage) is not { } row)
            yield break;
        foreach (var item in claimed.GroupBy(static item => item.ItemId))
        {
            var count = Math.Min(Math.Min(Sum(item), StageFeature.DropsLeft(player, row, item.Key)), mostOf(item.Key));
            if (count > 0)
                yield return new ItemProtocol { ItemId = item.Key, ItemCount = count };
        }
    }

    // Of an item, from the richest of all who wait there. Which of its maps a room had counts for little: it may have been the best.
    private long MostOf(int item, IEnumerable<MainStageChapterTableData> rooms, int kills) => Luck.MostOf([.. rooms
        .SelectMany(room => MapsOf(room).Select(map => map.Foes.Select(foe => LuckWith(item, foe, room)).ToList()).MaxBy(Luck.MostOf) ?? [])
        .OrderByDescending(static luck => luck.Mean).Take(kills)]);

    private static Luck LuckWith(int item, MonsterTableData foe, MainStageChapterTableData room)
    {
        var luck = foe.DropList.Append(foe.GoldDrop).Select(TableDataSystem.GetSingleDrop_NewDrop).OfType<Drop_NewDrop>()
            .Aggregate(default(Luck), (sum, drop) => sum + Luck.Of(item, drop));
        if (item != (int)Currency.Gold)
            return luck;
        var bonus = room.MapAttributes.Where(static entry => entry.id == GoldDropPercent).Sum(static entry => (long)entry.value) / AttributeData.PERCENT_BASE;
        return luck * ((1 + bonus) * GameConfig.GetStageDropGoldAddonCoeff(room.SubStageID));
    }

    private static long Sum(IEnumerable<ItemProtocol> items) =>
        items.Aggregate(0L, static (sum, part) => Math.Min(sum + Math.Max(part.ItemCount, 0), int.MaxValue));

    private IEnumerable<RoomMaps.Room> MapsOf(MainStageChapterTableData room) => room.RoomAssetNames.Select(player.Rooms.Find);
}
