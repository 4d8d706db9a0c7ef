/*
 * Shows one skill on offer and raises it when tapped. OnInit keeps the item and the caller's close
 * action, fills the card, and for a passive skill pulses the icons of the owned main skills linked
 * to it. A tap takes the item out of its field, upgrades the skill, then calls the close action,
 * so the card needs a new OnInit before it can be tapped again.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A card of the offer. A passive skill's shows which of the hero's skills it awakens.</summary>
public sealed class MowSkillExpUpgradeItem : BindableBehaviour
{
    private const int LevelText = 1060021;

    private readonly List<MowItemIconSkill> skillList = [];
    private Label skillName = null!;
    private Label skillDes = null!;
    private Label skillLevel = null!;
    private SceneObject newFlag = null!;
    private Image skillIcon = null!;
    private SceneObject skillBg = null!;
    private SceneObject skillBgSuper = null!;
    private SceneObject linkSkill = null!;
    private SceneObject skillContent = null!;
    private MowSkillItemData? skillItemData;
    private Action? callback;

    [Authored] public Color NormalColor { get; set; } = Color.White;

    [Authored] public Color SuperColor { get; set; } = Color.White;

    public void OnInit(MowSkillItemData item, Action closeAction)
    {
        (callback, skillItemData) = (closeAction, item);
        // The card describes the level that the skill would reach, not the one it has.
        if (ToolsUtil.GetMowSkillFromGroupAndLevel(item.SkillGroupId, item.NextLevel) is not { } row) return;
        skillName.Text = TextSystem.GetText(row.Name);
        skillDes.Text = TextSystem.GetText(row.Des);
        newFlag.SetActive(item.SkillLevel == 0);
        skillLevel.Text = TextSystem.Format(LevelText, item.NextLevel);
        if (MowItemIconSkill.IconOf(row) is { } icon) skillIcon.Sprite = icon;
        var isSuper = item.NextLevel >= ConstManager.SuperWeaponMaxLevel;
        skillBg.SetActive(!isSuper);
        skillBgSuper.SetActive(isSuper);
        skillDes.Color = isSuper ? SuperColor : NormalColor;
        ShowLinkMainSkill(item);
    }

    protected override void OnCreated()
    {
        linkSkill.SetActive(false);
        GetComponent<Button>()!.OnClick.AddListener(OnItemBtnClick);
        skillContent.GetComponentsInTree(skillList, includeInactive: true);
    }

    protected override void OnDisabled()
    {
        // The pulse repeats without end, so it has to be stopped here. The view turns each card
        // off before filling it, which also ends the pulses of the previous offer.
        foreach (var icon in skillList)
            Tweening.Kill(icon.Transform);
    }

    private void OnItemBtnClick()
    {
        if (skillItemData is not { } item) return;
        // One tap, one skill: the card may still be seen for a moment.
        skillItemData = null;
        MowPlayer.Default?.SkillManager?.UpgradeSkill(item);
        callback?.Invoke();
    }

    private void ShowLinkMainSkill(MowSkillItemData item)
    {
        linkSkill.SetActive(false);
        foreach (var icon in skillList)
            icon.SceneObject.SetActive(false);
        // The icons are already hidden at this point, so a card reused for a main skill keeps none
        // from a passive one.
        if (item.isMainSkill || MowPlayer.Default?.SkillManager is not { } skills) return;
        var shown = 0;
        foreach (var group in skills.GetMainSkillSet(item.SkillGroupId))
            foreach (var owned in skills.MainSkillList)
            {
                // Matches fill the icons from the first on; once they are used up, further matches
                // are passed over.
                if (owned.SkillGroupId != group || shown >= skillList.Count) continue;
                linkSkill.SetActive(true);
                var icon = skillList[shown++];
                icon.OnInit(owned);
                // A stopped pulse can leave the icon anywhere between 1 and 0.7, so it starts
                // again from full size.
                icon.Transform.LocalScale = Vector3.One;
                icon.Transform.ScaleTo(0.7f, 0.5f).Ease(Ease.Linear).Repeat(-1, yoyo: true).Unscaled();
            }
    }
}
