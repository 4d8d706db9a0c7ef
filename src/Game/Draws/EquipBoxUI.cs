/*
 * Shows one of two chests and opens it for keys, for diamonds or for a watched movie. The toggles
 * set isGoldBox through Choose, and Refresh then looks up curBoxGameData and redraws the screen
 * from it. The three buttons meet in OpenEquipBox, which checks the price or the free opening
 * before Send asks the server. The reply updates the chest it names, shows the gains and calls
 * Refresh again. OnUpdate keeps only the countdown to the free opening current.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The chests of equipment. Every tenth opening brings something better for sure.</summary>
public sealed class EquipBoxUI : BaseUI
{
    private const int LargeDraw = 10;
    private const int TutorialStep = 5002;
    private const int HelpTitle = 1080616;
    private const int DescriptionText = 1080535;
    private const int SureGoldText = 1080539;
    private const int SureStoneText = 1080544;
    private const int FreeText = 1080542;

    // Longer lists are mixed, or the best prizes would stand where they were drawn.
    private const int LongestKeptInOrder = 9;

    private Button closeButton = null!;
    private Button tipsButton = null!;
    private Image boxImage = null!;
    private Label boxDesc = null!;
    private Label inevitableGainText = null!;
    private QualityOdds odds = null!;
    private ToggleButton goldBoxToggle = null!;
    private ToggleButton stoneBoxToggle = null!;
    private Button randomOnceButton = null!;
    private Label countOnce = null!;
    private Image countOnceImage = null!;
    private Button randomTenButton = null!;
    private Label countTen = null!;

    /// <summary>Lies over what the player's keys pay for: there a lesson points.</summary>
    private RectTransform keyPlace = null!;
    private Image countTenImage = null!;
    private Button freeBoxButton = null!;
    private Label freeGetText = null!;
    private SceneObject freeAdRedDot = null!;
    private SceneObject onceRedDot = null!;
    private SceneObject tenRedDot = null!;
    /// <summary>
    /// Says which chest is on view; curBoxGameData follows it only when Refresh runs, so change the
    /// two together.
    /// </summary>
    private bool isGoldBox = true;
    private EquipBoxGameData? curBoxGameData;

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.GoldBoxBtn, goldBoxToggle.SceneObject, false);
        RedDotManager.Register(RedDotDefine.StoneBoxBtn, stoneBoxToggle.SceneObject, false);
        // The event belongs to RedDotManager and outlives this screen, so OnDestroyed has to take
        // the handler off again.
        RedDotManager.RedDotRefreshEvent += OnRedDotRefresh;
        closeButton.OnClick.AddListener(Close);
        tipsButton.OnClick.AddListener(() =>
        {
            if (curBoxGameData is { } box) UISystem.Show<FunctionTipsUI>()?.Refresh(HelpTitle, DrawOdds.Explain(box.TableData.Drop1, box.TableData.Drop10, LargeDraw));
        });
        // A toggle reports being switched off as well as on; Choose drops the first kind.
        goldBoxToggle.onValueChanged.AddListener(isOn => Choose(isOn, true));
        stoneBoxToggle.onValueChanged.AddListener(isOn => Choose(isOn, false));
        randomOnceButton.OnClick.AddListener(OnClickOnceButton);
        randomTenButton.OnClick.AddListener(OnClickTenButton);
        freeBoxButton.OnClick.AddListener(OnClickFreeButton);
    }

    public override void OnShow()
    {
        TopBars.Show(diamond: true);
        // Set before the toggle, so that Choose finds nothing to change if the toggle raises its
        // event. The Refresh below then draws the chest, also when the toggle was on already and
        // nothing was raised.
        isGoldBox = true;
        goldBoxToggle.IsOn = true;
        Refresh();
    }

    public override void OnHide() => TopBars.Revert();

    public override void OnLanguageChange() => Refresh();

    /// <summary>Turns to the chest that crystal keys open.</summary>
    public void ChooseStoneBox() => stoneBoxToggle.IsOn = true;

    public void OnClickOnceButton() => OpenEquipBox(false, 1);

    public void OnClickTenButton() => OpenEquipBox(false, LargeDraw);

    public void OnClickFreeButton() => OpenEquipBox(true, 1);

    protected override void OnDestroyed() => RedDotManager.RedDotRefreshEvent -= OnRedDotRefresh;

    protected override void OnUpdate()
    {
        if (curBoxGameData is not { } box || !Countdowns.IsDueFor(freeGetText)) return;
        // Under 1 means the free opening is due and a fixed text replaces the countdown.
        if (box.GetRemainLeft() < 1) freeGetText.Text = TextSystem.GetText(FreeText);
        else freeGetText.SetText(TimeUtil.MillSecondsToDHMSTimeText(TimerSystem.GetRemainTimeToMillsecond(box.TimerID)));
    }

    private void Choose(bool isOn, bool isGold)
    {
        // Turning from gold to stone may bring two calls: the gold toggle's Choose(false, true)
        // ends here, while the stone toggle's Choose(true, false) passes and redraws once.
        if (!isOn || isGoldBox == isGold) return;
        isGoldBox = isGold;
        Refresh();
    }

    private void Refresh()
    {
        // Without data for this chest the field becomes null and the rest of the screen keeps its
        // last look; opening, help and countdown all test for that.
        curBoxGameData = UserInfoModel.EquipBoxGameDatas.GetValueOrDefault(isGoldBox ? EquipBoxGameData.GoldBox : EquipBoxGameData.StoneBox);
        if (curBoxGameData is not { } box) return;
        boxImage.Sprite = AssetSystem.Load<Sprite>(isGoldBox ? "Draw_GoldChest" : "Draw_CrystalChest");
        // The texts of the two chests have neighbouring ids: 1080535 for gold and 1080536 for
        // stone.
        TextSystem.SetText(boxDesc, DescriptionText + (isGoldBox ? 0 : 1));
        inevitableGainText.Text = TextSystem.Format(isGoldBox ? SureGoldText : SureStoneText, box.InevitableGain);
        odds.Show(DrawOdds.QualitiesOf(box.TableData.Drop1));
        var (key, price, largePrice) = Prices(box.TableData);
        DrawPrice.Show(countOnceImage, countOnce, key, price);
        // Ten openings cost ten times the keys of one, but their diamonds come from a column of
        // their own, so a series may have its own price.
        DrawPrice.Show(countTenImage, countTen, DrawPrice.Times(key, LargeDraw), largePrice);
        // With a chest at 1 key, 12 keys put the place over the button for ten, 3 keys over the
        // button for one, and 0 keys hide it.
        var hasAll = DrawPrice.IsPayable(DrawPrice.Times(key, LargeDraw));
        keyPlace.SceneObject.SetActive(hasAll || DrawPrice.IsPayable(key));
        keyPlace.SetParent((hasAll ? randomTenButton : randomOnceButton).Transform);
        TopBars.Set(diamond: true, item: key.id);
        freeAdRedDot.SetActive(RedDotManager.IsValid(isGoldBox ? RedDotDefine.GAdOpenBtn : RedDotDefine.SAdOpenBtn));
        onceRedDot.SetActive(RedDotManager.IsValid(isGoldBox ? RedDotDefine.GOpenOneRecruit : RedDotDefine.SOpenOneRecruit));
        tenRedDot.SetActive(RedDotManager.IsValid(isGoldBox ? RedDotDefine.GOpenTenRecruit : RedDotDefine.SOpenTenRecruit));
    }

    /// <summary>
    /// Turns the table's costs into the type DrawPrice takes. Refresh and OpenEquipBox both read
    /// prices here, so what is shown and what is checked agree.
    /// </summary>
    private static (IDIntValue Key, IDIntValue Price, IDIntValue LargePrice) Prices(EquipBoxTableData row) =>
        (new(row.CostItem.id, row.CostItem.count), new(row.Cost.id, row.Cost.count), new(row.Cost10.id, row.Cost10.count));

    private void OnRedDotRefresh(string key)
    {
        // The key may belong to the chest that is not on view, so the dot is read again for the
        // one that is, instead of being lit by the key.
        if (key is RedDotDefine.GAdOpenBtn or RedDotDefine.SAdOpenBtn)
            freeAdRedDot.SetActive(RedDotManager.IsValid(isGoldBox ? RedDotDefine.GAdOpenBtn : RedDotDefine.SAdOpenBtn));
    }

    /// <summary>
    /// Takes 1 or LargeDraw as count; a free opening ignores it. Only a paid opening that can be
    /// afforded returns early, and the other outcomes of the checks below run on to the Hide at the
    /// end.
    /// </summary>
    private void OpenEquipBox(bool isFree, int count)
    {
        if (curBoxGameData is not { } box) return;
        var (key, price, largePrice) = Prices(box.TableData);
        if (isFree)
        {
            if (!box.ExistFreeBox) TipsUIManager.ShowTipsByCodeType((int)ErrorCode.EquipBoxFreeNotYetInTime);
            else MovieModel.StartMoviePlay(isWatched =>
            {
                // A movie that was not watched to its reward sends nothing, so the free opening is
                // not asked for. The chest is the one on view when the button was pressed, even if
                // the player turns to the other during the movie.
                if (isWatched) Send(box, 0);
            }, source: "EquipBox");
        }
        else if (count == 1 ? DrawPrice.CanPay(key, price) : DrawPrice.CanPay(DrawPrice.Times(key, LargeDraw), largePrice))
        {
            // The request's type is 0 for a free opening, 1 for a single paid one and 2 for ten.
            Send(box, count == 1 ? 1 : 2);
            return;
        }
        // The tutorial has covered the screen until the reply, and now none comes.
        FullScreenBlockUI.Hide();
    }

    private void Send(EquipBoxGameData box, int type) => NetworkSystem.Send(new OpenEquipBoxReq { Id = box.ID, Type = type }, data =>
    {
        // Stands before the test of the reply, so that a refusal uncovers the screen too.
        if (GuideSystem.CurrentStep == TutorialStep) FullScreenBlockUI.Hide();
        if (!data.IsGranted()) return;
        var reply = data.Message<OpenEquipBoxResp>();
        // The player may have turned to the other chest meanwhile.
        if (UserInfoModel.EquipBoxGameDatas.GetValueOrDefault(reply.Id) is { } opened)
        {
            opened.RefreshTime(reply.EquipBox.LastFreeOpenTimeMs);
            opened.RefreshInevitableGain(reply.EquipBox.OpenCount);
        }
        var gained = reply.RewardItem.Select(static item => GetPropsTipsData.GetOne(item.ItemId, item.ItemCount)).ToList();
        // Ten gains are mixed, nine are shown in the order of the reply.
        if (gained.Count > LongestKeptInOrder) UIHelper.ShuffleList(gained);
        TipsUIManager.ShowItemTips(gained, false);
        // Draws the chest now on view, which need not be the opened one, and reads prices, key
        // place and red dots anew.
        Refresh();
    });
}
