/*
 * Checks that the seven-day page offers ways to unfinished goals while the event runs and none
 * once it is over. The first count proves that there were ways to lose.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Objects;

namespace Zelk.Game.Tests.Events;

/// <summary>A player's first seven days, and what stays of them.</summary>
public sealed class FestivalTests : PlayTest
{
    [Fact]
    public void Nobody_is_sent_to_goals_that_no_longer_count()
    {
        PlayAsGuest();
        Earn("item gain 4 8000");
        Until("the goals", static () => ModuleUnlockSystem.IsModuleUnlocked(ModuleName.SevenGoal));
        UISystem.Show<SevenDayActivityUI>()!.SceneObject.FindInTree("sevenGoalToggle")!.GetComponent<ToggleButton>()!.IsOn = true;
        Assert.NotEmpty(WaysToGoals());

        // Moves the opening eight days back, one day past the seven, without waiting for the
        // clock.
        ActivityModel.InitSevenGoal(new SevenGoalListNotify { SevenGoalOpenTimeMs = TimerSystem.TimestampMillisecond - (long)TimeSpan.FromDays(8).TotalMilliseconds });
        Step();
        Assert.Empty(WaysToGoals());
    }

    /// <summary>
    /// Counts unfinished rows whose claim button is visible.
    /// </summary>
    private static IEnumerable<GoalTaskItem> WaysToGoals() => All<GoalTaskItem>.Running.Where(static row =>
        row.GameData!.AwardStatus == ReceiveAwardStatus.Init && row.SceneObject.GetComponentInTree<ClaimButton>()!.Button.SceneObject.IsActiveInTree);
}
