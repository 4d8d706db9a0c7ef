/*
 * Ties the daily dungeons to the lobby, to the server's pushes and to the course of a battle.
 * Register sets up the ways into the pages and the push handlers, while Connect subscribes to the
 * static events of battles and of the application. The battle events are not for dungeons alone,
 * so revival, result and abandoning check the mode before they act. A decided battle leads to
 * ShowResult after a short delay, or at once when the game is closed.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The daily dungeons and the lobby's page that leads to them.</summary>
internal sealed class DungeonsFeature : GameFeature
{
    private const float VictorySeconds = 2;
    private const float DefeatSeconds = 1;

    static DungeonsFeature() => Statics.Register(typeof(DungeonsFeature), static () => { }, Connect);

    public override void Register()
    {
        Way(LobbyWay.Secret, static () => UISystem.Show<SecretUI>());
        Serves(ModuleName.Secret, ModuleName.SecretDaily);
        Jump(ModuleName.SecretDaily, DungeonEntry.ShowList);
        OnPush<DungeonsInitNotify>(DungeonModel.Init);
        OnPush<DungeonsUpdateNotify>(DungeonModel.UpdateNotify);
        Quiet(GameProtocolNumber.CmdDungeonsUncompletedBattleReq);
        Quiet(GameProtocolNumber.CmdDungeonsWatchSkillReq);
        // The next login asks the server for an interrupted battle anew.
        LoginModel.Event_NeedSignIn += DungeonBattleModel.ClearUncompleteBattleData;
    }

    private static void Connect()
    {
        DungeonModel.Event_Interrupted += DungeonEntry.OfferToResume;
        BattleManager.Event_OnBegin += DungeonEntry.WithdrawOffer;
        // An offer to resume is taken back when either kind of fight begins, and made again once
        // the mowing ends.
        MowManager.Event_OnStart += DungeonEntry.WithdrawOffer;
        MowManager.Event_OnEnd += DungeonEntry.OfferToResume;
        BattleManager.Event_OnRebornOffered += static () =>
        {
            if (BattleManager.Mode == BattleMode.Dungeon) OfferRevival();
        };
        BattleManager.Event_OnDecided += static () =>
        {
            // The result waits 2 seconds after a victory and 1 after a defeat. ShowResult checks
            // the mode again, since it may have changed during the wait.
            if (BattleManager.Mode == BattleMode.Dungeon) Timer.AddDelayFunc(BattleManager.IsSubStageComplete ? VictorySeconds : DefeatSeconds, ShowResult, true);
        };
        BattleManager.Event_OnAbandoned += static () =>
        {
            if (BattleManager.Mode == BattleMode.Dungeon) DungeonEntry.ShowList();
        };
        // Only the result tells the server, and whoever closes the game doesn't wait for it.
        ApplicationEvent.Event_Closing += static () =>
        {
            // Closing during the delay finds the battle decided but the page not open yet. If it
            // is open, it isn't shown a second time.
            if (BattleManager.IsDecided && !UISystem.IsOpen<DungeonSettlementUI>()) ShowResult();
        };
    }

    private static void ShowResult()
    {
        if (BattleManager.Mode == BattleMode.Dungeon) UISystem.Show<DungeonSettlementUI>(ValueTuple.Create(BattleManager.IsSubStageComplete));
    }

    private static void OfferRevival()
    {
        // If the page doesn't open, nobody can answer the offer, so it counts as declined and the
        // hero isn't left waiting.
        if (UISystem.Show<DungeonReliveUI>() is { } offer) offer.ReliveResultEvent += Revive;
        else Revive(false);
    }

    private static void Revive(bool isWanted)
    {
        if (BattleManager.HeroEntity is not { } hero) return;
        if (!isWanted)
        {
            hero.GiveupReborn();
            return;
        }
        DungeonBattleModel.DungeonReliveReq(isGranted =>
        {
            // The reply may come when another battle has begun. Comparing with the hero who asked
            // keeps it from reviving or giving up a different one.
            if (hero != BattleManager.HeroEntity) return;
            if (isGranted) hero.Reborn();
            else hero.GiveupReborn();
        });
    }
}
