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

    private const int Unlimited = -1;
    private const int UnlimitedOfMonster = 10;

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
    public static IEnumerable<ItemProtocol> Loot(Player player, BattleState state, IEnumerable<ItemProtocol> claimed)
    {
        var battle = state.Snapshot;
        var drops = TableDataSystem.GetAllMainStageTableData()
            .FirstOrDefault(row => row.StageID == battle.Stage && row.SubStageID == battle.SubStage)?.DropItem ?? [];
        var received = player.State<StageState>().Drops
            .FirstOrDefault(drops => drops.Stage == battle.Stage && drops.SubStage == battle.SubStage)?.RewardItems;
        foreach (var item in claimed.GroupBy(item => item.ItemId))
        {
            var most = drops.FirstOrDefault(drop => drop.id == item.Key)?.value switch
            {
                null => 0,
                Unlimited => (long)state.Kills * UnlimitedOfMonster,
                var limit => limit.Value - (received?.Where(drop => drop.ItemId == item.Key).Sum(drop => drop.ItemCount) ?? 0),
            };
            var count = Math.Min(item.Aggregate(0L, (sum, part) => Math.Min(sum + Math.Max(part.ItemCount, 0), int.MaxValue)), most);
            if (count > 0)
                yield return new ItemProtocol { ItemId = item.Key, ItemCount = count };
        }
    }
}
