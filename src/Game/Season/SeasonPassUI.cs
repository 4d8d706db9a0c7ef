/*
 * Runs the season page: a header with level, progress, activation and time left, above two tabs,
 * rewards and tasks. OnCreate wires the controls once, OnShow redraws the header and brings up the
 * reward tab, and OnToggle fills a tab when its toggle goes on. Header and tabs read the shared
 * state of SeasonPassModel. A level change redraws only the header from here, as the tabs listen
 * for themselves; a new initialization redraws the header and the open tab.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The season: the path of rewards, the tasks that lead along it, and the way to unlock more.</summary>
public sealed class SeasonPassUI : BaseUI
{
    private const float UnlockedTextPlace = 0;
    private const float LockedTextPlace = 13;

    private ToggleButton togglePass = null!;
    private ToggleButton toggleTask = null!;
    private PassUI passUI = null!;
    private SeasonTasksUI seasonTasksUI = null!;
    private BuyPassportTip buyPassportTip = null!;
    private Button closeButton = null!;
    private Label titleText = null!;
    private Label remainderTxt = null!;
    private ImageFillProgressBar passSlider = null!;
    private Label passProgressTxt = null!;
    private Label passLvTxt = null!;
    private Button activePassBtn = null!;
    private Label activeTxt = null!;
    private SceneObject activeLock = null!;

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.SeasonAwardToggle, togglePass.SceneObject, false);
        RedDotManager.Register(RedDotDefine.SeasonTaskToggle, toggleTask.SceneObject, false);
        closeButton.OnClick.AddListener(() =>
        {
            // While the offer is open the button closes just that; a second tap closes the page.
            if (buyPassportTip.SceneObject.IsActive) buyPassportTip.SceneObject.SetActive(false);
            else Close();
        });
        togglePass.onValueChanged.AddListener(isOn => OnToggle(isOn, passUI.Init));
        toggleTask.onValueChanged.AddListener(isOn => OnToggle(isOn, seasonTasksUI.InitUI));
        activePassBtn.OnClick.AddListener(ShowOffer);
        seasonTasksUI.Event_ClickTaskActiveButton += ShowOffer;
        SeasonPassModel.Event_BattlePassLvUpdateNotify += Refresh;
        SeasonPassModel.Event_Initialized += RefreshAll;
    }

    public override void OnShow()
    {
        TopBars.Show();
        buyPassportTip.SceneObject.SetActive(false);
        Refresh();
        // Switching the toggle on runs Init through OnToggle. One that is already on has no change
        // to report, so Init is called by hand.
        if (togglePass.IsOn) passUI.Init();
        else togglePass.IsOn = true;
    }

    public override void OnHide() => TopBars.Revert();

    public override void OnLanguageChange() => RefreshAll();

    protected override void OnUpdate()
    {
        if (Countdowns.IsDue) ShowTime();
    }

    protected override void OnDestroyed()
    {
        SeasonPassModel.Event_BattlePassLvUpdateNotify -= Refresh;
        SeasonPassModel.Event_Initialized -= RefreshAll;
    }

    private void RefreshAll()
    {
        Refresh();
        if (togglePass.IsOn) passUI.Init();
        else seasonTasksUI.InitUI();
    }

    private void Refresh()
    {
        var (order, level, most) = (SeasonPassModel.mCurSeasonPassOrder, SeasonPassModel.mPassportLv, SeasonPassModel.mCurMaxLevel);
        // Orders count from 1, so order 1 reads entry 0. Order 0 or one past the table gives null,
        // and the title falls back to text 0.
        var season = TableDataSystem.GetAllBattlePassTableData().ElementAtOrDefault(order - 1);
        titleText.Text = TextSystem.GetText(season?.Name ?? 0);
        // Shows the level being worked on, held at the top: with 50 levels, level 4 shows 5 and
        // level 50 stays 50.
        passLvTxt.SetText($"{Math.Min(level + 1, most)}");
        // The level that is being filled, as on its row below.
        var need = TableDataSystem.GetCurLevelPassRewardTableData(Math.Min(level + 1, most))?.ActivityExp ?? 0;
        // 30 of 120 fills 0.25. A need of 0 leaves the bar empty instead of dividing by zero, and
        // experience beyond the need stops at 1.
        passSlider.Progress = need > 0 ? Math.Clamp((float)SeasonPassModel.mPassportExp / need, 0, 1) : 0;
        passProgressTxt.Text = $"{SeasonPassModel.mPassportExp}/{need}";
        ShowActivation();
        ShowTime();
    }

    private void ShowActivation()
    {
        var isBought = SeasonPassModel.mIsBuyPassport;
        TextSystem.SetText(activeTxt, isBought ? 1300018 : 1300004);
        var place = (RectTransform)activeTxt.Transform;
        place.AnchoredPosition = place.AnchoredPosition with { X = isBought ? UnlockedTextPlace : LockedTextPlace };
        activeLock.SetActive(!isBought);
        activePassBtn.Interactable = !isBought;
    }

    private void ShowTime() =>
        remainderTxt.Text = TextSystem.GetText(1300003) + ActivityModel.GetActivityEndCountDownTextByType(ActiveType.ActiveBattlepass);

    private void ShowOffer()
    {
        // The header's button and the task rows both lead here; after the purchase the call does
        // nothing.
        if (!SeasonPassModel.mIsBuyPassport) buyPassportTip.Init();
    }

    private void OnToggle(bool isOn, Action init)
    {
        // A switch of tabs reports twice, once for each toggle, and only the one that went on
        // fills its tab.
        buyPassportTip.SceneObject.SetActive(false);
        if (isOn) init();
    }
}
