using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using Zelk.Controls;
using Zelk.Objects;
using Zelk.Tables;

namespace Zelk.Game.Tests.Tutorial;

/// <summary>What a new player is shown in the lobby, tapped through where the hand points.</summary>
public sealed class LessonTests : PlayTest
{
    private const int Gold = 1;
    private const int Experience = 4;
    private const int GoldKey = 7;
    private const int RuneDust = 10;
    private const string PassedOver = "直接完成当前引导";
    private const string Skipped = "引导跳过";

    public enum Cut { Never, BeforeTap, AfterTap }

    [Theory]
    [InlineData(Cut.Never)]
    [InlineData(Cut.BeforeTap)]
    [InlineData(Cut.AfterTap)]
    public void Each_lesson_of_the_lobby_leads_to_its_end_also_when_the_line_breaks_at_every_step(Cut cut)
    {
        PlayAsGuest();
        Earn($"item gain {GoldKey} 30");
        ComeFarUntaught();
        foreach (var section in (string[])[GuideSection.Rune, GuideSection.Welfare, GuideSection.Equip, GuideSection.GeneralRune])
        {
            GuideSystem.UnlockGuide(section, true);
            GuideSystem.Check();
            Assert.Equal(section, GuideSystem.CurrentGuideData?.name);
            // A break may lead back by a step, but not for ever.
            var learnt = new HashSet<int>();
            while (!GuideSystem.IsGuideEnd(section))
                Learn(GuideSystem.CurrentStep, learnt.Add(GuideSystem.CurrentStep) ? cut : Cut.Never);
            Assert.DoesNotContain(Log, static line => line.Contains(PassedOver) || line.Contains(Skipped));
            UISystem.BackwardTo<HomeUI>();
        }
        Assert.False(FullScreenBlockUI.IsShown);
        Assert.True(EquipModel.WornEquipDict.Count > 1);
    }

    [Fact]
    public void What_was_done_before_its_lesson_or_cannot_be_paid_is_passed_over_and_the_next_lesson_comes()
    {
        PlayAsGuest();
        ComeFarUntaught();
        (string Section, Action Before, int[] Steps)[] lessons =
        [
            (GuideSection.Story, HearGuideStory, []),
            (GuideSection.Equip, SpendOnChests, [5004, 5005, 5006, 5007]),
            (GuideSection.Welfare, TakeStageGifts, []),
            (GuideSection.Mow, SpendEnergy, []),
            (GuideSection.GeneralRune, TakeLetterGifts, [5998, 5999, 6004, 6005, 6006, 6007, 6008, 6009]),
            // The letter with the gift lies below the emptied one.
            (GuideSection.GeneralRune, () => Earn("mail write 4"), [5998, 5999, 6000, 6001, 6002, 6003, 6004, 6005, 6006, 6007, 6008, 6009]),
            (GuideSection.GeneralRune, ThrowLettersAway, [5998, 5999, 6004, 6005, 6006, 6007, 6008, 6009]),
        ];
        foreach (var (section, before, steps) in lessons)
        {
            before();
            GuideSystem.UnlockGuide(section, true);
            GuideSystem.Check();
            var shown = new List<int>();
            while (UISystem.IsOpen<GuideUI>())
            {
                shown.Add(GuideSystem.CurrentStep);
                Learn(GuideSystem.CurrentStep, Cut.Never);
            }
            Assert.Equal(steps, shown);
            Assert.False(FullScreenBlockUI.IsShown);
            UISystem.BackwardTo<HomeUI>();
        }

        // Whoever leaves before the first step finds it again.
        Earn("mail write 4");
        GuideSystem.UnlockGuide(GuideSection.GeneralRune, true);
        GuideSystem.Check();
        Until("the letters", static () => GuideSystem.CurrentStep == 6000);
        UISystem.Get<MainUI>()!.ToEquipUI();
        Until("the lesson's pause", static () => !UISystem.IsOpen<GuideUI>());
        UISystem.Get<MainUI>()!.ToHomeUI();
        Until("the lesson", static () => UISystem.IsOpen<GuideUI>());
        Assert.Equal(6000, GuideSystem.CurrentStep);
    }

    [Fact]
    public void Whoever_strays_from_a_lesson_is_led_back_and_whoever_goes_to_fight_is_taught_afterwards()
    {
        PlayAsGuest();
        Earn($"item gain {GoldKey} 1");
        GuideSystem.SkipAllGuide();
        GuideSystem.Stage = new GuideStage();
        GuideSystem.UnlockGuide(GuideSection.Equip, true);
        GuideSystem.Check();
        Learn(5000, Cut.Never);
        UISystem.Get<MainUI>()!.ToEquipUI();
        UISystem.Get<MainUI>()!.ToHomeUI();
        Until("the way back", static () => GuideSystem.CurrentStep == 5000);
        Learn(5000, Cut.Never);

        MainStageModel.EnterSelectedSubStage();
        Until("the battle", static () => UISystem.IsOpen<BattleUI>());
        Assert.False(UISystem.IsOpen<GuideUI>());
        UISystem.Hide<BattleUI>();
        UISystem.Show<MainUI>();
        Until("the lesson", static () => UISystem.IsOpen<GuideUI>());
        Assert.Equal(5000, GuideSystem.CurrentStep);
    }

    [Fact]
    public void A_land_that_has_just_opened_is_shown_before_lessons_that_wait()
    {
        PlayAsGuest();
        GuideSystem.SkipAllGuide();
        GuideSystem.Stage = new GuideStage();
        GuideSystem.UnlockGuide(GuideSection.Mow, true);
        GuideSystem.UnlockGuide(GuideSection.UnlockNewStage, true);
        GuideSystem.Check();
        Assert.Equal(GuideSection.UnlockNewStage, GuideSystem.CurrentGuideData?.name);
    }

