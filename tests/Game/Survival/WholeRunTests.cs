using GameFramework;
using Zelk.Controls;
using Zelk.Objects;
using Zelk.Server.Tests;
using Zelk.Survival.Tests;
using Zelk.Tables;

namespace Zelk.Game.Tests.Survival;

/// <summary>Runs from the first second to the last, through all their screens; the server's clock goes with the game's.</summary>
public sealed class WholeRunTests : PlayTest
{
    private const int FirstTalent = 11;
    private const float StepSeconds = 1 / 60f;

    private readonly TestClock clock = new();

    protected override TimeProvider ServerClock => clock;

    [Fact]
    public void Runs_that_were_won_open_chapters_and_pay_for_talents()
    {
        PlayAsGuest();
        using var player = new ScriptedPlayer(answersScreens: false);
        var points = 0;
        foreach (var (chapter, weapon) in new[] { (1000, Weapons.Arch), (1001, Weapons.Boomerang) })
        {
            Begin(chapter, weapon);
            PlayToTheEnd(player);
            Assert.True(MowInGameModel.IsMowWin);
            var gained = MowManager.Data.MowCoinCount.Value;
            Assert.True(gained > 0);
            points += gained;
            Press<MowGameOverView>("OKBtn");
            Until("the lobby", static () => IsInLobby);
            Until("the points", () => UserInfoModel.MowTalentPoint == points);

            MowChapterModel.MowChapterDataDict.Clear();
            MowChapterModel.OnMowChapterRequest();
            Until("the next chapter", () => MowChapterModel.IsChapterUnlocked(chapter + 1));
            var counted = MowChapterModel.GetChapterData(chapter)!;
            Assert.Equal((gained, MowChapter(chapter).EndTime * 1000L), (counted.TalentCoin, counted.BestTime));
        }

        Learn(FirstTalent);
        Assert.Equal(points - TableDataSystem.GetSingleMowTalentTableData(FirstTalent)!.Cost.count, UserInfoModel.MowTalentPoint);
        Begin(1002, Weapons.MagicWand);
        Engine.Step(StepSeconds);
        Assert.Equal(MowPlayer.Default!.PlayerProp.BaseAttack + 1, MowPlayer.Default.PlayerProp.Attack);
        Assert.DoesNotContain(Log, static line => line.StartsWith('E'));
    }

    private static MowChapterTableData MowChapter(int id) => TableDataSystem.GetSingleMowChapterTableData(id)!;

    private void Begin(int chapter, Weapons weapon)
    {
        UISystem.Get<HomeUI>()!.OnMowBtnClick();
        Until("the way in", () => MowChapterModel.IsChapterUnlocked(chapter) && All<MowMainView>.First != null);
        (MowManager.Data.MowChapterIdSelect.Value, MowManager.Data.MowWeaponType.Value) = (chapter, (int)weapon);
        TransformUtil.RecursiveFindChild(All<MowMainView>.First!.Transform, "startBtn")!.GetComponent<Button>()!.OnClick.Invoke();
        Until("the run", static () => UISystem.IsOpen<MowGameView>());
    }

    private void PlayToTheEnd(ScriptedPlayer player)
    {
        for (var frame = 1; !MowInGameModel.IsGameOver; frame++)
        {
            player.Steer();
            Engine.Step(StepSeconds);
            if (UISystem.IsOpen<MowSkillExpUpgradeView>()) Press<MowSkillExpUpgradeView>("card1");
            if (UISystem.IsOpen<MowBoxWheelSkillView>()) Spin();
            // How well somebody plays is another matter.
            if (MowPlayer.Default is { } hero) hero.PlayerProp.HP = hero.PlayerProp.MaxHP;
            if (frame % 60 != 0) continue;
            clock.Pass(TimeSpan.FromSeconds(1));
            if (frame % 600 == 0) Talk();
        }
        Until("the result", static () => UISystem.IsOpen<MowGameOverView>());
    }

    private void Spin()
    {
        Press<MowBoxWheelSkillView>("rollButton");
        Press<MowBoxWheelSkillView>("skipButton");
        Press<MowBoxWheelSkillView>("confirmAwardButton");
    }

    // Minutes of the game pass in a second, and neither side may take the other for gone.
    private void Talk()
    {
        var hasAnswered = false;
        void Hear() => hasAnswered = true;
        MowManager.GamePause();
        MowTalentModel.Event_MowTalentRequestEnd += Hear;
        MowTalentModel.OnMowTanlentRequest();
        Until("an answer", () => hasAnswered);
        MowTalentModel.Event_MowTalentRequestEnd -= Hear;
        MowManager.GamePlay();
    }

    private void Learn(int talent)
    {
        UISystem.Show<MowTalentUI>();
        Press<MowTalentUI>("talentBtn_1");
        Press<MowTalentConfirmUI>("yesBtn");
        Until("the talent", () => MowTalentModel.CurrentMowTalentLevelDataDict[1][talent].State == MowTalentModel.Active);
        UISystem.Hide<MowTalentUI>();
    }
}
