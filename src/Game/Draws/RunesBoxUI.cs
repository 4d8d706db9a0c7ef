using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>The rune box: a light runs along its prizes and stops on the one that was drawn.</summary>
public sealed class RunesBoxUI : BaseUI
{
    private const int ItemPriceRow = 25;
    private const int DiamondPriceRow = 155;
    private const int SpinCurve = 200003;
    private const int LoopCount = 3;
    private const float SpinSeconds = 5;
    private const int HelpTitle = 1080616;
    private const int HelpText = 1080619;
    private const int DrawText = 1110026;
    private const int NoFreeDrawText = 1000431;

    private readonly List<PropsRunesItem> propsRunesItems = [];
    private Button closeButton = null!;
    private Button tipsButton = null!;
    private SceneObject runesBoxParent = null!;
    private SceneObject boxOpenImage = null!;
    private Image boxCloseImage = null!;
    private ToggleButton jumpAniToggle = null!;
    private QualityOdds odds = null!;
    private Label resetDownTime = null!;
    private Label freeGetText = null!;
    private Label dailyTimeText = null!;
    private Button roundOnceButton = null!;
    private Label onceButtonText = null!;
    private Image countOnceImage = null!;
    private Label countOnce = null!;
    private Button roundManyButton = null!;
    private Label tenButtonText = null!;
    private Image countTenImage = null!;
    private Label countTen = null!;
    private Button freeBoxButton = null!;
    private IDIntValue itemPrice = new();
    private IDIntValue diamondPrice = new();
    private IDIntValue largeDiamondPrice = new();
    private int largeDraw;
    private int lastAnimationIndex = -1;
    private RunesBoxGameData? shownFirst;
    private Tween? spin;

    // From the request to the end of its animation.
    private bool isDrawing;
    private bool isAsking;

