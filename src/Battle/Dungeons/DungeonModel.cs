using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The daily dungeons as the server has them: what is open, and what is left of today's entries.</summary>
public static partial class DungeonModel
{
    private static bool isInit;

    static DungeonModel() => Statics.Register(typeof(DungeonModel), static () =>
    {
        DungeonItems.Clear();
        isInit = false;
        DungeonBattleModel.ClearUncompleteBattleData();
    }, static () =>
    {
        MainStageModel.Event_ProgressKnown += CheckUnlock;
        MainStageModel.Event_CompleteSubStage += static (_, _) => CheckUnlock();
    }, isOfAccount: true);

    /// <summary>The counts of a dungeon have changed.</summary>
    public static event Action? UpdateDungeonItemEvent;

    /// <summary>The server still holds a battle that was interrupted.</summary>
    public static event Action? Event_Interrupted;

    /// <summary>In the order of the table.</summary>
    public static List<ItemData> DungeonItems { get; } = new(10);

    public static void Init(DungeonsInitNotify notify)
    {
        if (!isInit)
        {
            isInit = true;
            foreach (var group in TableDataSystem.GetAllDailyDungeonTableData().GroupBy(static row => row.Order))
                DungeonItems.Add(new ItemData(group.Key, [.. group.Select(static row => row.ID)]));
        }
        foreach (var dungeon in notify.Dungeons)
            UpdateItemData(dungeon);
        UpdateDungeonItemEvent.Raise();
        UncompleteBattleReq();
    }

    public static void UpdateNotify(DungeonsUpdateNotify notify)
    {
        UpdateItemData(notify.Dungeon);
        UpdateDungeonItemEvent.Raise();
    }

    public static void UpdateItemData(DungeonsProtocal dataProtocal) => DungeonItems.Find(item => item.Id == dataProtocal.GroupId)?.SetData(dataProtocal);

    /// <returns>The dungeon that a row is a difficulty of.</returns>
    public static ItemData? Find(int dungeonId) => DungeonItems.Find(item => item.GetDifficultyLevel(dungeonId) > 0);

    /// <summary>Opens what the player has come far enough for.</summary>
    public static void CheckUnlock()
    {
        foreach (var item in DungeonItems)
            if (item.DefaultTable is { UnlcokID: (int)ConditionType.PassNormalChapter1021 } row)
                item.SetUnlock(MainStageModel.IsChapterReached(row.UnlockNum.id));
    }

    /// <summary>Asks for a battle that was interrupted.</summary>
    public static void UncompleteBattleReq() => NetworkSystem.Send(GameProtocolNumber.CmdDungeonsUncompletedBattleReq, null, static data =>
    {
        if (!data.isSucceed || BattleManager.Mode != BattleMode.None) return;
        var reply = data.Message<DungeonsUncompletedBattleResp>();
        if (!reply.HasUncompletedBattle || reply.Battle == null) return;
        // After a return the player may still be thinking about it.
        var isAsked = DungeonBattleModel.HasUncompleteBattleGameData;
        DungeonBattleModel.SetUncompleteBattleData(reply.Battle);
        if (!isAsked) Event_Interrupted.Raise();
    });

    /// <summary>Gives up the battle that runs or was interrupted.</summary>
    public static void GiveUpBattleReq() => NetworkSystem.SendCache(GameProtocolNumber.CmdDungeonsBattleAbandonReq);
}
