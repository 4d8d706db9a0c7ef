/*
 * Shows the general runes as a row of items and lets the player raise the chosen one. Init fills
 * the items from RunesModel and selects the first, and a tap moves the selection and repaints the
 * details. OnStrength checks the cost and sends the request, and RunesLevelUpHandler repaints
 * items and details from the model when the answer comes. During one tutorial step both also take
 * care of the screen block.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The general runes, of which the chosen one rises for rune dust and gold.</summary>
public sealed class RunesGeneralPanel : BindableBehaviour
{
    private const int StrengthenStep = 6007;

    private readonly List<GeneralSkillItem> items = [];
    private SceneObject runeSkillItems = null!;
    private Label titleName = null!;
    private Label curAttrName = null!;
    private Label curAttrValue = null!;
    private Label curMaxAttrName = null!;
    private Label curMaxAttrValue = null!;
    private Label nextAttrName = null!;
    private Label nextAttrValue = null!;
    private Button strengthButton = null!;
    private Label costPropsCount1 = null!;
    private Label costPropsCount2 = null!;
    private Image costProps1 = null!;
    private Image costProps2 = null!;
    private SceneObject cantStrengthParent = null!;
    private SceneObject canStrengthParent = null!;
    private SceneObject strengthRedDot = null!;
    private GeneralSkillItem? curSelectSkillItem;

    public void Init()
    {
        EnsureCreated();
        Refill();
        // Each Init goes back to the first rune, whatever was chosen before.
        if (items.Count > 0) SelectSkillItem(items[0]);
    }

    public void OnStrength()
    {
        var isSent = false;
        // A rune at its top, a missing next row or no selection sends nothing, and no tip is
        // shown.
        if (curSelectSkillItem?.GameData is { IsMaxLevel: false } rune && rune.GetNextLevelData() is { } next)
        {
            // The item is checked before the gold, so when both are short the tip names the item.
            if (!GameDataUtil.CheckPropsIsEnough(next.PropID.id, next.PropID.count)) TipsUIManager.ShowPropsNotEnoughTips(next.PropID.id);
            else if (UserInfoModel.Gold < next.CostCoin) TipsUIManager.ShowPropsNotEnoughTips((int)Currency.Gold);
            else
            {
                isSent = true;
                NetworkSystem.Send(new BigTalentLvUpReq { BigTalentId = rune.Group }, RunesLevelUpHandler);
            }
        }
        // The tutorial has closed the screen until the answer comes.
        if (!isSent && GuideSystem.CurrentStep == StrengthenStep) FullScreenBlockUI.Hide();
    }

    protected override void OnCreated()
    {
        foreach (var child in runeSkillItems.Transform.Children)
        {
            // Children without the component are passed over, so the place in the list counts
            // items and not children.
            if (child.SceneObject.GetComponent<GeneralSkillItem>() is not { } item) continue;
            items.Add(item);
            item.Event_OnClickItem += clicked => SelectSkillItem((GeneralSkillItem)clicked);
        }
        strengthButton.OnClick.AddListener(OnStrength);
        costProps1.ExplainItem(static () => (int)Currency.Gold);
        // Asks for the item at the time of the tap, because the cost changes with the selection; 0
        // stands for no next row.
        costProps2.ExplainItem(() => curSelectSkillItem?.GameData?.GetNextLevelData()?.PropID.id ?? 0);
    }

    private void SelectSkillItem(GeneralSkillItem item)
    {
        // The old mark goes before the new one comes. When the same item is tapped again, the
        // other order would leave it unmarked.
        curSelectSkillItem?.SetSelected(false);
        curSelectSkillItem = item;
        item.SetSelected(true);
        if (item.GameData is { } rune) RefreshPanel(rune);
    }

    private void RefreshPanel(GeneralRuneGameData rune)
    {
        // Returns before anything is painted, so the details keep what they showed.
        if (rune.GetNextLevelData() is not { } next || AttributeData.GetOne(next.Type, next.Num) is not { } gain) return;
        titleName.Text = gain.displayName;
        // A rune without a row for its level counts as 0. The type comes from the next row, so
        // both values speak of the same attribute.
        var current = AttributeData.GetOne(next.Type, rune.GetLevelData()?.Num ?? 0)!;
        curAttrName.Text = curMaxAttrName.Text = current.displayName;
        curAttrValue.Text = curMaxAttrValue.Text = current.ValueText;
        cantStrengthParent.SetActive(rune.IsMaxLevel);
        canStrengthParent.SetActive(!rune.IsMaxLevel);
        strengthRedDot.SetActive(GeneralSkillItem.CanRise(rune));
        nextAttrName.Text = gain.displayName;
        nextAttrValue.Text = gain.ValueText;
        costProps1.Sprite = SpriteAtlasSystem.GetProps((int)Currency.Gold);
        TextSystem.SetCurrency(costPropsCount1, Currency.Gold, next.CostCoin);
        new IDIntValue(next.PropID.id, next.PropID.count).ShowOn(costProps2, costPropsCount2);
    }

    private void RunesLevelUpHandler(NetworkGameData data)
    {
        // Comes before the check of the answer, so that a refused request opens the screen as
        // well.
        if (GuideSystem.CurrentStep == StrengthenStep) FullScreenBlockUI.Hide();
        if (!data.IsGranted()) return;
        SoundSystem.PlayOneShot("UI_Upgrade");
        // The push that came before has raised the rune and all it strengthens.
        Refill();
        // Refill repaints only the items; the details on the side need their own call.
        if (curSelectSkillItem?.GameData is { } rune) RefreshPanel(rune);
        RunesModel.RefreshGeneralRedDot();
        // The tutorial goes on only after a granted rise, when the new values are already shown.
        if (GuideSystem.CurrentStep == StrengthenStep) GuideSystem.NextStep();
    }

    private void Refill()
    {
        var index = 0;
        // The item is picked before index++ counts on, so the first rune goes to items[0] with
        // index 0. Runes beyond the last item are not shown.
        foreach (var rune in RunesModel.GeneralRuneGameData.Values)
            if (index < items.Count)
                items[index].SetSkillItemInfo(index++, rune);
    }
}
