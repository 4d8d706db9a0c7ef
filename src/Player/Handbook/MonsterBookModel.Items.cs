/*
 * Turns a server record and table rows into what one handbook entry shows: round, progress,
 * status, texts, target and reward. Take stores the server's numbers and derives the status; the
 * rest is looked up at each call for the round then stored, so a new round needs no further
 * update. AdvItemData picks a separate row for each round, while MowItemData has a single row and
 * computes target and reward from the round.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

public static partial class MonsterBookModel
{
    private const int AdvMode = 101;
    private const int MowMode = 102;

    /// <summary>An entry of a handbook. Its texts are in the language of the moment; what a missing row would say is empty.</summary>
    public abstract class ItemData(int mode, int id, int maxRound)
    {
        /// <summary>101 for the stages, 102 for the endless night.</summary>
        public int Mode { get; } = mode;

        public int Id { get; } = id;

        public int MaxRound { get; } = maxRound;

        public int Round { get; protected set; }

        public int Progress { get; protected set; }

        public ReceiveAwardStatus Status { get; protected set; }

        /// <returns>The current round's row.</returns>
        public abstract TableDataBase? TableDataFunc();

        public abstract string NameFunc();

        public abstract string DescFunc();

        /// <returns>What the current round brings.</returns>
        public abstract (int ID, int Count) RewardFunc();

        /// <returns>What the current round asks for.</returns>
        public abstract int MaxProgressFunc();
    }

    /// <summary>A monster of the stages.</summary>
    public sealed class AdvItemData(int id, int maxRound, int[] ids) : ItemData(AdvMode, id, maxRound)
    {
        private const int Title = 1310004;

        /// <summary>A row for each round.</summary>
        public IReadOnlyList<int> Ids { get; } = ids;

        /// <summary>
        /// Rounds count from 1 and ids from 0, so with three ids round 2 reads ids[1], round 0 the
        /// first and round 5 the last. The ids must stand in the order of the rounds and can't be
        /// empty, or Clamp throws.
        /// </summary>
        private AdvHandbookTableData? Row => TableDataSystem.GetSingleAdvHandbookTableData(ids[Math.Clamp(Round - 1, 0, ids.Length - 1)]);

        private string Monster => TextSystem.GetText(TableDataSystem.GetSingleUnitTableData(Row?.Num.id ?? 0)?.Name ?? 0);

        public override TableDataBase? TableDataFunc() => Row;

        public override string NameFunc() => TextSystem.Format(Title, Monster);

        public override string DescFunc() => TableDataSystem.GetSingleTaskConditionTableData(Row?.Condition ?? 0) is { } condition
            ? TextSystem.Format(condition.DescTextID, Monster, Row?.Num.value) : "";

        public override (int ID, int Count) RewardFunc() => (Row?.Reward.id ?? 0, Row?.Reward.value ?? 0);

        /// <summary>
        /// A missing row sets a target out of reach, so that the entry doesn't count as claimable.
        /// </summary>
        public override int MaxProgressFunc() => Row?.Num.value ?? int.MaxValue;

        internal void Take(AdvHandbookGroupProtocal handbook)
        {
            (Round, Progress) = (handbook.StarLv, handbook.Progress);
            // Round is set first because MaxProgressFunc reads the row of the current round. The
            // cases go by rank: a finished entry is Received even with its progress full.
            Status = handbook is { StarLv: 1, Progress: 0 } ? ReceiveAwardStatus.Init
                : handbook.HasFinished ? ReceiveAwardStatus.Received
                : Progress >= MaxProgressFunc() ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Unlock;
        }
    }

    /// <summary>A deed of the endless night, which asks for more each time.</summary>
    public sealed class MowItemData(int id) : ItemData(MowMode, id, int.MaxValue)
    {
        private static readonly int[] weaponNames = [1060004, 1060010, 1060012, 1060006, 1060008];

        private MowHandbookTableData Row => TableDataSystem.GetSingleMowHandbookTableData(Id)!;

        public override TableDataBase TableDataFunc() => Row;

        public override string NameFunc() => TextSystem.GetText(Row.Name);

        public override string DescFunc()
        {
            if (TableDataSystem.GetSingleTaskConditionTableData(Row.Condition) is not { } condition) return "";
            if (condition.ID != (int)ConditionType.MowUseWeaponPassChapter1060) return TextSystem.Format(condition.DescTextID, MaxProgressFunc());
            // The ids count from 1: id 2 names 1060010. An id outside 1 to 5 gives text ID 0
            // rather than an index error.
            return TextSystem.Format(condition.DescTextID, TextSystem.GetText(weaponNames.ElementAtOrDefault(Row.DefaultNum.id - 1)), MaxProgressFunc());
        }

        public override (int ID, int Count) RewardFunc() => (Row.DefaultReward.id, Row.DefaultReward.value + Row.AddReward * Round);

        /// <summary>
        /// Round is the number of rounds finished, so the first asks for the plain default: with
        /// 100 and 50 more each time, round 2 asks for 200.
        /// </summary>
        public override int MaxProgressFunc() => Row.DefaultNum.value + Row.AddNum * Round;

        internal void Take(MowHandbookProtocal handbook)
        {
            (Round, Progress) = (handbook.FinishCount, handbook.Progress);
            Status = Progress >= MaxProgressFunc() ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Unlock;
        }
    }
}
