using Com.Zelk.Protocol;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Battle;

/// <summary>What the rooms of a battle can hold at most. Whatever a client reports counts only within it.</summary>
internal static class BattleBounds
{
    // Wave after wave, with all that split off and were summoned, the fullest room holds fewer.
    private const int MonstersOfRoom = 100;
    private const int SkillsOfBattle = 100;

    private const int GoldDropPercent = 100;

    private static int HighestLevel => TableDataSystem.GetAllBattleLevelUpTableData().Count + 1;

    /// <summary>The rows of the rooms of the battle, in the order in which they are passed.</summary>
    public static List<MainStageChapterTableData> RoomsOf(UncompleteBattleProtocol battle) =>
        [.. StageFeature.ChaptersOf((int)battle.Mode, battle.Stage, battle.SubStage)];

    public static int Kills(int claimed) => Math.Clamp(claimed, 0, MonstersOfRoom);

    public static int Level(int claimed) => Math.Clamp(claimed, 0, HighestLevel);

    /// <summary>Experience within a battle level.</summary>
    public static int Experience(int level, int claimed) =>
        Math.Clamp(claimed, 0, TableDataSystem.GetSingleBattleLevelUpTableData(level)?.Exp ?? 0);

    public static IEnumerable<int> Skills(IEnumerable<int> claimed) => claimed.Take(SkillsOfBattle);

    /// <summary>The loot of a whole battle as far as its monsters can have dropped it and the sub-stage still has it.</summary>
    public static IEnumerable<ItemProtocol> Loot(Player player, BattleState state, IEnumerable<ItemProtocol> claimed) =>
        Loot(player, state, claimed, state.Kills);

    private static IEnumerable<ItemProtocol> Loot(Player player, BattleState state, IEnumerable<ItemProtocol> claimed, long monsters)
    {
        if (StageFeature.RowOf(state.Snapshot.Mode, state.Snapshot.Stage, state.Snapshot.SubStage) is not { } row)
            yield break;
        foreach (var item in claimed.GroupBy(item => item.ItemId))
        {
            var left = StageFeature.DropsLeft(player, row, item.Key);
            var count = Math.Min(Sum(item), left == long.MaxValue ? monsters * MostOfMonster(item.Key, RoomsOf(state.Snapshot)) : left);
            if (count > 0)
                yield return new ItemProtocol { ItemId = item.Key, ItemCount = count };
        }
    }

    /// <summary>The first room pays gold beyond the sub-stage's limit.</summary>
    public static long FirstRoomGold(IEnumerable<ItemProtocol> claimed) =>
        Math.Min(Sum(claimed.Where(static item => item.ItemId == (int)Currency.Gold)), MonstersOfRoom * MostOfMonster((int)Currency.Gold, []));

    public static IEnumerable<ItemProtocol> FirstRoomItems(Player player, BattleState state, IEnumerable<ItemProtocol> claimed) =>
        Loot(player, state, claimed.Where(static item => item.ItemId != (int)Currency.Gold), MonstersOfRoom);

    // What the richest monster drops in the richest room: only gold grows with the rooms.
    private static long MostOfMonster(int item, IEnumerable<MainStageChapterTableData> rooms)
    {
        var most = TableDataSystem.GetAllMonsterTableData()
            .Select(monster => monster.DropList.Append(monster.GoldDrop).Sum(drop => MostOfDrop(drop, item)))
            .DefaultIfEmpty().Max();
        var bonus = item != (int)Currency.Gold ? 0 : rooms
            .Select(static room => room.MapAttributes.Where(static entry => entry.id == GoldDropPercent).Sum(static entry => (long)entry.value))
            .DefaultIfEmpty().Max();
        return (long)(most * (1 + bonus / AttributeData.PERCENT_BASE));
    }

    private static long MostOfDrop(int drop, int item) =>
        TableDataSystem.GetSingleDrop_NewDrop(drop) is not { } row ? 0
        : row.Item.Zip(row.Num).Where(entry => entry.First == item).Select(static entry => (long)entry.Second).DefaultIfEmpty().Max();

    private static long Sum(IEnumerable<ItemProtocol> items) =>
        items.Aggregate(0L, static (sum, part) => Math.Min(sum + Math.Max(part.ItemCount, 0), int.MaxValue));
}
