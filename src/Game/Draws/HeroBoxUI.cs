/*
 * Shows the state of the hero box and sends the requests for single, large and free calls.
 * Requests go out without a reply handler: HeroBoxModel raises its events, and OnRefreshUI redraws
 * everything from Row, the table's side, and State, the player's side. PlacePrizes sets the prize
 * items along the bar once, at creation, and Progress fills the bar by the same division.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The call for heroes. Its state and its prizes come as pushes; the screen only asks.</summary>
public sealed class HeroBoxUI : BaseUI
{
    private const int HelpTitle = 1080616;
    private const int SureText = 1180021;
    private const int NoFreeCallText = 1180024;

    private readonly List<HeroBoxAwardItem> heroBoxAwardItemList = [];
    private Button closeButton = null!;
    private Button tipsButton = null!;
    private ImageFillProgressBar countSlider = null!;
    private Label sliderText = null!;
    private SceneObject boxCountPanel = null!;
    private Label awardDes = null!;
    private QualityOdds odds = null!;
    private Label freeGetText = null!;
    private Label dailyTimeText = null!;
    private Button randomOnceButton = null!;
    private Image countOnceImg = null!;
    private Label countOnceTxt = null!;
    private Button randomTenButton = null!;
    private Image countTenImg = null!;
    private Label countTenTxt = null!;
    private Button freeBoxButton = null!;

    private static HeroBoxTableData? Row => TableDataSystem.GetSingleHeroBoxTableData(HeroBoxModel.HeroBox);

    /// <summary>
    /// Until the model has a state, an empty message stands in, whose counts are zero, so callers
    /// need no null test.
    /// </summary>
    private static HeroBoxProtocol State => HeroBoxModel.GetHeroBoxProtocolFromHeroBoxId(HeroBoxModel.HeroBox) ?? new();

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.HeroAdOpenBtn, freeBoxButton.SceneObject, true);
        RedDotManager.Register(RedDotDefine.HeroBoxOneRecruit, randomOnceButton.SceneObject, false);
        RedDotManager.Register(RedDotDefine.HeroBoxTenRecruit, randomTenButton.SceneObject, false);
        closeButton.OnClick.AddListener(Close);
        tipsButton.OnClick.AddListener(static () =>
        {
            if (Row is { } row) UISystem.Show<FunctionTipsUI>()?.Refresh(HelpTitle, DrawOdds.Explain(row.Drop1, row.Drop10, row.times));
        });
        randomOnceButton.OnClick.AddListener(static () => Call(isLarge: false));
        randomTenButton.OnClick.AddListener(static () => Call(isLarge: true));
        freeBoxButton.OnClick.AddListener(CallForFree);
        // Attached from creation to destruction and not from show to hide, so a push redraws the
        // screen while it is hidden as well.
        HeroBoxModel.Event_InitHeroBoxData += OnRefreshUI;
        HeroBoxModel.Event_UpdateHeroBoxData += OnRefreshUI;
        // Gives the items their numbers, which OnRefreshUI compares with the calls made, so it
        // must come before the first refresh.
        PlacePrizes();
    }

    public override void OnShow()
    {
        TopBars.Show(diamond: true, item: Row?.CostItem.id ?? 0);
        OnRefreshUI();
    }

    public override void OnHide() => TopBars.Revert();

    public override void OnLanguageChange() => OnRefreshUI();

    public void OnRefreshUI()
    {
        if (Row is not { } row) return;
        var state = State;
        // Calls left until the sure prize: with 10 in the row and 7 counted, 3 are left. The floor
        // of 0 keeps a count beyond the row's number from showing as negative.
        awardDes.Text = TextSystem.Format(SureText, Math.Max(row.times - state.ExtraDropOpenCount, 0), SurePrizes(row));
        odds.Show(DrawOdds.QualitiesOf(row.Drop1));
        countSlider.SetProgressInstant(Progress(row.CallNumReward, state.OpenCount));
        sliderText.SetText($"{state.OpenCount}");
        // Exactly one of the two labels shows: the free call while some are left today, otherwise
        // the time to midnight that OnUpdate writes.
        var hasFreeCall = state.FreeOpenCount < HeroBoxModel.DailyMaxFreeCount;
        freeGetText.SceneObject.SetActive(hasFreeCall);
        dailyTimeText.SceneObject.SetActive(!hasFreeCall);
        DrawPrice.Show(countOnceImg, countOnceTxt, row.CostItem, row.DiamondCost);
        DrawPrice.Show(countTenImg, countTenTxt, row.CostItem10, row.DiamondCost10);
        foreach (var prize in heroBoxAwardItemList)
            prize.OnRefreshUI(state);
    }

    /// <summary>
    /// The model's events are reached through the type and outlive the screen; a handler left
    /// behind would draw on destroyed controls.
    /// </summary>
    protected override void OnDestroyed()
    {
        HeroBoxModel.Event_InitHeroBoxData -= OnRefreshUI;
        HeroBoxModel.Event_UpdateHeroBoxData -= OnRefreshUI;
    }

    protected override void OnUpdate()
    {
        if (Countdowns.IsDueFor(dailyTimeText)) dailyTimeText.SetText(Countdowns.ToMidnight());
    }

    // Fewer of the rarest.
    private static string SurePrizes(HeroBoxTableData row) =>
        TableDataSystem.GetSingleDrop_NewDrop(row.Drop10) is { Num: { Length: > 0 } counts } ? counts.Min() == counts.Max() ? $"{counts[0]}" : $"{counts.Min()}-{counts.Max()}" : "";

    /// <summary>Each step between two prizes fills the same part of the bar.</summary>
    internal static float Progress(IReadOnlyList<IDTripleValue> prizes, int calls)
    {
        var before = 0;
        for (var i = 0; i < prizes.Count; i++)
        {
            var next = prizes[i].id;
            // With prizes at 10, 30 and 60 and 20 calls, i is 1 and the result is (1 + 10 / 20) /
            // 3 = 0.5. The divisor can't be zero here, because calls is at least before and less
            // than next. The prizes must be in rising order for the bar to grow with the calls.
            if (calls < next) return (i + (float)(calls - before) / (next - before)) / prizes.Count;
            before = next;
        }
        // Reached when the last prize has been passed, and also for an empty list, which gives a
        // full bar.
        return 1;
    }

    // Authored once for each prize, and set out evenly along the bar.
    private void PlacePrizes()
    {
        boxCountPanel.GetComponentsInTree(heroBoxAwardItemList);
        // Prize i stands at (i + 1) / count of the width, just where Progress arrives when its
        // number is reached: four prizes on a width of 400 stand at 100, 200, 300 and 400. Change
        // both together.
        var (prizes, width) = (Row?.CallNumReward ?? [], ((RectTransform)countSlider.Transform).Width);
        for (var i = 0; i < heroBoxAwardItemList.Count; i++)
        {
            // Items beyond the table's prizes are hidden and left without data.
            heroBoxAwardItemList[i].SceneObject.SetActive(i < prizes.Length);
            if (i >= prizes.Length) continue;
            heroBoxAwardItemList[i].OnInit(prizes[i], HeroBoxModel.HeroBox);
            ((RectTransform)heroBoxAwardItemList[i].Transform).AnchoredPosition = new(width * (i + 1) / prizes.Length, 0);
        }
    }

    private static void Call(bool isLarge)
    {
        if (Row is not { } row) return;
        // The third argument makes the tip name the call item as missing, where CanPay would
        // otherwise name diamonds. Either way of paying is enough to pass, and the request doesn't
        // say which one is used.
        if (isLarge ? !DrawPrice.CanPay(row.CostItem10, row.DiamondCost10, row.CostItem10) : !DrawPrice.CanPay(row.CostItem, row.DiamondCost, row.CostItem)) return;
        if (isLarge) NetworkSystem.Send(new HeroBoxOpenTenReq { HeroBoxId = row.ID });
        else NetworkSystem.Send(new HeroBoxOpenReq { HeroBoxId = row.ID });
    }

    private static void CallForFree()
    {
        // Looks at the count when pressed, before the movie starts, so nobody watches one for a
        // call that is used up.
        if (State.FreeOpenCount >= HeroBoxModel.DailyMaxFreeCount) TipsUIManager.ShowByTextID(NoFreeCallText);
        else MovieModel.StartMoviePlay(static isWatched =>
        {
            // The same request as a single paid call, told apart by IsFree alone.
            if (isWatched) NetworkSystem.Send(new HeroBoxOpenReq { HeroBoxId = HeroBoxModel.HeroBox, IsFree = true });
        }, source: "HeroBox");
    }
}
