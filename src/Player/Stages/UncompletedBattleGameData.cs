using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A battle that was interrupted, as the server kept it after the last room.</summary>
public sealed class UncompletedBattleGameData(UncompleteBattleProtocol data)
{
    /// <summary>None for a battle that doesn't say it.</summary>
    public DifficultyLevel? difficultyLevel { get; } = (int)data.Mode is >= 1 and <= 3 and var mode ? (DifficultyLevel)(mode - 1) : null;

    public int stageID => data.Stage;

    public int subStageID => data.SubStage;

    /// <summary>The room last left, 0 in the first.</summary>
    public int chapterID => data.ChapterId;

    public string roomName => data.RoomName;

    public int rebornCountInBattle => data.ReliveCountInBattle;

    /// <summary>How often a skill or gear has brought the hero back already.</summary>
    public int usedReborns => data.UsedReborns;

    /// <summary>Blows that shields have stopped since they were whole.</summary>
    public int usedShieldCount => data.UsedShieldCount;

    /// <summary>Damage that they have taken since then.</summary>
    public long usedShieldValue => data.UsedShieldValue;

    /// <summary>What the hero has given away of its full health, in ten-thousandths.</summary>
    public int healthPrice => data.HealthPrice;

    public int diamonRebornLeftCount => data.TodayReliveLeftCount;

    public int adRebornLeftCount => data.TodayFreeReliveLeftCount;

    public int adRollLeftCount => data.TodayRouletteLeftCount;

    public int adGetAllSkillCountInBattle => data.WatchAdvAcquireAllSkillsCount;

    public int level => Math.Max(data.Level, 1);

    public int exp => data.Exp;

    public int hp => data.Hp;

    public IReadOnlyList<ItemProtocol> collectedProps => data.ItemList;

    public IReadOnlyList<int> learnedSkillIDs => data.SkillIds;

    /// <summary>Whether the hero had left the last room: only the result was still to come.</summary>
    public bool IsWon(SubStageGameData subStage) => chapterID > 0 && chapterID == subStage.LastChapterID;

    /// <returns>The room where the battle goes on.</returns>
    public int GetChapterIndex(SubStageGameData subStage) =>
        chapterID == 0 ? 0 : Math.Min(subStage.GetChapterIndex(chapterID + 1), subStage.ChapterCount - 1);
}
