/*
 * Carries what the stove's pages share: the chosen slot and its piece, halo level, red dot and
 * cost display. Init selects a slot and calls RefreshPage, which draws the common parts and then
 * hands over to the Refresh of the derived page. Gold changes redraw a visible page, and a derived
 * page calls Succeed after its work so that listeners hear of it.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A page of the stove: one kind of work on the chosen slot, what it costs, and the halo that it feeds.</summary>
public abstract class StovePanelBase : BindableBehaviour
{
    protected const int NotEnoughGold = 1000049;

    private Button haloButton = null!;
    private Label haloLevel = null!;
    private SceneObject? noSelectEquipObj;
    private SceneObject? redDot;
    private PropsBasicItem? costProps1;
    private PropsBasicItem? costProps2;
    private Label? costPropsCount1;
    private Label? costPropsCount2;

    protected Label? reachMaxText;

    /// <summary>The piece has become better.</summary>
    public event Action? OperationSuccessEvent;

    protected abstract BagOperateType bagOperateType { get; }

    /// <summary>The badges of this work, with one for each slot below.</summary>
    protected abstract string Badge { get; }

    /// <summary>The piece in the chosen slot, if any.</summary>
    protected PropsEquipData? propsData { get; private set; }

    protected EquipType curEquipType { get; private set; }

    protected Button HaloButton => haloButton;

    /// <summary>Works on a slot from now on.</summary>
    public void Init(EquipType equipType)
    {
        EnsureCreated();
        curEquipType = equipType;
        // Stays null for an empty slot. The piece is looked up only here, so a change of worn
        // equipment needs another Init before the page shows it.
        propsData = EquipModel.WornEquipDict.GetValueOrDefault(equipType);
        RefreshPage();
    }

    public void OnClickHaloButton() => UISystem.Show<HaloPanel>(ValueTuple.Create(bagOperateType));

    /// <summary>Shows the state of the chosen slot.</summary>
    protected abstract void Refresh();

    protected override void OnCreated()
    {
        haloButton.OnClick.AddListener(OnClickHaloButton);
        UserInfoModel.Event_GoldChanged += RefreshIfShown;
        RedDotManager.RedDotRefreshEvent += RefreshRedDot;
    }

    protected override void OnDestroyed()
    {
        // The events belong to classes that outlive this page, and would go on calling it if it
        // stayed subscribed.
        UserInfoModel.Event_GoldChanged -= RefreshIfShown;
        RedDotManager.RedDotRefreshEvent -= RefreshRedDot;
    }

    protected void RefreshPage()
    {
        haloLevel.SetText($"{HaloPanel.LevelOf(bagOperateType)}");
        noSelectEquipObj?.SetActive(propsData == null);
        // Hidden before Refresh runs, so a derived page only has to show it when the maximum is
        // reached.
        reachMaxText?.SceneObject.SetActive(false);
        redDot?.SetActive(RedDotManager.IsValid(EquipModel.BadgeOf(Badge, curEquipType)));
        Refresh();
    }

    protected void Succeed()
    {
        // The page is up to date before listeners run.
        RefreshPage();
        OperationSuccessEvent.Raise();
    }

    protected void SetCostProps1Color(int propsID, long needCount) => ShowCost(costProps1, costPropsCount1, propsID, needCount);

    protected void SetCostProps2Color(int propsID, long needCount) => ShowCost(costProps2, costPropsCount2, propsID, needCount);

    private static void ShowCost(PropsBasicItem? icon, Label? count, int propsID, long needCount)
    {
        // A page without these cost fields can still call the setters; nothing is drawn then.
        if (icon == null || count == null) return;
        icon.Data = PropsBasicData.GetOne(propsID);
        var have = GameDataUtil.GetPropsCountByID(propsID);
        // Gold and diamonds show only the amount needed, other items show owned and needed, such
        // as 12/20. Either way the colouring depends on whether enough is owned.
        count.Text = (Currency)propsID is Currency.Gold or Currency.Diamond
            ? ColorDefine.Amount(needCount, have >= needCount)
            : $"{ColorDefine.Amount(TextUtil.ToKMB(have), have >= needCount)}/{needCount}";
    }

    protected void RefreshIfShown()
    {
        // A hidden page skips the redraw and catches up when Init is called on opening its tab.
        if (SceneObject.IsActiveInTree) RefreshPage();
    }

    private void RefreshRedDot(string key)
    {
        // Keys of other slots or other kinds of work also arrive here and are ignored.
        if (redDot != null && key == EquipModel.BadgeOf(Badge, curEquipType)) redDot.SetActive(RedDotManager.IsValid(key));
    }
}
