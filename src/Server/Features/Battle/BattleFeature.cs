using Com.Zelk.Protocol;
using Zelk.Server.Features.Rings;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Battle;

/// <summary>A battle of the main mode from its start on, kept room by room so that an interrupted one can go on.</summary>
internal sealed class BattleFeature : Feature
{
    private const int RoulettesOfDay = 3;

    [Answers(GameProtocolNumber.CmdStartBattleReq)]
    public static Answer Start(Player player, StartBattleReq request)
    {
        if (!Enum.IsDefined(request.Mode) || request.Mode == BattleMode.UnknowMode)
            return ErrorCode.RequestParamError;
        if (!StageFeature.IsOpen(player, request.Mode, request.Stage, request.SubStage))
            return ErrorCode.ChapterModeLock;
        if (!player.TryPay(out _, ((int)Currency.ActionPoint, GameConfig.GetEnterStageActionPointCost())))
            return ErrorCode.ChapterBattleEnergyNotEnough;

        var battle = new UncompleteBattleProtocol
        {
            Mode = request.Mode,
            Stage = request.Stage,
            SubStage = request.SubStage,
            TodayReliveLeftCount = GameConfig.GetDiamondRebornMaxCount(),
            TodayFreeReliveLeftCount = GameConfig.GetADRebornMaxCount(),
            TodayRouletteLeftCount = RoulettesOfDay,
            WatchAdvAcquireAllSkillsCount = GameConfig.GetADGetAllSkillOnBattleMaxCount(),
            Hp = request.Hp,
        };
        // Without a known health the hero would wake up dead.
        var state = player.State<BattleState>();
        state.Snapshot = battle;
        state.CanResume = request.Hp > 0;
        return Answer.With(new StartBattleResp
        {
            TodayReliveLeftCount = battle.TodayReliveLeftCount,
            TodayFreeReliveLeftCount = battle.TodayFreeReliveLeftCount,
            TodayRouletteLeftCount = battle.TodayRouletteLeftCount,
            WatchAdvAcquireAllSkillsCount = battle.WatchAdvAcquireAllSkillsCount,
        });
    }

    [Answers(GameProtocolNumber.CmdPassNextRoomReq)]
    public static Answer LeaveRoom(Player player, PassNextRoomReq request)
    {
        if (player.State<BattleState>().Snapshot is not { } battle || request.Stage != battle.Stage || request.SubStage != battle.SubStage)
            return ErrorCode.ChapterBattleDataNotStart;
        battle.ChapterId = request.ChapterId;
        battle.RoomName = request.RoomName;
        battle.Level = request.Level;
        battle.Exp = request.Exp;
        battle.ItemList.Clear();
        battle.ItemList.AddRange(request.ItemList);
        battle.SkillIds.Clear();
        battle.SkillIds.AddRange(request.SkillIds);
        RingBox.CountKills(player, request.KillNum);
        return Keep(player, request.Hp);
    }

    [Answers(GameProtocolNumber.CmdBattlePlayerHpReq)]
    public static Answer SetHealth(Player player, BattlePlayerHpReq request) =>
        player.State<BattleState>().Snapshot == null ? ErrorCode.ChapterBattleDataNotStart : Keep(player, request.Hp);

    [Answers(GameProtocolNumber.CmdUncompletedBattleReq)]
    public static Answer ShowInterrupted(Player player) =>
        Answer.With(new UncompletedBattleResp { Data = player.State<BattleState>() is { CanResume: true } battle ? battle.Snapshot : null });

    [Answers(GameProtocolNumber.CmdAbandonLastBattleReq)]
    [Answers(GameProtocolNumber.CmdAbandonBattleReq)]
    public static Answer Abandon(Player player)
    {
        player.State<BattleState>().Snapshot = null;
        player.State<BattleState>().CanResume = false;
        return ErrorCode.NoError;
    }

    private static Answer Keep(Player player, int hp)
    {
        var state = player.State<BattleState>();
        state.Snapshot.Hp = hp;
        state.CanResume = true;
        return ErrorCode.NoError;
    }
}
