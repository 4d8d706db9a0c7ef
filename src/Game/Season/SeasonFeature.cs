/*
 * Ties the season to the rest of the game. Register names Open as the handler of both the lobby
 * way and the module jump, passes three server pushes to SeasonPassModel, and lets activity
 * updates start its init request. Open then decides whether the page is shown.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The season's path and its tasks.</summary>
internal sealed class SeasonFeature : GameFeature
{
    private const int ClosedText = 1060504;

    public override void Register()
    {
        Way(LobbyWay.SeasonPass, Open);
        Serves(ModuleName.BattlePassport);
        Badges(RedDotDefine.SeasonPass);
        Jump(ModuleName.BattlePassport, Open);
        OnPush<BattlePassRewardUpdateNotify>(SeasonPassModel.BattlePassRewardUpdateNotify);
        OnPush<BattlePassQuestUpdateNotify>(SeasonPassModel.BattlePassQuestUpdateNotify);
        OnPush<BattlePassLevelUpdateNotify>(SeasonPassModel.BattlePassLevelUpdateNotify);
        Quiet(GameProtocolNumber.CmdBattlePassInitReq);
        Renewed(GameProtocolNumber.CmdBattlePassInitReq);
        // At each login, and when a season has followed the other.
        ActivityModel.Event_ActiveUpdateNotify += SeasonPassModel.OnBattlePassInitRequest;
    }

    private static void Open()
    {
        // This gate comes first: a player who fails it never sees the text for a closed season.
        if (!ModuleUnlockSystem.IsModuleUnlockAndTips(ModuleName.BattlePassport)) return;
        if (ActivityModel.GetActivityIsOpenByType(ActiveType.ActiveBattlepass)) UISystem.Show<SeasonPassUI>();
        else TipsUIManager.ShowByTextID(ClosedText);
    }
}
