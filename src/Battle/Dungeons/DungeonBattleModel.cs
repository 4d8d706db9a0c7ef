using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The account of a dungeon's battle: revivals and the strengths bought in it.</summary>
public static class DungeonBattleModel
{
    static DungeonBattleModel() => Statics.Register(typeof(DungeonBattleModel), static () =>
    {
        UncompleteBattleData = null;
        (ReliveCount, DungeonId, Difficulty, MaxReliveCount) = (0, 0, 0, 0);
        (WatchBuffs, KillBossDic, KillMonsterDic) = ([], new(10), new(10));
    });

    /// <summary>A battle that was interrupted, until its room stands again or the player gives it up.</summary>
    public static DungeonsBattleProtocal? UncompleteBattleData { get; private set; }

    public static bool HasUncompleteBattleGameData => UncompleteBattleData != null;

    public static int ReliveCount { get; set; }

    public static int MaxReliveCount { get; set; }

    public static bool CanRelive => ReliveCount < MaxReliveCount;

    /// <summary>One entry each time that a strength was bought.</summary>
    public static List<int> WatchBuffs { get; private set; } = [];

    /// <summary>The row of the difficulty that is fought.</summary>
    public static int DungeonId { get; set; }

    /// <summary>From 1; 0 for a row that no dungeon has any more.</summary>
    public static int Difficulty { get; set; }

    public static Dictionary<int, int> KillBossDic { get; private set; } = new(10);

    public static Dictionary<int, int> KillMonsterDic { get; private set; } = new(10);

    public static void Init(int dungeonId)
    {
        DungeonId = dungeonId;
        Difficulty = DungeonModel.Find(dungeonId)?.GetDifficultyLevel(dungeonId) ?? 0;
        MaxReliveCount = TableDataSystem.GetConstant(Constant.DungeonRevivals);
        KillBossDic.Clear();
        KillMonsterDic.Clear();
        BattleModel.Initialize(0, 0, 0, 0, 0);
    }

    public static void SetUncompleteBattleData(DungeonsBattleProtocal data) => UncompleteBattleData = data;

    public static void ClearUncompleteBattleData() => UncompleteBattleData = null;

    /// <summary>Gives a new hero back what it had when the battle was interrupted.</summary>
    public static void RestoreUncompleteBattleData()
    {
        ReliveCount = UncompleteBattleData?.ReliveCount ?? 0;
        WatchBuffs = [.. UncompleteBattleData?.WatchBuffs ?? []];
        foreach (var id in WatchBuffs)
            ApplyBuff(id);
    }

    public static void ApplyBuff(int id)
    {
        if (TableDataSystem.GetSingleDailyDungeonBuffTableData(id) is not { } row || BattleManager.HeroEntity is not { } hero) return;
        if (AttributeData.GetOne(row.BuffAtt.id, row.BuffAtt.value) is { } strength) hero.entityData.ApplyAttributes(strength, false);
    }

    public static bool CanWatchBuff(int id) =>
        TableDataSystem.GetSingleDailyDungeonBuffTableData(id) is { } row && WatchBuffs.Count(watched => watched == id) < row.Ads;

    public static void AddWatchBuff(int id)
    {
        WatchBuffs.Add(id);
        ApplyBuff(id);
        DungeonWatchSkillReq(id);
    }

    public static void DungeonWatchSkillReq(int id) => NetworkSystem.SendCache(new DungeonsWatchSkillReq { BuffId = id });

    /// <param name="callback">Whether the server grants a revival.</param>
    public static void DungeonReliveReq(Action<bool> callback)
    {
        if (!CanRelive)
        {
            callback(false);
            return;
        }
        NetworkSystem.Send(GameProtocolNumber.CmdDungeonsReliveReq, null, data =>
        {
            if (data.isSucceed) ReliveCount++;
            callback(data.isSucceed);
        });
    }

    public static void AddKillMonster(int id, int count) => KillMonsterDic[id] = KillMonsterDic.GetValueOrDefault(id) + count;

    public static void AddKillBoss(int id, int count) => KillBossDic[id] = KillBossDic.GetValueOrDefault(id) + count;
}
