/*
 * Checks how the lesson on leaving rooms automatically shares GuideSystem with the revival lesson
 * and the battle screen. Both tests call TeachToLeaveRooms first, which leaves that lesson open,
 * and then GuideSystem.Check, which makes it the current one. Entering a room or hiding BattleUI
 * then closes the hint, and using the switch completes the lesson.
 */
using GameFramework;
using Zelk.Objects;

namespace Zelk.Game.Tests.Battle;

public sealed class BattleLessonTests : BattleScreenTest
{
    [Fact]
    public void What_a_battle_teaches_in_vain_gives_way_to_the_revival_and_the_next_fight_and_ends_with_the_battle()
    {
        TeachToLeaveRooms();
        GuideSystem.UnlockGuide(GuideSection.Reborn, true);
        GuideSystem.Check();
        Assert.Equal(GuideSection.AutoLeaveRoom, GuideSystem.CurrentGuideData?.name);

        UISystem.Show<BattleRebornUI>();
        Assert.Equal(GuideSection.Reborn, GuideSystem.CurrentGuideData?.name);
        Tap("giveUpButton");
        Assert.True(GuideSystem.IsGuideEnd(GuideSection.Reborn));

        // The revival only displaced the lesson, so another check brings it back.
        GuideSystem.Check();
        Assert.Equal(GuideSection.AutoLeaveRoom, GuideSystem.CurrentGuideData?.name);
        BattleManager.EnterRoom(new Room(1, 0, "Normal_S_1_8"));
        Assert.False(UISystem.IsOpen<GuideUI>());

        GuideSystem.Check();
        Assert.True(UISystem.IsOpen<GuideUI>());
        // The hint goes with its screen, yet the lesson stays unlearnt.
        UISystem.Hide<BattleUI>();
        Assert.False(UISystem.IsOpen<GuideUI>());
        Assert.False(GuideSystem.IsGuideEnd(GuideSection.AutoLeaveRoom));
    }

    [Fact]
    public void Who_uses_the_switch_after_its_hint_is_gone_has_learnt_it()
    {
        TeachToLeaveRooms();
        GuideSystem.Check();
        BattleManager.EnterRoom(new Room(1, 0, "Normal_S_1_8"));

        UISystem.Get<BattleUI>()!.SceneObject.FindInTree("autoLeavingToggleButton")!.GetComponent<ToggleButton>()!.IsOn = true;

        Assert.True(GuideSystem.IsGuideEnd(GuideSection.AutoLeaveRoom));
    }

    private static void TeachToLeaveRooms()
    {
        // The base constructor leaves no stage, and skipping comes before unlocking so that the
        // wanted section isn't skipped too.
        GuideSystem.Stage = new GuideStage();
        GuideSystem.LoadServerData("");
        GuideSystem.SkipAllGuide();
        GuideSystem.UnlockGuide(GuideSection.AutoLeaveRoom, true);
    }
}
