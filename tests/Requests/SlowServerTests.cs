/*
 * Plays the client against a server that is cut off or stops answering, and checks that the game
 * neither hangs nor runs on meanwhile. Each test logs in as a guest, enters the selected sub-stage
 * and lets BeginFight skip the story. Only then does it set a switch on the server, since the
 * steps before need its answers.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Frames;

namespace Zelk.Game.Tests.Requests;

/// <summary>A battle whose server takes its time.</summary>
public sealed class SlowServerTests : PlayTest
{
    [Fact]
    public void A_battle_that_was_left_rests_until_the_server_knows_whatever_becomes_of_the_line()
    {
        PlayAsGuest();
        MainStageModel.EnterSelectedSubStage();
        Until("the loading screen", static () => UISystem.IsOpen<LoadingUI>() && BattleManager.HeroEntity != null);
        Assert.False(GameLauncher.BackKey());
        BeginFight();

        Press<BattleUI>("pauseButton");
        Press<BattlePauseUI>("homeButton");
        // Set before the confirm press, so that the line breaks at the request to abandon the
        // battle.
        Server.Switches.CutAt(GameProtocolNumber.CmdAbandonBattleReq);
        Press<ConfirmUI>("confirmButton");
        var time = Clock.Time;
        Until("the end of the line", static () => !NetworkSystem.IsOpen);
        Press<ConfirmUI>("confirmButton");
        Until("the lobby", () =>
        {
            // Checked at each look until the lobby is there: while the hero still exists, the back
            // key does nothing and the clock stands where it stood after the first confirm.
            if (BattleManager.HeroEntity != null) Assert.False(GameLauncher.BackKey() || Clock.Time != time);
            return IsInLobby;
        });
        Assert.False(UISystem.IsOpen<BattlePauseUI>() || GameLogic.Paused);
    }

    [Fact]
    public void A_hero_can_be_steered_while_the_server_hears_of_a_revival_or_a_strength()
    {
        PlayAsGuest();
        MainStageModel.EnterSelectedSubStage();
        BeginFight();
        Server.Switches.StopAnswering = true;
        BattleManager.BattleHandler!.OnReborn(BattleManager.HeroEntity!);
        DungeonBattleModel.AddWatchBuff(1);
        Assert.False(UISystem.IsOpen<NetworkRequestingUI>());
    }

    private void BeginFight()
    {
        Press<StoryUI>("skipAllButton");
        Until("the fight", static () => UISystem.IsOpen<BattleUI>() && !GameLogic.Paused);
    }
}
