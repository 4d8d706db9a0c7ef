using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Objects;

namespace Zelk.Game.Tests.Survival;

public sealed class SurvivalRunTests : PlayTest
{
    [Fact]
    public void Two_runs_from_the_lobby_and_back_leave_what_the_server_counted()
    {
        PlayAsGuest();
        for (var run = 1; run <= 2; run++)
        {
            var energy = UserInfoModel.ActionPoint;
            Begin();
            Assert.Equal(energy - 5, UserInfoModel.ActionPoint);
            Assert.False(UISystem.IsOpen<HomeUI>());

            // A skill for a level; the run waits for the choice.
            MowManager.Data.HeroExp.Value += MowManager.Data.MaxExp.Value;
            Assert.True(MowInGameModel.IsGamePause);
            Press<MowSkillExpUpgradeView>("card1");
            Assert.False(MowInGameModel.IsGamePause);
            var skills = MowPlayer.Default!.SkillManager!;
            Assert.Equal(2, skills.MainSkillList.Concat(skills.PassiveSkillList).Sum(static skill => skill.SkillLevel));

            Until("some seconds", static () => MowManager.Data.GameTime.Value > 3);
            MowManager.Data.MowCoinCount.Value = 4;
            MowPlayer.Default.OnDamaged(1_000_000, 0);
            Press<MowRebornUI>("giveUpButton");
            // What comes late changes nothing any more.
            MowInGameModel.OnMowBattleEndReq(true);
            Until("the result", static () => UISystem.IsOpen<MowGameOverView>());
            Assert.False(MowInGameModel.IsMowWin);
            Press<MowGameOverView>("OKBtn");
            Until("the lobby again", static () => IsInLobby);
            Assert.Null(MowPlayer.Default);
            Assert.False(MowInGameModel.IsGamePause);
            Until("the points", () => UserInfoModel.MowTalentPoint == 4 * run);
        }
        Assert.DoesNotContain(Log, static line => line.StartsWith('E'));
    }

    [Fact]
    public void A_sign_in_that_is_needed_again_ends_the_run_and_the_next_one_begins()
    {
        PlayAsGuest();
        Begin();
        RefuseUntilAsked(() =>
        {
            Server.CutConnections();
            Press<ConfirmUI>("confirmButton");
        });
        // Somebody else wants to play.
        Press<ConfirmUI>("cancelButton");
        PlayAsGuest();
        Assert.Null(MowPlayer.Default);
        Begin();
    }

    private void Begin()
    {
        UISystem.Get<HomeUI>()!.OnMowBtnClick();
        Until("the way in", static () => MowChapterModel.IsChapterUnlocked(1000) && All<MowMainView>.First != null);
        TransformUtil.RecursiveFindChild(All<MowMainView>.First!.Transform, "startBtn")!.GetComponent<Zelk.Controls.Button>()!.OnClick.Invoke();
        Until("the run", static () => UISystem.IsOpen<MowGameView>());
    }
}
