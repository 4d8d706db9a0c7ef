/*
 * Shows the next diamond box of the day and offers a video for it. Everything on display comes
 * from AdBoxModel: the progress gives the number of boxes taken, and the one after it is Next. A
 * watched video leads to a claim request, and the box update event then redraws the panel. The
 * button's text is a separate matter, kept by OnUpdate as a countdown.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Diamonds for videos, the first of a day doubled.</summary>
public sealed class DailyMoviePanel : BindableBehaviour
{
    private const int DoubledText = 1130051;
    private const int LeftText = 1130052;
    private const int WatchText = 1130048;

    private OnlineAwardView onlineAwardView = null!;
    private Button freeBtn = null!;
    private Label freeBtnText = null!;
    private Button monthCardBtn = null!;
    private Label dailyCount = null!;
    private Label leftCount = null!;
    private SceneObject awardBg = null!;
    private Label awardValue = null!;
    private Label normalValue = null!;
    private Label oldValue = null!;
    private SceneObject priceBg = null!;
    private SceneObject freeLimit = null!;

    /// <summary>The day's diamonds or gifts for staying are not all taken.</summary>
    public static bool HasSomething => Next != null || ActivityModel.OnlineRewardGameData is not { AllReceived: true };

    /// <summary>
    /// Counts 0 while there is no data for this type of box.
    /// </summary>
    private static int Taken => AdBoxModel.GetAdBoxDataFromBoxType(AdvBoxType.AdvBoxFreeGem)?.Progress ?? 0;

    /// <summary>
    /// Boxes are numbered from 1: with 2 taken, this looks up number 3. Null means that none is
    /// left, which hides the button and shows the limit.
    /// </summary>
    private static AdvBoxTableData? Next => AdBoxModel.GetAdvBoxTableDataFromTypeAndNum(AdvBoxType.AdvBoxFreeGem, Taken + 1);

    public void OnRefreshUI()
    {
        // A refresh may come before the panel was created, and the lines below need its parts.
        EnsureCreated();
        onlineAwardView.RefreshUI();
        var all = AdBoxModel.GetAllAdvBoxTableDataCountFromType(AdvBoxType.AdvBoxFreeGem);
        dailyCount.Text = TextSystem.Format(DoubledText, AdBoxModel.GetDoubleCountFromType(AdvBoxType.AdvBoxFreeGem));
        // Math.Max keeps the number from going below 0: 5 boxes with 6 taken give 0 of 5.
        leftCount.Text = TextSystem.Format(LeftText, $"<color=#FFBE4B>{Math.Max(all - Taken, 0)}</color>", all);
        var next = Next;
        freeBtn.SceneObject.SetActive(next != null);
        priceBg.SetActive(next != null);
        freeLimit.SetActive(next == null);
        awardBg.SetActive(next is { Multiple: > 1 });
        oldValue.SceneObject.SetActive(next is { Multiple: > 1 });
        // With no box left, or one without an award, the value labels keep their former texts.
        if (next is not { Award: [var award, ..] }) return;
        awardValue.SetText($"x{next.Multiple}");
        normalValue.SetText($"{award.value}");
        // The award already contains the multiple: 100 at a multiple of 2 shows 50 as the old
        // value. Math.Max prevents a division by 0.
        oldValue.SetText($"{award.value / Math.Max(next.Multiple, 1)}");
    }

    protected override void OnCreated()
    {
        AdBoxModel.Event_AdBoxUpdate += OnRefreshUI;
        monthCardBtn.OnClick.AddListener(static () => GotoTargetFunction.GotoByFunction(ModuleName.SuperMonthCard));
        freeBtn.OnClick.AddListener(static () => MovieModel.StartMoviePlay(static isWatched =>
        {
            // Next is looked up again after the video, since the progress may have moved while it
            // played. A false result claims nothing.
            if (isWatched && Next is { } box) NetworkSystem.Send(new AdvBoxReceiveReq { AdvBoxId = box.ID });
        }, source: "DailyMovie"));
    }

    protected override void OnUpdate()
    {
        if (Countdowns.IsDueFor(freeBtnText)) freeBtnText.Text = MovieModel.RestSeconds is > 0 and var rest ? TimeUtil.SecondsToHMSTimeText(rest, false) : TextSystem.GetText(WatchText);
    }

    protected override void OnDestroyed() => AdBoxModel.Event_AdBoxUpdate -= OnRefreshUI;
}
