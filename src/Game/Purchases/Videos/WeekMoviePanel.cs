/*
 * Shows today's count of videos on a bar with boxes along it, and the boxes for the days of the
 * week. OnCreated collects the boxes from the tree, places the daily ones and subscribes to
 * MovieModel. From then on its events lead to OnRefreshUI, which sets the bar and passes the
 * refresh on to each box.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Boxes for several videos on one day, and one for each full day of the week.</summary>
public sealed class WeekMoviePanel : BindableBehaviour
{
    private readonly List<WeekMovieAwardItem> weekMovieAwardItemList = [];
    private readonly List<WeekMovieItem> weekMovieItemList = [];
    private ImageFillProgressBar countSlider = null!;
    private Label curWatchAdNumTxt = null!;
    private SceneObject boxCountPanel = null!;
    private SceneObject daysContent = null!;
    private Button energyBtn = null!;
    private Button goldBtn = null!;
    private Button obsidianBtn = null!;
    private Button diamondBtn = null!;
    private Button monthCardBtn = null!;

    public void OnRefreshUI()
    {
        // The box lists are filled on creation; before that, the loops below would find nothing to
        // refresh.
        EnsureCreated();
        var watched = MovieModel.GetCurrentDailyMovieProtocol()?.WatchCount ?? 0;
        // The share is capped at 1: 3 videos of 12 fill 0.25, and 15 of 12 fill 1. With a maximum
        // of 0 the bar stays empty instead of dividing by it.
        countSlider.SetProgressInstant(MovieModel.MaxMovieCount > 0 ? Math.Min((float)watched / MovieModel.MaxMovieCount, 1) : 0);
        curWatchAdNumTxt.SetText($"{watched}");
        foreach (var box in weekMovieAwardItemList)
            box.OnRefreshUI();
        foreach (var day in weekMovieItemList)
            day.OnRefreshUI();
    }

    protected override void OnCreated()
    {
        MovieModel.Event_InitMovieData += OnRefreshUI;
        MovieModel.Event_UpdateMovieData += OnRefreshUI;
        LeadTo(energyBtn, ModuleName.BuyActionPoint);
        LeadTo(goldBtn, ModuleName.GoldBox);
        LeadTo(obsidianBtn, ModuleName.ObsidianBox);
        LeadTo(monthCardBtn, ModuleName.MonthCard);
        // Turns the page of the MovieUI that is there already, rather than showing the screen
        // anew.
        diamondBtn.OnClick.AddListener(static () => UISystem.Get<MovieUI>()?.OnShowPanel(MovieDisplayIndex.DailyMovie));
        // Inactive boxes are collected too, so they also get refreshed.
        boxCountPanel.GetComponentsInTree(weekMovieAwardItemList, includeInactive: true);
        daysContent.GetComponentsInTree(weekMovieItemList, includeInactive: true);
        var width = ((RectTransform)countSlider.Transform).Width;
        // Boxes stand on the bar's own scale: at a width of 600 and a maximum of 12, the box for 3
        // videos stands at 150, where the fill arrives with the third. The loop ends with the
        // shorter of the two lists.
        for (var i = 0; i < weekMovieAwardItemList.Count && i < MovieModel.MovieDailyCounts.Length; i++)
            ((RectTransform)weekMovieAwardItemList[i].Transform).AnchoredPosition = new(width * MovieModel.MovieDailyCounts[i] / MovieModel.MaxMovieCount, 0);
    }

    private static void LeadTo(Button button, ModuleName module) => button.OnClick.AddListener(() => GotoTargetFunction.GotoByFunction(module));

    protected override void OnDestroyed()
    {
        MovieModel.Event_InitMovieData -= OnRefreshUI;
        MovieModel.Event_UpdateMovieData -= OnRefreshUI;
    }
}
