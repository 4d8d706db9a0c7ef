namespace GameFramework;


/// <summary>What the running battle has brought so far.</summary>
public static class BattleModel
{
    static BattleModel() => Statics.Register(typeof(BattleModel), static () => { });

    public static event Action? Event_GoldInBattleChanged;

    public static event Action? Event_BossHPChanged;

    public static int ChapterIndex { get; private set; }

    public static int ChapterTableID { get; private set; }

    public static bool HasUncompletedBattle => false;

    public static void Initialize(int reliveCountInBattle, int todayReliveLeftCount, int todayFreeReliveLeftCount, int todayRouletteLeftCount, int watchAdvAcquireAllSkillsCountInBattle) { }

    public static void EnterChapter(int index) => ChapterIndex = index;

    public static void InitBossHP(long hp) { }

    public static void ChangeBossHP(long changeValue) => Event_BossHPChanged.Raise();

    public static float GetBossHPPercent() => 0;

    public static void RecordLevelUpCount(int oldLevel, int count) { }

    public static void RecordRewardGold(int value) => Event_GoldInBattleChanged.Raise();

    public static void RecordRewardItem(IDCount idCount) { }

    public static void AddHittedCount(int roomid) { }

    public static bool CanRecoverHP() => true;

    public static bool Challenge_AttackEnable() => true;

    public static bool Challenge_ismainchallenge() => false;

    public static bool Challenge_MonsterHide() => false;

    public static float Challenge_MonsterHideRange() => float.MaxValue;
}
