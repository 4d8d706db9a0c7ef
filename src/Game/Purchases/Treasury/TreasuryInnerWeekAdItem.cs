/*
 * Leads to the daily and the weekly page of MovieUI, one button each, and shows a red dot for the
 * weekly one. The dot is refreshed with the row and after each update of the video data.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The ways to what videos bring by day and week.</summary>
public sealed class TreasuryInnerWeekAdItem : TreasuryInnerBaseItem
{
    private Button daliyWatchButton = null!;
    private Button weekWatchButton = null!;
    private SceneObject weekRedDot = null!;

    public override void RefreshItem(Treasury_Treasury tableData) => RefreshRedDot();

    protected override void OnCreate()
    {
        LeadTo(daliyWatchButton, ModuleName.DailyMovie, static () => UISystem.Show<MovieUI>(ValueTuple.Create(MovieDisplayIndex.DailyMovie)));
        LeadTo(weekWatchButton, ModuleName.WeekMovie, static () => UISystem.Show<MovieUI>(ValueTuple.Create(MovieDisplayIndex.WeekMovie)));
        MovieModel.Event_UpdateMovieData += RefreshRedDot;
    }

    protected override void OnDestroyed() => MovieModel.Event_UpdateMovieData -= RefreshRedDot;

    /// <summary>
    /// Sets the dot in both cases, so a locked weekly module hides it whatever the video data says.
    /// </summary>
    private void RefreshRedDot() => weekRedDot.SetActive(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.WeekMovie) && MovieModel.IsShowRedDot);
}
