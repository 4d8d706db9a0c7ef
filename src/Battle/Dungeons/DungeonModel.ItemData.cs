using Com.Zelk.Protocol;

namespace GameFramework;

public static partial class DungeonModel
{
    /// <summary>One dungeon with all its difficulties.</summary>
    public sealed class ItemData(int id, int[] ids)
    {
        public int Id { get; } = id;

        /// <summary>The rows of its difficulties, the easiest first.</summary>
        public int[] Ids { get; } = ids;

        public bool Unlock { get; private set; }

        /// <summary>The hardest that was won.</summary>
        public int MaxDifficulty { get; set; }

        public int LeftFreeCount { get; set; }

        /// <summary>Entries for a video.</summary>
        public int LeftAdCount { get; set; }

        public int LeftSweepCount { get; set; }

        public int MaxFreeCount { get; set; } = TableDataSystem.GetConstant(Constant.FreeDungeonEntries);

        public int MaxAdCount { get; set; } = TableDataSystem.GetConstant(Constant.DungeonEntriesForVideo);

        public int MaxSweepCount { get; set; } = TableDataSystem.GetConstant(Constant.DungeonSweeps);

        /// <summary>The easiest difficulty speaks for the dungeon.</summary>
        public DailyDungeonTableData? DefaultTable => GetTable(1);

        public void SetData(DungeonsProtocal data)
        {
            MaxDifficulty = data.HasPassMax;
            LeftFreeCount = Math.Clamp(MaxFreeCount - data.FreeCount, 0, MaxFreeCount);
            LeftAdCount = Math.Clamp(MaxAdCount - data.AdvCount, 0, MaxAdCount);
            LeftSweepCount = Math.Clamp(MaxSweepCount - data.SweepCount, 0, MaxSweepCount);
        }

        public void SetUnlock(bool unlock) => Unlock = unlock;

        /// <param name="difficulty">From 1.</param>
        public DailyDungeonTableData? GetTable(int difficulty) =>
            difficulty >= 1 && difficulty <= Ids.Length ? TableDataSystem.GetSingleDailyDungeonTableData(Ids[difficulty - 1]) : null;

        /// <returns>From 1; 0 for a row of another dungeon.</returns>
        public int GetDifficultyLevel(int id) => Array.IndexOf(Ids, id) + 1;
    }
}
