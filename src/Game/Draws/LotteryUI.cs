using Google.Protobuf;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>
/// The base of boxes that are drawn from once or several times, for an item of their own or for diamonds. The show before the prizes can
/// be skipped.
/// </summary>
/// <param name="itemPrice">The price in items and the number of draws in a series.</param>
/// <param name="diamondPrice">The diamonds for one draw and for a series.</param>
/// <param name="drawText">What the buttons say, with their number of draws.</param>
public abstract class LotteryUI(Constant itemPrice, Constant diamondPrice, int drawText) : BaseUI
{
    private const int HelpTitle = 1080616;
    private const int SpinCurve = 200003;
    private const float SpinSeconds = 5;

    private Button closeButton = null!;
    private Button tipsButton = null!;
    private ToggleButton jumpAniToggle = null!;
    private Button roundOnceButton = null!;
    private Label onceButtonText = null!;
    private Image countOnceImage = null!;
    private Label countOnce = null!;
    private Button roundManyButton = null!;
    private Label tenButtonText = null!;
    private Image countTenImage = null!;
    private Label countTen = null!;
    private Tween? spin;
    private bool isAsking;

    /// <summary>From the request to the end of its show.</summary>
    protected bool IsDrawing { get; private set; }

    protected bool SkipsShow => jumpAniToggle.IsOn;

    /// <summary>The player's choice to skip it, with its caption.</summary>
    protected SceneObject SkipChoice => jumpAniToggle.SceneObject.Parent!;

    protected IDIntValue ItemPrice { get; private set; } = new();

    protected IDIntValue DiamondPrice { get; private set; } = new();

    /// <summary>How many draws a series has now, and their price in diamonds.</summary>
    protected virtual (int Draws, IDIntValue Diamonds) Series => FullSeries;

    protected (int Draws, IDIntValue Diamonds) FullSeries { get; private set; } = (0, new());

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        tipsButton.OnClick.AddListener(() => UISystem.Show<FunctionTipsUI>()?.Refresh(HelpTitle, Explain()));
        roundOnceButton.OnClick.AddListener(() =>
        {
            if (DrawPrice.CanPay(ItemPrice, DiamondPrice)) DrawOnce(isFree: false);
        });
        roundManyButton.OnClick.AddListener(() =>
        {
            if (DrawPrice.CanPay(DrawPrice.Times(ItemPrice, Series.Draws), Series.Diamonds)) DrawSeries();
        });
        SkippedShow.Remember(jumpAniToggle, Name);
        if (TableDataSystem.GetConstantItems(itemPrice) is [var item, ..]) ItemPrice = item;
        if (TableDataSystem.GetConstantItems(diamondPrice) is [var one, var many, ..])
            (DiamondPrice, FullSeries) = (one, (TableDataSystem.GetConstant(itemPrice), many));
    }

    public override void OnShow()
    {
        SkippedShow.Recall(jumpAniToggle, Name);
        TopBars.Show(diamond: true, item: ItemPrice.id);
        Refresh();
    }

    public override void OnHide()
    {
        // A draw that is still on its way goes on, and is shown if the player comes back in time.
        IsDrawing = isAsking;
        spin?.Kill();
        TopBars.Revert();
    }

    // A show that runs shows everything anew at its end.
    public override void OnLanguageChange()
    {
        if (!IsDrawing || isAsking) Refresh();
    }

    protected abstract void Refresh();

    /// <summary>The rules and the odds.</summary>
    protected abstract string Explain();

    protected abstract void DrawOnce(bool isFree);

    protected abstract void DrawSeries();

    protected void ShowPrices(bool canDraw = true)
    {
        var (draws, diamonds) = Series;
        roundOnceButton.Interactable = roundManyButton.Interactable = canDraw;
        DrawPrice.Show(countOnceImage, countOnce, ItemPrice, DiamondPrice);
        DrawPrice.Show(countTenImage, countTen, DrawPrice.Times(ItemPrice, draws), diamonds);
        onceButtonText.Text = TextSystem.Format(drawText, 1);
        tenButtonText.Text = TextSystem.Format(drawText, draws);
    }

    /// <param name="request">What the server is asked, one at a time.</param>
    /// <param name="show">Shows the prizes, and ends with <see cref="Finish"/>. Whoever has left the screen finds them in the bag.</param>
    protected void Draw(IMessage request, Action<NetworkGameData> show)
    {
        if (IsDrawing) return;
        IsDrawing = isAsking = true;
        NetworkSystem.Send(request, data =>
        {
            isAsking = false;
            IsDrawing = data.IsGranted() && UISystem.IsOpen(Name);
            if (IsDrawing) show(data);
        });
    }

    /// <summary>Runs through so many steps, ever slower.</summary>
    protected void Spin(int steps, Action<int> onStep, Action onEnd)
    {
        var (curve, last) = (TableDataSystem.GetCurve(SpinCurve), -1);
        spin = Tweening.Value(0f, 1f, SpinSeconds, time =>
        {
            var step = (int)MathF.Ceiling(Math.Clamp(curve.Evaluate(time), 0, 1) * steps);
            if (step == last) return;
            last = step;
            SoundSystem.PlayOneShot("UI_Toggle");
            onStep(step);
        }).Unscaled().For(this).OnEnd(onEnd);
    }

    protected void Finish()
    {
        IsDrawing = false;
        Refresh();
    }
}
