using GameFramework;
using Zelk.Controls;
using Zelk.Objects;

namespace Zelk.Game.Tests.Tutorial;

/// <summary>A battle has opened a new land, and the player goes there in their own way.</summary>
public sealed class NewLandTests : PlayTest
{
    // Steps of its lesson: the hand points at the way there, and in the end at the way into battle.
    private const int Begin = 99000;
    private const int Fight = 99002;

    [Fact]
    public void Every_way_to_a_new_land_and_back_ends_at_the_next_battle()
    {
        PlayAsGuest();
        MainStageModel.UnlockAllStage();
        GuideSystem.SkipAllGuide();
        GuideSystem.Stage = new GuideStage();
        (string Way, Action Go)[] ways =
        [
            ("the lesson", FollowHand),
            ("the map's tab", () => LookAt(static tabs => tabs.ToWorldUI())),
            ("the map's tab, and the swords on it", () =>
            {
                UISystem.Get<MainUI>()!.ToWorldUI();
                Pass(15);
                Press<WorldMapUI>("battleButton");
            }),
            ("another tab", () => LookAt(static tabs => tabs.ToEquipUI())),
            ("the choice of stages", static () => ChooseStage(MainStageModel.UnlockedStageID)),
            ("the choice of another stage, and a look at a tab", () =>
            {
                ChooseStage(1);
                LookAt(static tabs => tabs.ToEquipUI());
                Assert.NotNull(Find<HomeUI>("enterStageButton")());
            }),
            ("the other mode", () =>
            {
                UISystem.Get<HomeUI>()!.OnMowBtnClick();
                Pass(5);
                UISystem.Get<HomeUI>()!.OnMowMainBackBtnClick();
            }),
            ("the popup of a new level", () =>
            {
                Earn("item gain 4 8000");
                LookAt(static tabs => tabs.ToEquipUI());
                Assert.NotEqual(0, HearNews());
            }),
            ("a broken line", () =>
            {
                Server.CutConnections();
                Press<ConfirmUI>("confirmButton");
                Until("the way back", static () => NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>());
            }),
            ("a new login", StartAgain),
        ];
        foreach (var (way, go) in ways)
        {
            UISystem.HideAll();
            GuideSystem.PutOff();
            (MainStageModel.JustBattled, MainStageModel.UnlockNewStage) = (true, true);
            UISystem.Show<MainUI>();
            Until("the lesson", static () => GuideSystem.CurrentStep == Begin && UISystem.IsOpen<GuideUI>());
            go();
            if (Find<HomeUI>("enterNextStageButton")() is { } wayOn)
            {
                wayOn.OnClick.Invoke();
                LookAt(static tabs => tabs.ToWorldUI());
            }
            // It stays there, and no hand points elsewhere.
            for (var i = 0; i < 2; i++)
            {
                Assert.True(Find<HomeUI>("enterStageButton")() != null, way);
                Pass(5);
                Assert.True(!UISystem.IsOpen<GuideUI>() || GuideSystem.CurrentStep >= Fight, way);
                LookAt(static tabs => tabs.ToEquipUI());
            }
        }
    }

    private void FollowHand() => Until("the end of the lesson", static () =>
    {
        if (GuideSystem.CurrentStep < Fight) All<GuideKey>.Running.FirstOrDefault(static key => key.IsShown)?.GetComponent<Button>()!.OnClick.Invoke();
        return GuideSystem.CurrentStep == Fight;
    });

    private void LookAt(Action<MainUI> tab)
    {
        tab(UISystem.Get<MainUI>()!);
        Until("the end of the way there", static () => !FullScreenBlockUI.IsShown);
        UISystem.Get<MainUI>()!.ToHomeUI();
    }

    private static void ChooseStage(int stageID)
    {
        UISystem.Show<StageChooseUI>();
        MainStageModel.SelectStage(stageID);
        UISystem.Hide<StageChooseUI>();
    }
}