    [Fact]
    public void The_way_to_a_new_land_waits_for_who_looks_at_another_tab_first()
    {
        PlayAsGuest();
        GuideSystem.SkipAllGuide();
        GuideSystem.Stage = new GuideStage();
        (MainStageModel.JustBattled, MainStageModel.UnlockNewStage) = (true, true);
        UISystem.Get<HomeUI>()!.RefreshStage();
        GuideSystem.Check();
        UISystem.Get<MainUI>()!.ToEquipUI();
        UISystem.Get<MainUI>()!.ToHomeUI();
        var lobby = UISystem.Get<HomeUI>()!.SceneObject;
        Assert.Equal((true, false), (lobby.FindInTree("enterNextStageButton")!.IsActive, lobby.FindInTree("enterStageButton")!.IsActive));
    }

    [Fact]
    public void Whoever_has_come_far_without_a_record_is_not_led_into_a_battle_to_learn_how_to_run()
    {
        PlayAsGuest();
        MainStageModel.UnlockAllStage();
        GuideSystem.Stage = new GuideStage();
        Assert.False(GuideSystem.IsGuideEnd(GuideSection.MainStageBattle));
        GuideSystem.Check();
        Assert.True(GuideSystem.IsGuideEnd(GuideSection.MainStageBattle));
        Assert.Equal(0, GuideSystem.CurrentStep);
    }

    private void ComeFarUntaught()
    {
        Earn($"item gain {Gold} 100000");
        Earn($"item gain {Experience} 8000");
        Earn($"item gain {RuneDust} 10");
        Earn("chapter openNextChapter 1");
        Earn("chapter openNextChapter 1");
        // The next login tells how far the player has come.
        StartAgain();
        Until("the general runes", static () => ModuleUnlockSystem.IsModuleUnlocked(ModuleName.UniversalRune));
        HearNews();
        GuideSystem.SkipAllGuide();
        GuideSystem.Stage = new GuideStage();
    }

    private static void HearGuideStory()
    {
        StorySystem.ShowGuideStory();
        StorySystem.Skip();
        UISystem.Hide<GuideStoryUI>();
    }

    private void TakeStageGifts()
    {
        foreach (var stage in TableDataSystem.GetAllMainStageTableData().Take(2))
        {
            NetworkSystem.Send(new ChapterAwardReceiveReq { ChapterAwardId = stage.ID }, data =>
            {
                if (data.isSucceed) ActivityModel.UpdateStageGiftItemData(stage.ID, ReceiveAwardStatus.Received);
            });
            Until("the gift", () => ActivityModel.GetStageGiftReceivedStatus(stage.ID) == ReceiveAwardStatus.Received);
        }
    }

    private void SpendEnergy() => AskUntilRefused(new MowBattleBeginReq { ChapterId = MowManager.Data.MowChapterIdSelect.Value });

    private void SpendOnChests() => AskUntilRefused(new OpenEquipBoxReq { Id = EquipBoxGameData.GoldBox, Type = 1 });

    private void AskUntilRefused(IMessage request)
    {
        var isRefused = false;
        for (var asked = 0; !isRefused; asked++)
        {
            Assert.True(asked < 100);
            var isAnswered = false;
            NetworkSystem.Send(request, data => (isAnswered, isRefused) = (true, !data.isSucceed));
            Until("the answer", () => isAnswered);
        }
    }

    private void TakeLetterGifts()
    {
        foreach (var letter in MailModel.MailDataList)
            NetworkSystem.SendCache(new MailReadReq { MailId = letter.header.MailId });
        NetworkSystem.SendCache(GameProtocolNumber.CmdMailReceiveAllReq);
        Until("the letters' gifts", static () => !MailModel.MailDataList.Any(static letter => letter.IsNews));
    }

    private void ThrowLettersAway()
    {
        NetworkSystem.SendCache(GameProtocolNumber.CmdMailDelAllReq);
        Until("the empty box", static () => MailModel.MailDataList.Count == 0);
    }

    private void Learn(int step, Cut cut)
    {
        var isTapped = cut != Cut.AfterTap;
        Until($"the tap of step {step}", () => isTapped = isTapped || GoOn());
        if (cut != Cut.Never)
        {
            Server.CutConnections();
            Until("the end of the line", static () => !NetworkSystem.IsOpen);
        }
        Until($"the end of step {step}", () =>
        {
            if (GuideSystem.CurrentStep == step || !NetworkSystem.IsOpen) GoOn();
            return GuideSystem.CurrentStep != step && NetworkSystem.IsOpen;
        });
    }

    // As a player does: answers questions, looks at rewards, and taps where the hand points.
    /// <returns>Whether that was a tap where the hand points.</returns>
    private static bool GoOn()
    {
        var button = Find<ConfirmUI>("confirmButton")() ?? Find<GetItemTipsUI>("closeButton")() ?? Find<RunesWeaponUpgradeUI>("closeButton")();
        if (button == null && !UISystem.IsOpen<ReconnectUI>() && NetworkSystem.IsOpen)
            button = All<GuideKey>.Running.FirstOrDefault(static key => key.IsShown)?.GetComponent<Button>();
        if (button == null || (UISystem.IsOpen<ConfirmUI>() && IsCovered(button))) return false;
        button.OnClick.Invoke();
        return button.GetComponent<GuideKey>() != null;
    }
}
