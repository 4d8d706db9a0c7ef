/*
 * Ties the server's pushes to the stage, red dot and unlock models, in one Register call that also
 * names the requests that are quiet and those that are renewed.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The stages and what opens along the way.</summary>
internal sealed class LobbyFeature : GameFeature
{
    public override void Register()
    {
        MainStageModel.Event_ProgressKnown += Awaits("the progress in the stages");
        OnPush<BattleSweepingNotify>(MainStageModel.RefreshSweepNotify);
        OnPush<RedSlotNotify>(RedDotManager.ServerNotifyRedDotChangeState);
        OnClientData(ClientDataType.ModuleUnlock, ModuleUnlockSystem.LoadServerData);
        OnPush<ClientDataUpdateNotify>(static message =>
        {
            // Each entry goes to the handler listed for its data type. One without a handler is
            // skipped, as the lookup gives null and ?. drops the call, and the loop goes on to the
            // next.
            foreach (var entry in message.ClientData)
                GameFeatures.ClientData.GetValueOrDefault(entry.DataType)?.Invoke(entry.Data);
        });
        Quiet(GameProtocolNumber.CmdPassNextRoomReq);
        Quiet(GameProtocolNumber.CmdBattleBoxRewardReq);
        Quiet(GameProtocolNumber.CmdBattlePlayerHpReq);
        Quiet(GameProtocolNumber.CmdWatchAdvAcquireAllSkillsReq);
        Quiet(GameProtocolNumber.CmdRecordPlayerPowerReq);
        Quiet(GameProtocolNumber.CmdClientDataUpdateReq);
        Renewed(GameProtocolNumber.CmdCurrentChapterReq, GameProtocolNumber.CmdAllRewardChapterReq, GameProtocolNumber.CmdUncompletedBattleReq,
            GameProtocolNumber.CmdRecordPlayerPowerReq);
    }
}