    private static bool HasFreeDraw => RunesModel.FreeCountReceiveBox < RunesModel.FreeCountRunesBox;

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.RunesBoxFreeBtn, freeBoxButton.SceneObject, false);
        closeButton.OnClick.AddListener(Close);
        tipsButton.OnClick.AddListener(static () => UISystem.Show<FunctionTipsUI>()?.Refresh(HelpTitle, DrawOdds.Explain(HelpText,
            RunesModel.AwardPool.Select(static prize => (prize.RewardData.id, prize.RewardData.count, prize.TableData.Weight)))));
        roundOnceButton.OnClick.AddListener(() =>
        {
            if (DrawPrice.CanPay(itemPrice, diamondPrice)) DrawOnce(isFree: false);
        });
        roundManyButton.OnClick.AddListener(() =>
        {
            if (DrawPrice.CanPay(DrawPrice.Times(itemPrice, largeDraw), largeDiamondPrice))
                Draw(new OpenTalentBoxTenReq(), static data => data.Message<OpenTalentBoxTenResp>().AwardIndex);
        });
        freeBoxButton.OnClick.AddListener(DrawForFree);
        jumpAniToggle.IsOn = false;
        if (TableDataSystem.GetSingleConstValueTableData(ItemPriceRow) is { IDValueArray: [var item, ..] } row) (itemPrice, largeDraw) = (item, row.IntValue);
        if (TableDataSystem.GetSingleConstValueTableData(DiamondPriceRow)?.IDValueArray is [var one, var many, ..]) (diamondPrice, largeDiamondPrice) = (one, many);
        runesBoxParent.GetComponentsInTree(propsRunesItems, includeInactive: true);
    }

    public override void OnShow()
    {
        TopBars.Show(diamond: true, item: itemPrice.id);
        Refresh();
    }

    public override void OnHide()
    {
        // A draw that is still on its way goes on, and is shown if the player comes back in time.
        isDrawing = isAsking;
        spin?.Kill();
        TopBars.Revert();
    }

    public override void OnLanguageChange() => Refresh();

    protected override void OnUpdate()
    {
        if (!Countdowns.IsDue) return;
        resetDownTime.SetText(Countdowns.ToMonday());
        dailyTimeText.SetText(Countdowns.ToMidnight());
        // Midnight and Monday change the box without a word from this screen.
        if (!isDrawing && shownFirst != RunesModel.AwardPool.FirstOrDefault()) Refresh();
    }

    private void Refresh()
    {
        lastAnimationIndex = -1;
        OpenBox(false);
        shownFirst = RunesModel.AwardPool.FirstOrDefault();
        for (var i = 0; i < propsRunesItems.Count; i++)
        {
            var hasPrize = i < RunesModel.AwardPool.Count;
            propsRunesItems[i].SceneObject.SetActive(hasPrize);
            propsRunesItems[i].SetSelected(false);
            if (!hasPrize) continue;
            var prize = RunesModel.AwardPool[i];
            propsRunesItems[i].Data = new PropsCountData(prize.RewardData.id, prize.RewardData.count);
            propsRunesItems[i].SetNoneOutBoxQuality(prize.Quality);
        }
        odds.Show(RunesModel.AwardPool.Select(static prize => (prize.Quality, prize.TableData.Weight)));
        DrawPrice.Show(countOnceImage, countOnce, itemPrice, diamondPrice);
        DrawPrice.Show(countTenImage, countTen, DrawPrice.Times(itemPrice, largeDraw), largeDiamondPrice);
        onceButtonText.Text = TextSystem.Format(DrawText, 1);
        tenButtonText.Text = TextSystem.Format(DrawText, largeDraw);
        freeGetText.SceneObject.SetActive(HasFreeDraw);
        dailyTimeText.SceneObject.SetActive(!HasFreeDraw);
    }

    private void DrawForFree()
    {
        if (isDrawing) return;
        if (!HasFreeDraw) TipsUIManager.ShowByTextID(NoFreeDrawText);
        else MovieModel.StartMoviePlay(isWatched =>
        {
            if (isWatched) DrawOnce(isFree: true);
        }, source: "RunesBox");
    }

    private void DrawOnce(bool isFree) => Draw(new OpenTalentBoxReq { IsFree = isFree }, static data => [data.Message<OpenTalentBoxResp>().AwardIndex]);

    private void Draw(Google.Protobuf.IMessage request, Func<NetworkGameData, IEnumerable<int>> placesOf)
    {
        if (isDrawing) return;
        isDrawing = isAsking = true;
        // A prize that has been won often enough gives way to another before the reply comes.
        var pool = RunesModel.AwardPool.ToArray();
        NetworkSystem.Send(request, data =>
        {
            isAsking = false;
            if (!data.isSucceed)
            {
                isDrawing = false;
                TipsUIManager.ShowTipsByCodeID(data.responseCode);
                return;
            }
            int[] places = [.. placesOf(data)];
            IReadOnlyList<GetPropsTipsData> prizes = [.. places.Select(place => GetPropsTipsData.GetOne(pool[place - 1].RewardData.id, pool[place - 1].RewardData.count))];
            if (UISystem.IsOpen<RunesBoxUI>()) Spin(places[0], pool.Length, prizes);
            else isDrawing = false;
        });
    }

    private void Spin(int place, int slots, IReadOnlyList<GetPropsTipsData> prizes)
    {
        OpenBox(true);
        if (jumpAniToggle.IsOn)
        {
            Finish(prizes);
            return;
        }
        var curve = TableDataSystem.GetCurve(SpinCurve);
        spin = Tweening.Value(0f, 1f, SpinSeconds, time =>
        {
            var steps = (int)MathF.Ceiling(Math.Clamp(curve.Evaluate(time), 0, 1) * (slots * LoopCount - 1));
            Select((place + steps) % slots);
        }).Unscaled().For(this).OnEnd(() => Finish(prizes));
    }

    private void Select(int slot)
    {
        if (slot == lastAnimationIndex) return;
        if (lastAnimationIndex >= 0) propsRunesItems[lastAnimationIndex].SetSelected(false);
        propsRunesItems[slot].SetSelected(true);
        lastAnimationIndex = slot;
    }

    private void Finish(IReadOnlyList<GetPropsTipsData> prizes)
    {
        isDrawing = false;
        Refresh();
        TipsUIManager.ShowItemTips(prizes, false);
    }

    private void OpenBox(bool isOpen)
    {
        boxOpenImage.SetActive(isOpen);
        boxCloseImage.Enabled = !isOpen;
    }
}
