/*
 * Keeps the running totals of a battle, namely gold, items, hits per room and kills per id, and
 * draws what demons and angels offer. Gold from room 0 has its own total and raises no event. Both
 * offers go through Draw, which narrows the rows with ChooseUseful and then picks by weight.
 * Initialize empties the totals; RestoreRewards refills gold and items for a resumed battle, so it
 * has to run after that.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What the battle has brought, and what was killed for it.</summary>
public static partial class BattleModel
{
    private const int Gold = 1;

    private static readonly Dictionary<int, int> hittedcounts = [];
    private static readonly Dictionary<int, int> killmonsters = [];
    private static readonly Dictionary<int, int> killboss = [];

    /// <summary>Picked up after the first room.</summary>
    public static int RewardGold { get; private set; }

    /// <summary>The first room pays at once.</summary>
    public static int RewardGoldInFirstRoom { get; private set; }

    public static List<IDCount> RewardList { get; } = [];

    public static void RecordRewardGold(int value)
    {
        if (BattleManager.RoomGenerate.ChapterIndex == 0)
        {
            RewardGoldInFirstRoom += value;
            return;
        }
        RewardGold += value;
        Event_GoldInBattleChanged.Raise();
    }

    public static void RecordRewardItem(IDCount idCount)
    {
        // One entry for each id: 2 of an item and then 3 more become a single entry of 5. The
        // first object passed in is itself stored and later raised, so a caller shouldn't reuse
        // it.
        foreach (var entry in RewardList)
        {
            if (entry.id != idCount.id) continue;
            entry.count += idCount.count;
            return;
        }
        RewardList.Add(idCount);
    }

    /// <returns>The account's experience for the rooms passed so far.</returns>
    public static int GetRewardExp()
    {
        if (MainStageModel.CurrentSubStageGameData is not { } subStage) return 0;
        // The current room counts only once the sub-stage is complete. At index 4 of 5 rooms,
        // rooms 0 to 3 are summed; after the last door, room 4 as well. The minimum keeps the
        // index within the sub-stage.
        var passed = Math.Min(ChapterIndex + (BattleManager.IsSubStageComplete ? 1 : 0), subStage.ChapterCount);
        var sum = 0;
        for (var i = 0; i < passed; i++)
            sum += subStage.GetChapterExp(i);
        return sum;
    }

    public static void AddHittedCount(int roomid) => hittedcounts[roomid] = hittedcounts.GetValueOrDefault(roomid) + 1;

    /// <returns>The hits taken in the rooms from the second to this one.</returns>
    public static int GetHittedCount(int layer)
    {
        // Room 0 is left out, unlike in the overload without a layer, so layer 0 gives 0. Rooms
        // without a hit have no entry and add nothing.
        var sum = 0;
        for (var room = 1; room <= layer; room++)
            sum += hittedcounts.GetValueOrDefault(room);
        return sum;
    }

    public static int GetHittedCount() => hittedcounts.Values.Sum();

    public static void AddKillMonsters(int entityid) => killmonsters[entityid] = GetKillMonsters(entityid) + 1;

    public static void AddKillBoss(int entityid) => killboss[entityid] = GetKillBoss(entityid) + 1;

    public static int GetKillMonsters(int entityid) => killmonsters.GetValueOrDefault(entityid);

    public static int GetKillBoss(int entityid) => killboss.GetValueOrDefault(entityid);

    public static int GetKillMonsters() => killmonsters.Values.Sum();

    public static int GetKillBoss() => killboss.Values.Sum();

    /// <returns>What a demon offers.</returns>
    public static EventDemonTableData GetEventDemonTableData() =>
        Draw(TableDataSystem.GetAllEventDemonTableData(), static row => row.GetID, static row => row.Weight);

    /// <returns>What an angel offers.</returns>
    public static EventAngleTableData GetEventAnglenTableData() =>
        Draw(TableDataSystem.GetAllEventAngleTableData(), static row => row.GetID, static row => row.Weight);

    /// <returns>The rows whose skill would bring the hero something, or all if none would.</returns>
    public static List<T> ChooseUseful<T>(IReadOnlyCollection<T> rows, Func<T, int> skill)
    {
        // Comparing with false lets a missing hero pass: the answer is then null, and every row
        // stays.
        var useful = rows.Where(row => BattleManager.HeroEntity?.CanUse(skill(row)) != false).ToList();
        return useful.Count > 0 ? useful : [.. rows];
    }

    private static T Draw<T>(IReadOnlyCollection<T> rows, Func<T, int> skill, Func<T, int> weight)
    {
        // Weights count among the remaining rows only: of 10, 20 and 30, if the last row is
        // dropped, the first has 10 parts in 30.
        var picker = new WeightRandom<WeightRandomGenericData<T>>();
        foreach (var row in ChooseUseful(rows, skill))
            picker.Add(new WeightRandomGenericData<T>(row, weight(row)));
        return picker.GetResult().data;
    }

    private static void ClearRewards()
    {
        (RewardGold, RewardGoldInFirstRoom) = (0, 0);
        // Emptied in place, so whoever holds the list sees it cleared too.
        RewardList.Clear();
    }

    private static void ClearCounts()
    {
        hittedcounts.Clear();
        killmonsters.Clear();
        killboss.Clear();
    }

    private static void RestoreRewards(IEnumerable<ItemProtocol> items)
    {
        foreach (var item in items)
        {
            // Capped before the cast, since a count beyond the range of int would come out wrong.
            var count = (int)Math.Min(item.ItemCount, int.MaxValue);
            if (item.ItemId != Gold)
            {
                // Appended without looking for the same id, which relies on the list having been
                // cleared before.
                RewardList.Add(new IDCount(item.ItemId, count));
                continue;
            }
            RewardGold = count;
            Event_GoldInBattleChanged.Raise();
        }
    }
}
