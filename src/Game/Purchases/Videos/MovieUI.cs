/*
 * Switches between the daily and the weekly video page, with a red dot for the weekly rewards.
 * Both ways of showing the screen meet in Open, which sets the top bars, picks the page and
 * refreshes the dot. A toggle that is turned on refreshes its panel, and other screens' code can
 * switch pages through OnShowPanel.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The pages of the video rewards.</summary>
public enum MovieDisplayIndex
{
    DailyMovie = 1,
    WeekMovie = 2,
}

/// <summary>What videos bring: diamonds today, and boxes for several a day and for full days of the week.</summary>
public sealed class MovieUI : BaseUI
{
    private Button closeButton = null!;
    private ToggleButton toggleDailyMovie = null!;
    private ToggleButton toggleWeekMovie = null!;
    private DailyMoviePanel dailyMoviePanel = null!;
    private WeekMoviePanel weekMoviePanel = null!;
    private SceneObject redDot = null!;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        toggleDailyMovie.onValueChanged.AddListener(isOn =>
        {
            if (isOn) dailyMoviePanel.OnRefreshUI();
        });
        toggleWeekMovie.onValueChanged.AddListener(isOn =>
        {
            if (isOn) weekMoviePanel.OnRefreshUI();
        });
        MovieModel.Event_UpdateMovieData += RefreshRedDot;
    }

    public override void OnShow() => Open(MovieDisplayIndex.DailyMovie);

    /// <summary>
    /// The first element must be a MovieDisplayIndex, boxed as such; anything else makes the cast
    /// throw.
    /// </summary>
    public override void OnShow(System.Runtime.CompilerServices.ITuple param) => Open((MovieDisplayIndex)param[0]!);

    /// <summary>
    /// Takes back the top bars that Open has set, so the two must stay a pair.
    /// </summary>
    public override void OnHide() => TopBars.Revert();

    public void OnShowPanel(MovieDisplayIndex page)
    {
        (page == MovieDisplayIndex.WeekMovie ? toggleWeekMovie : toggleDailyMovie).IsOn = true;
        // Refreshes directly as well, because a toggle that is already on need not report a
        // change. When it does report one, the panel is refreshed twice.
        if (page == MovieDisplayIndex.WeekMovie) weekMoviePanel.OnRefreshUI();
        else dailyMoviePanel.OnRefreshUI();
    }

    protected override void OnDestroyed() => MovieModel.Event_UpdateMovieData -= RefreshRedDot;

    private void Open(MovieDisplayIndex page)
    {
        TopBars.Show(gold: true, diamond: true);
        OnShowPanel(page);
        RefreshRedDot();
    }

    private void RefreshRedDot() => redDot.SetActive(ModuleUnlockSystem.IsModuleUnlocked(ModuleName.WeekMovie) && MovieModel.IsShowRedDot);
}
