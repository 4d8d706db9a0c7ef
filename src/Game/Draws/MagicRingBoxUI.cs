using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The ring box: three rounds of prizes, each of which can be drawn once. Foes that are defeated earn free draws.</summary>
public sealed partial class MagicRingBoxUI : BaseUI
{
    private const int ItemPriceRow = 72;
    private const int DiamondPriceRow = 154;
    private const int HelpTitle = 1080616;
    private const int HelpText = 1080618;
    private const int DrawText = 1120811;
    private const int LeftText = 1120807;
    private const int LaterText = 1120803;
    private const int DoneText = 1120818;
    private const int NoFreeDrawText = 1120820;

    private Button closeButton = null!;
    private Button tipsButton = null!;
    private Label remainTime = null!;
    private Label remainPropsCount = null!;
    private Label dontGetTips = null!;
    private ToggleButton jumpAniToggle = null!;
    private ToggleButton round1 = null!;
    private ToggleButton round2 = null!;
    private ToggleButton round3 = null!;
    private ListView rewardBoxList = null!;
    private Button roundOnceButton = null!;
    private Label onceButtonText = null!;
    private Image countOnceImage = null!;
    private Label countOnce = null!;
    private Button roundManyButton = null!;
    private Label tenButtonText = null!;
    private Image countTenImage = null!;
    private Label countTen = null!;
    private Button freeBoxBtn = null!;
    private ImageFillProgressBar freeProgressBar = null!;
    private Label freeProText = null!;

    private ToggleButton[] roundItems = [];
    private IDIntValue itemPrice = new();
    private IDIntValue diamondPrice = new();
    private int largeDraw;
    private int largeDiamondPrice;
    private int curRound = 1;
    private (int Round, int Left, int Free, int Kills) shownState;

    private static MagicRingBoxGameData Box => MagicRingModel.RingBoxGameData;

    /// <summary>Kills that count for the next free draw.</summary>
    private static int KillsLeft => Math.Min(MagicRingModel.killAllNumber, MagicRingModel.MaxKillNumberOfDay)
        - MagicRingModel.useFreeCount * MagicRingModel.killNumberIntervalCount;

    private static (int Round, int Left, int Free, int Kills) State =>
        (Box.CurRound, Box.RemainAwardCount, MagicRingModel.useFreeCount, MagicRingModel.killAllNumber);

    /// <summary>As many as the large draw takes now: the last prizes of a round may be fewer.</summary>
    private int LargeCount => Math.Min(largeDraw, Box.RemainAwardCount);

    private IDIntValue LargeDiamondPrice => LargeCount < largeDraw ? DrawPrice.Times(diamondPrice, LargeCount) : new(diamondPrice.id, largeDiamondPrice);

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.MagicOpenBoxBtn, freeBoxBtn.SceneObject, false);
        closeButton.OnClick.AddListener(Close);
        tipsButton.OnClick.AddListener(static () => UISystem.Show<FunctionTipsUI>()?.Refresh(HelpTitle, DrawOdds.Explain(HelpText,
            Box.TableDatas.Where(static prize => !Box.IsDrawn(prize.Position)).Select(static prize => (prize.Reward.id, prize.Reward.value, prize.Weight)))));
        freeBoxBtn.OnClick.AddListener(DrawForFree);
        roundOnceButton.OnClick.AddListener(DrawOnce);
        roundManyButton.OnClick.AddListener(DrawMany);
        jumpAniToggle.IsOn = false;
        roundItems = [round1, round2, round3];
        for (var i = 0; i < roundItems.Length; i++)
        {
            var round = i + 1;
            roundItems[i].onValueChanged.AddListener(isOn =>
            {
                if (isOn) ShowRound(round);
            });
        }
        rewardBoxList.Event_OnRefreshScrollViewItem += ShowPrize;
        if (TableDataSystem.GetSingleConstValueTableData(ItemPriceRow) is { IDValueArray: [var item, ..] } itemRow) (itemPrice, largeDraw) = (item, itemRow.IntValue);
        if (TableDataSystem.GetSingleConstValueTableData(DiamondPriceRow)?.IDValueArray is [var one, var many, ..]) (diamondPrice, largeDiamondPrice) = (one, many.value);
        CreateSpin();
    }

    public override void OnShow()
    {
        TopBars.Show(diamond: true, item: itemPrice.id);
        Refresh();
    }

    public override void OnHide()
    {
        StopSpin();
        TopBars.Revert();
    }

    public override void OnLanguageChange() => Refresh();

    protected override void OnUpdate()
    {
        if (!Countdowns.IsDue) return;
        remainTime.SetText(Countdowns.ToMonday());
        // Midnight and Monday change the box without a word from this screen.
        if (!isDrawing && shownState != State) Refresh();
    }

    private void Refresh()
    {
        ResetSpin();
        shownState = State;
        var isOver = Box.CurRound == Box.MaxBoxRoundCount && Box.RemainAwardCount == 0;
        roundOnceButton.Interactable = roundManyButton.Interactable = !isOver;
        DrawPrice.Show(countOnceImage, countOnce, itemPrice, diamondPrice);
        onceButtonText.Text = TextSystem.Format(DrawText, 1);
        var count = isOver ? largeDraw : LargeCount;
        DrawPrice.Show(countTenImage, countTen, DrawPrice.Times(itemPrice, count), isOver ? new(diamondPrice.id, largeDiamondPrice) : LargeDiamondPrice);
        tenButtonText.Text = TextSystem.Format(DrawText, count);
        roundItems[Math.Clamp(Box.CurRound, 1, roundItems.Length) - 1].IsOn = true;
        ShowRound(Box.CurRound);
        ShowOdds();
        ShowFreeDraws();
    }

    private void ShowRound(int round)
    {
        curRound = round;
        var all = Box.TableDatas.Count;
        var (left, hint) = round.CompareTo(Box.CurRound) switch
        {
            > 0 => (0, LaterText),
            < 0 => (all, DoneText),
            _ => (Box.RemainAwardCount, Box.RemainAwardCount == 0 ? DoneText : 0),
        };
        remainPropsCount.Text = TextSystem.Format(LeftText, left, all);
        jumpAniToggle.SceneObject.Parent!.SetActive(hint == 0);
        dontGetTips.SceneObject.SetActive(hint != 0);
        if (hint != 0) dontGetTips.Text = TextSystem.GetText(hint);
        rewardBoxList.Refresh(MagicRingBoxGameData.GetTableDataByRound(round).Length);
    }

    private void ShowPrize(SceneObject row, int index)
    {
        var prize = MagicRingBoxGameData.GetTableDataByRound(curRound)[index];
        var isDrawn = curRound < Box.CurRound || (curRound == Box.CurRound && Box.IsDrawn(prize.Position));
        var icon = row.GetComponent<PropsRingBoxItem>()!;
        icon.Data = new PropsRewardData(prize.Reward.id, prize.Reward.value) { status = isDrawn ? ReceiveAwardStatus.Received : ReceiveAwardStatus.Init };
        icon.ResetQualityImage(prize.Quality);
    }

    private void ShowFreeDraws()
    {
        var isUsedUp = MagicRingModel.useFreeCount >= MagicRingModel.MaxBoxFreeCountCount;
        var each = MagicRingModel.killNumberIntervalCount;
        freeProgressBar.SetProgressInstant(isUsedUp ? 0 : Math.Min((float)KillsLeft / each, 1));
        if (isUsedUp) freeProText.Text = TextSystem.GetText(NoFreeDrawText);
        else freeProText.SetText($"{Math.Min(KillsLeft, each)}/{each}");
    }
}
