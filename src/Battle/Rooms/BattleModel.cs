/*
 * Holds the account of the running battle: the current room, the boss's health, level-ups waiting
 * for a skill, and the revivals and ad offers left. Initialize sets the counters for a new battle,
 * and ResumeUncompletedBattle calls it with the saved ones. RestoreUncompleteBattleData then
 * equips the hero, so it needs BattleManager.HeroEntity and must come after, as Initialize would
 * wipe the restored rewards. Revivals are spent through the Use methods, whose counts RebornWays
 * reads.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The battle's account: where it stands, what it has brought, and what the player may still do in it.</summary>
public static partial class BattleModel
{
    private static int adGetAllSkillCountInBattle;
    /// <summary>
    /// Counts revivals already made, while the LeftCount properties count what remains.
    /// </summary>
    private static int rebornCountInBattle;
    /// <summary>
    /// The level from which GetHeroAnimationLevel counts up, one step for each skill chosen.
    /// </summary>
    private static int levelBeforeLevelUp = 1;
    private static long bossMaxHP;
    private static long bossHP;

    static BattleModel() => Statics.Register(typeof(BattleModel), static () =>
    {
        // Initialize leaves the room, the boss id, the skill tips and the coin count alone, so
        // they are reset separately here.
        Initialize(0, 0, 0, 0, 0);
        SkillTipList.Clear();
        (ChapterIndex, ChapterID, ChapterTableID, BossID, CoinRebornLeftCount) = (0, 0, 0, 0, 0);
    });

    public static event Action? Event_GoldInBattleChanged;

    public static event Action? Event_BossHPChanged;

    /// <summary>The room's place in the sub-stage, from 0.</summary>
    public static int ChapterIndex { get; private set; }

    public static int ChapterID { get; private set; }

    /// <summary>The row of the room; skills and stories open with it.</summary>
    public static int ChapterTableID { get; private set; }

    /// <summary>An interrupted battle that goes on, until its rooms stand.</summary>
    public static UncompletedBattleGameData? UncompletedBattleData => MainStageModel.UncompletedBattleData;

    public static bool HasUncompletedBattle => UncompletedBattleData != null;

    public static int CoinRebornLeftCount { get; private set; }

    public static int DiamondRebornLeftCount { get; private set; }

    public static int ADRebornLeftCount { get; private set; }

    public static int ADRollLeftCount { get; private set; }

    public static int BossID { get; private set; }

    public static DifficultyLevel DifficultyLevel => MainStageModel.CurrentDifficulty;

    /// <summary>
    /// Level-ups gained; those above UsedLevelUpCount still wait for a skill to be chosen.
    /// </summary>
    public static int LevelUpCount { get; private set; }

    /// <summary>Those whose skill was chosen.</summary>
    public static int UsedLevelUpCount { get; private set; }

    /// <summary>Skills whose tip is still to be shown.</summary>
    public static List<int> SkillTipList { get; } = [];

    /// <summary>Once in a battle.</summary>
    public static bool RebornEnabled => rebornCountInBattle == 0;

    public static bool DiamondRebornEnabled => DiamondRebornLeftCount > 0;

    public static bool ADRebornEnabled => ADRebornLeftCount > 0;

    /// <summary>The ways in which the fallen hero can be brought back now. Diamonds are only asked of those who have no life coin.</summary>
    public static IEnumerable<ReliveType> RebornWays
    {
        get
        {
            // As an iterator this checks anew at each enumeration, so the answer follows the
            // counts and the purse of that moment.
            if (!RebornEnabled) yield break;
            if (ADRebornEnabled) yield return ReliveType.ReliveFree;
            // Coin and diamond exclude each other, but either can stand beside the free way.
            if (UserInfoModel.LifeCoin >= GameConfig.GetRebornCostCoin(CoinRebornLeftCount)) yield return ReliveType.ReliveItem;
            else if (DiamondRebornEnabled && UserInfoModel.Diamond >= GameConfig.GetRebornCostDiamond(DiamondRebornLeftCount)) yield return ReliveType.ReliveDiamond;
        }
    }

    public static bool ADGetAllSkillEnabled => adGetAllSkillCountInBattle > 0;

    /// <summary>
    /// The first argument is the number of revivals already made, so anything but 0 rules out
    /// another. The other four are what is still left.
    /// </summary>
    public static void Initialize(int reliveCountInBattle, int todayReliveLeftCount, int todayFreeReliveLeftCount, int todayRouletteLeftCount, int watchAdvAcquireAllSkillsCountInBattle)
    {
        adGetAllSkillCountInBattle = watchAdvAcquireAllSkillsCountInBattle;
        (DiamondRebornLeftCount, ADRebornLeftCount, ADRollLeftCount) = (todayReliveLeftCount, todayFreeReliveLeftCount, todayRouletteLeftCount);
        rebornCountInBattle = reliveCountInBattle;
        (levelBeforeLevelUp, LevelUpCount, UsedLevelUpCount) = (1, 0, 0);
        (bossMaxHP, bossHP) = (0, 0);
        ClearCounts();
        ClearRewards();
    }

    public static void EnterChapter(int index)
    {
        ChapterIndex = index;
        // Without a sub-stage only the index moves on, and both ids keep their last values.
        if (MainStageModel.CurrentSubStageGameData is { } subStage)
            (ChapterID, ChapterTableID) = (subStage.GetChapterID(index), subStage.GetChapterTableID(index));
    }

    public static void ClearUncompletedBattleData() => MainStageModel.ClearUncompletedBattleData();

    public static void ResumeUncompletedBattle()
    {
        // With nothing saved the counters stay as they are.
        if (UncompletedBattleData is not { } battle) return;
        Initialize(battle.rebornCountInBattle, battle.diamonRebornLeftCount, battle.adRebornLeftCount, battle.adRollLeftCount, battle.adGetAllSkillCountInBattle);
    }

    /// <summary>Gives a new hero back what it had when the battle was interrupted.</summary>
    public static void RestoreUncompleteBattleData()
    {
        if (BattleManager.HeroEntity is not { } hero) return;
        // With nothing saved the hero starts at level 1 with no experience, so this also serves a
        // fresh battle.
        levelBeforeLevelUp = UncompletedBattleData?.level ?? 1;
        hero.entityData.InitLevelExp(levelBeforeLevelUp, UncompletedBattleData?.exp ?? 0);
        if (UncompletedBattleData is not { } battle) return;
        // The order matters: skills are taken first, then spent revivals, shields and health are
        // booked, and the saved health is set last so that no earlier step can change it.
        RestoreRewards(battle.collectedProps);
        foreach (var skill in battle.learnedSkillIDs)
            hero.AddSkill(skill);
        hero.entityData.SpendReborns(battle.usedReborns);
        hero.entityData.SpendShields(battle.usedShieldCount, battle.usedShieldValue);
        // A price or health of 0 or less counts as not saved and leaves the hero as the steps
        // before made it.
        if (battle.healthPrice > 0) hero.entityData.PayHealth(battle.healthPrice);
        // Some skills heal whoever takes them, which this hero has had.
        if (battle.hp > 0) hero.entityData.InitHP(battle.hp);
    }

    public static void UseDiamondReborn()
    {
        // Any kind of revival raises this shared count, which closes all the ways for the rest of
        // the battle.
        rebornCountInBattle++;
        DiamondRebornLeftCount--;
    }

    public static void UseCoinReborn()
    {
        rebornCountInBattle++;
        CoinRebornLeftCount--;
    }

    public static void UseADReborn()
    {
        rebornCountInBattle++;
        ADRebornLeftCount--;
    }

    public static void UserADRoll() => ADRollLeftCount--;

    public static void ADGetAllSkill() => adGetAllSkillCountInBattle--;

    public static void RecordLevelUpCount(int oldLevel, int count)
    {
        // The base moves only when no choice is pending, so that the shown level starts at
        // oldLevel. With 2 of 2 used and oldLevel 3, the base is 3 - 2 = 1 and 1 + 2 shows 3; the
        // next choice shows 4. While choices are pending the base stays, or the shown level would
        // jump ahead of them.
        if (LevelUpCount == UsedLevelUpCount) levelBeforeLevelUp = oldLevel - UsedLevelUpCount;
        LevelUpCount += count;
    }

    public static void UseLevelUp() => UsedLevelUpCount++;

    /// <returns>The level to show while skills are still to be chosen.</returns>
    public static int GetHeroAnimationLevel() => levelBeforeLevelUp + UsedLevelUpCount;

    /// <summary>
    /// The base level stays; with both counts equal again, the next RecordLevelUpCount sets it
    /// anew.
    /// </summary>
    public static void ResetLevelUpInfo() => (LevelUpCount, UsedLevelUpCount) = (0, 0);

    public static void RecordSkillTip(int skillID) => SkillTipList.Add(skillID);

    public static void ClearSkillTip() => SkillTipList.Clear();

    public static void SetBossID(int id) => BossID = id;

    /// <summary>
    /// Raises no event; only ChangeBossHP tells listeners.
    /// </summary>
    public static void InitBossHP(long hp) => (bossMaxHP, bossHP) = (hp, hp);

    public static void ChangeBossHP(long changeValue)
    {
        // Damage comes in as a negative value and stops at 0: 100 left and a change of -150 give
        // 0.
        bossHP = Math.Max(bossHP + changeValue, 0);
        Event_BossHPChanged.Raise();
    }

    /// <summary>
    /// Before InitBossHP the maximum is 0, which would make the division meaningless. The cast
    /// comes first because whole numbers would turn 50 of 200 into 0 instead of 0.25.
    /// </summary>
    public static float GetBossHPPercent() => bossMaxHP == 0 ? 0 : (float)bossHP / bossMaxHP;

    public static bool IsHeroMode() => IsHeroMode(MainStageModel.CurrentStageID);

    /// <summary>
    /// Stage 11 is the first that counts; 10 does not.
    /// </summary>
    public static bool IsHeroMode(int stageid) => stageid > 10;

    public static bool CanDropExp() => true;

    public static bool CanRecoverHP() => true;
}
