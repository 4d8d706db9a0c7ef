/*
 * Shows three rounds as tabs over one prize list, with a countdown, prices, odds and the progress
 * to a free draw. Refresh rebuilds these from the box and goes back to the current round; a tab
 * calls ShowRound, which sets curRound and refills the list through ShowPrize. OnUpdate compares
 * shownState with State and refreshes when the box has changed outside a draw. OnCreate must run
 * first, as it fills roundItems and calls CreateSpin.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The ring box: three rounds of prizes, each of which can be drawn once. Foes that are defeated earn free draws.</summary>
public sealed partial class MagicRingBoxUI() : LotteryUI(Constant.RingDrawPrice, Constant.RingDrawDiamonds, drawText: 1120811)
{
    private const int HelpText = 1080618;
    private const int LeftText = 1120807;
    private const int LaterText = 1120803;
    private const int DoneText = 1120818;
    private const int NoFreeDrawText = 1120820;

    private Label remainTime = null!;
    private Label remainPropsCount = null!;
    private Label dontGetTips = null!;
    private ToggleButton round1 = null!;
    private ToggleButton round2 = null!;
    private ToggleButton round3 = null!;
    private ListView rewardBoxList = null!;
    private Button freeBoxBtn = null!;
    private ImageFillProgressBar freeProgressBar = null!;
    private Label freeProText = null!;

    private ToggleButton[] roundItems = [];
    /// <summary>
    /// The round on view, counted from 1. It can differ from Box.CurRound, the round that draws
    /// come from.
    /// </summary>
    private int curRound = 1;
    private (int Round, int Left, int Free, int Kills) shownState;

    private static MagicRingBoxGameData Box => MagicRingModel.RingBoxGameData;

    /// <summary>Kills that count for the next free draw.</summary>
    private static int KillsLeft => Math.Min(MagicRingModel.killAllNumber, MagicRingModel.MaxKillNumberOfDay)
        - MagicRingModel.useFreeCount * MagicRingModel.killNumberIntervalCount;

    /// <summary>The prizes of this round that were not drawn yet.</summary>
    private static IEnumerable<RingBoxTableData> Left => Box.TableDatas.Where(static prize => !Box.IsDrawn(prize.Position));

    private static (int Round, int Left, int Free, int Kills) State =>
        (Box.CurRound, Box.RemainAwardCount, MagicRingModel.useFreeCount, MagicRingModel.killAllNumber);

    private static bool IsOver => Box.CurRound == Box.MaxBoxRoundCount && Box.RemainAwardCount == 0;

    /// <summary>The last prizes of a round may be fewer than a series takes.</summary>
    protected override (int Draws, IDIntValue Diamonds) Series => IsOver || Box.RemainAwardCount >= FullSeries.Draws ? FullSeries
        : (Box.RemainAwardCount, DrawPrice.Times(DiamondPrice, Box.RemainAwardCount));

    public override void OnCreate()
    {
        base.OnCreate();
        RedDotManager.Register(RedDotDefine.MagicOpenBoxBtn, freeBoxBtn.SceneObject, false);
        freeBoxBtn.OnClick.AddListener(DrawForFree);
        roundItems = [round1, round2, round3];
        for (var i = 0; i < roundItems.Length; i++)
        {
            // Each listener needs its own copy: i is shared by the whole loop and would be 3 by
            // the time a tab is clicked.
            var round = i + 1;
            roundItems[i].onValueChanged.AddListener(isOn =>
            {
                // A tab that goes off must not show its round.
                if (isOn) ShowRound(round);
            });
        }
        rewardBoxList.Event_OnRefreshScrollViewItem += ShowPrize;
        CreateSpin();
    }

    public override void OnHide()
    {
        base.OnHide();
        // The flight ends first, so that none of its steps moves a light after ResetSpin has
        // hidden it.
        flights?.Kill();
        ResetSpin();
    }

    protected override void OnUpdate()
    {
        if (!Countdowns.IsDueFor(remainTime)) return;
        remainTime.SetText(Countdowns.ToMonday());
        // Midnight and Monday change the box without a word from this screen.
        if (!IsDrawing && shownState != State) Refresh();
    }

    protected override void Refresh()
    {
        ResetSpin();
        shownState = State;
        ShowPrices(!IsOver);
        roundItems[Math.Clamp(Box.CurRound, 1, roundItems.Length) - 1].IsOn = true;
        // Called directly as well, since a tab that is already on may report no change.
        ShowRound(Box.CurRound);
        ShowOdds();
        ShowFreeDraws();
    }

    /// <summary>
    /// Prizes already drawn are left out, so the odds are those of the next draw.
    /// </summary>
    protected override string Explain() => DrawOdds.Explain(HelpText, Left.Select(static prize => (prize.Reward.id, prize.Reward.value, prize.Weight)));

    private void ShowRound(int round)
    {
        curRound = round;
        var all = Box.TableDatas.Count;
        // With round 2 current, tab 3 shows the full count and LaterText, tab 1 shows 0 and
        // DoneText, and tab 2 shows what remains. A hint of 0 means that the round can still be
        // drawn from.
        var (left, hint) = round.CompareTo(Box.CurRound) switch
        {
            > 0 => (all, LaterText),
            < 0 => (0, DoneText),
            _ => (Box.RemainAwardCount, Box.RemainAwardCount == 0 ? DoneText : 0),
        };
        remainPropsCount.Text = TextSystem.Format(LeftText, left, all);
        SkipChoice.SetActive(hint == 0);
        dontGetTips.SceneObject.SetActive(hint != 0);
        if (hint != 0) dontGetTips.Text = TextSystem.GetText(hint);
        // This comes after curRound is set, because ShowPrize reads it for each row.
        rewardBoxList.Refresh(MagicRingBoxGameData.GetTableDataByRound(round).Length);
    }

    private void ShowPrize(SceneObject row, int index)
    {
        var prize = MagicRingBoxGameData.GetTableDataByRound(curRound)[index];
        // Rounds before the current one count as drawn in full and later ones as untouched; only
        // the current one asks the box.
        var isDrawn = curRound < Box.CurRound || (curRound == Box.CurRound && Box.IsDrawn(prize.Position));
        var icon = row.GetComponent<PropsRingBoxItem>()!;
        icon.Data = new PropsRewardData(prize.Reward.id, prize.Reward.value) { status = isDrawn ? ReceiveAwardStatus.Received : ReceiveAwardStatus.Init };
        icon.ResetQualityImage(prize.Quality);
    }

    private void ShowFreeDraws()
    {
        var isUsedUp = MagicRingModel.useFreeCount >= MagicRingModel.MaxBoxFreeCountCount;
        var each = MagicRingModel.killNumberIntervalCount;
        // KillsLeft can exceed the interval. With an interval of 50, 30 kills left give 0.6 and
        // 30/50, while 70 give a full bar and 50/50.
        freeProgressBar.SetProgressInstant(isUsedUp ? 0 : Math.Min((float)KillsLeft / each, 1));
        if (isUsedUp) freeProText.Text = TextSystem.GetText(NoFreeDrawText);
        else freeProText.SetText($"{Math.Min(KillsLeft, each)}/{each}");
        // Gray in the same cases in which DrawForFree answers with a tip.
        freeBoxBtn.GetComponent<SetGrayMat>()?.SetGray(isUsedUp || KillsLeft < each);
    }
}
