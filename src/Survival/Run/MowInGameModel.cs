namespace GameFramework;

/// <summary>The survival run in progress: how far it is, who is the boss, and what the server was told of it.</summary>
public static partial class MowInGameModel
{
    private const int DropDice = 100;

    static MowInGameModel() => Statics.Register(typeof(MowInGameModel), static () =>
    {
        OnDeInit();
        (IsGameOver, IsMowWin, IsGamePause, isBeginning) = (false, false, false, false);
        (BossMaxHP, BossHP, BossID, recordedAt) = (0, 0, 0, 0);
        curMowChapterTableData = null;
    });

    public static event Action? Event_BossHPChanged;

    /// <summary>Comes with the boss's monster, or 0 when there is none any more.</summary>
    public static event Action<int>? Event_BossIDChanged;

    public static event Action? Event_EndMowGame;

    /// <summary>While the stick moves the hero.</summary>
    public static event Action? Event_JoyTouched;

    /// <summary>An orb was picked up by a hero without experience.</summary>
    public static event Action? Event_GetFirstExp;

    /// <summary>Revivals used in this run.</summary>
    public static int RebornCount { get; private set; }

    /// <summary>Free revivals left today.</summary>
    public static int ADRebornCount { get; private set; }

    /// <summary>Revivals paid for today; the next one's price depends on it.</summary>
    public static int DiamondRebornCount { get; private set; }

    /// <summary>Bosses still to be beaten.</summary>
    public static int BossCount { get; set; }

    /// <summary>A boss lives, or is on its way. The run's clock waits.</summary>
    public static bool IsHaveBoss { get; set; }

    /// <summary>Seconds until the run is won.</summary>
    public static int MowGameEndTime { get; private set; }

    public static MowChapterTableData? curMowChapterTableData { get; private set; }

    public static bool IsStartGame { get; private set; }

    /// <summary>Decided; the run only waits to be cleared away.</summary>
    public static bool IsGameOver { get; private set; }

    public static bool IsMowWin { get; private set; }

    public static bool IsGamePause { get; set; }

    public static int HeroMaxLevel { get; private set; }

    public static int BossMaxHP { get; private set; }

    public static int BossHP { get; private set; }

    public static int BossID { get; private set; }

    public static bool IsClockRunning => IsStartGame && !IsGameOver && !IsGamePause && !IsHaveBoss;

    public static void OnInit()
    {
        (IsStartGame, IsGameOver) = (true, false);
        curMowChapterTableData = TableDataSystem.GetSingleMowChapterTableData(MowManager.Data.MowChapterIdSelect.Value);
        MowGameEndTime = curMowChapterTableData?.EndTime ?? 0;
        HeroMaxLevel = TableDataSystem.GetAllMatch_HeroExp().Count;
    }

    public static void OnDeInit()
    {
        IsStartGame = false;
        (RebornCount, ADRebornCount, DiamondRebornCount, BossCount) = (0, 0, 0, 0);
        IsHaveBoss = false;
        ForgetRun();
    }

    public static void OnEndMowGameEvent() => Event_EndMowGame.Raise();

    public static void OnJoyTouchedEvent() => Event_JoyTouched.Raise();

    public static void OnGetFirstExp() => Event_GetFirstExp.Raise();

    public static void InitBossHP(int hp, int bossId)
    {
        BossMaxHP = BossHP = hp;
        SetBossID(bossId);
    }

    public static void SetBossID(int id)
    {
        BossID = id;
        Event_BossIDChanged.Raise(id);
    }

    public static void ChangeBossHP(int value)
    {
        BossHP += value;
        Event_BossHPChanged.Raise();
        BossHP = Math.Max(0, BossHP);
    }

    public static float GetBossHPPercent() => BossMaxHP == 0 ? 0 : (float)BossHP / BossMaxHP;

    /// <summary>Leaves an orb behind, more often than not.</summary>
    public static void SpawnExp(Vector3 position, int expPoint)
    {
        if (expPoint == 0 || Chance.Range(0, DropDice) > ConstManager.MonsterSoldierDropExpRate) return;
        if (MowManager.Data.ExpPool?.GetInstance() is not { } orb) return;
        orb.Transform.Position = position;
        orb.GetComponent<MowExp>()?.OnInit(expPoint);
    }
}
