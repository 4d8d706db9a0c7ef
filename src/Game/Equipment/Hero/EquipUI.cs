/*
 * Runs the hero's equipment screen. `OnCreate` collects the slots, wires tips, ways and bag, and
 * listens to the models; `OnShow` then refreshes everything through `Refresh`. While the screen
 * lives, model events refresh only what they touch: slots, strength, the hero's name and level, or
 * the preview. A slot's place in the tree decides its `EquipType`, and the worn pieces are read
 * from `EquipModel.WornEquipDict` by that type.
 */
using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The hero between the six slots of their equipment, what else there is to wear, and the ways to everything that makes a hero stronger.</summary>
public sealed partial class EquipUI : BaseUI
{
    private const float PreviewScale = 0.65f;

    private Label roleName = null!;
    private Label heroLevel = null!;
    private AttackBar attackBar = null!;
    private HPBar hpBar = null!;
    private BattlePowerBar battlePowerBar = null!;
    private RawImage heroInUIImage = null!;
    private Transform equipParentTrans = null!;
    private EquipBag equipBag = null!;
    private EquipSlotItem[] equipSlotItems = [];

    public EquipBag EquipBag => equipBag;

    /// <summary>The slot that was tapped last.</summary>
    public EquipType curEquipType { get; private set; }

    private static HeroInUI? Preview => HeroInUI.instance;

    public override void OnCreate()
    {
        RegisterBadges();
        heroInUIImage.TurnHeroByFinger();
        var slots = new List<EquipSlotItem>();
        // Inactive slots are collected too, because the numbering below goes by position: a slot
        // left out would shift the type of each one after it.
        equipParentTrans.SceneObject.GetComponentsInTree(slots, includeInactive: true);
        equipSlotItems = [.. slots];
        for (var i = 0; i < equipSlotItems.Length; i++)
        {
            equipSlotItems[i].EquipType = (EquipType)(i + 1);
            equipSlotItems[i].Event_OnClick += OnClickWornEquip;
        }
        CreateTips();
        CreateWays();
        equipBag.BagItemClickEvent += OnBagItemClickEvent;
        EquipModel.Event_OnWearEquip += EquipModel_Event_OnWearEquip;
        EquipModel.Event_OnAddEquip += RefreshWornEquipList;
        HeroModel.Event_OnRefresh += RefreshHero;
        UserInfoModel.Event_BattlePowerChanged += OnBattlePowerChanged;
    }

    public override void OnShow()
    {
        heroInUIImage.ShowHero(PreviewScale);
        Refresh();
        RedDotManager.SetValid(RedDotDefine.Equip, false, false);
        RedDotManager.RemoveRedDotValid(RedDotDefine.Equip);
    }

    /// <summary>
    /// The preview's camera is switched off with the screen, and tips are closed so that they don't
    /// wait there at the next opening.
    /// </summary>
    public override void OnHide()
    {
        Preview?.SetCameraVisible(false);
        CloseTips();
    }

    public override void OnLanguageChange() => battlePowerBar.RefreshText();

    public void Refresh()
    {
        RefreshHero();
        curEquipType = EquipType.Weapon;
        // Has to come before the wear handler below, which redraws the preview only while the
        // selected piece is a weapon. With no weapon worn, null is passed.
        EquipModel.SetSelectEquipData(EquipModel.WornEquipDict.GetValueOrDefault(EquipType.Weapon), EquipType.Weapon);
        EquipModel_Event_OnWearEquip();
        equipBag.InitData();
        RefreshLocks();
    }

    /// <summary>Shows the slots anew after something was done to the pieces in them.</summary>
    public void RefreshSlots()
    {
        // Calls `Refresh` directly, since setting `PropsData` to the record it already holds does
        // nothing. Empty slots are passed over.
        foreach (var slot in equipSlotItems)
            if (slot.PropsData is { } piece)
                slot.Refresh(piece);
    }

    public void RefreshBagItems() => equipBag.RefreshListView();

    public void RefreshAttr()
    {
        // Without a hero the old numbers stay.
        if (HeroModel.CurUseHeroGameData is not { } hero) return;
        var strength = new HeroAttributeData(hero.ID);
        attackBar.RefreshText(strength.Attack.Value.ToString());
        hpBar.RefreshText(strength.HPMax.Value.ToString());
    }

    /// <summary>
    /// The model events are static, so each handler added in `OnCreate` must come off here, or it
    /// would run on a destroyed screen.
    /// </summary>
    protected override void OnDestroyed()
    {
        EquipModel.Event_OnWearEquip -= EquipModel_Event_OnWearEquip;
        EquipModel.Event_OnAddEquip -= RefreshWornEquipList;
        HeroModel.Event_OnRefresh -= RefreshHero;
        UserInfoModel.Event_BattlePowerChanged -= OnBattlePowerChanged;
    }

    /// <summary>
    /// Both amounts are ignored; attack and health are worked out anew from the hero.
    /// </summary>
    private void OnBattlePowerChanged(long old, long change) => RefreshAttr();

    private void EquipModel_Event_OnWearEquip()
    {
        // Of the equipment, the preview is given the weapon alone, so other pieces don't change
        // it.
        if (EquipModel.CurSelectEquipData is { EquipType: EquipType.Weapon }) RefreshPreview();
        RefreshWornEquipList();
        RefreshAttr();
    }

    private void RefreshHero()
    {
        heroLevel.SetText($"{HeroModel.CurUseHeroGameData?.Level ?? 1}");
        roleName.Text = UserInfoModel.Name;
    }

    private void RefreshWornEquipList()
    {
        for (var i = 0; i < equipSlotItems.Length; i++)
        {
            var slot = equipSlotItems[i];
            var piece = EquipModel.WornEquipDict.GetValueOrDefault(slot.EquipType);
            // The setter ignores an unchanged record and leaves the pictures alone when a piece is
            // taken away, so one of the two `Refresh` calls has to follow. The empty slot takes
            // its place from 0: type 3 passes 2.
            slot.PropsData = piece;
            if (piece != null) slot.Refresh(piece);
            else slot.Refresh(i);
        }
    }

    /// <summary>
    /// Does nothing unless there are both a hero in use and a preview instance.
    /// </summary>
    private static void RefreshPreview()
    {
        if (HeroModel.CurUseHeroGameData is { } hero)
            Preview?.RefreshAll(hero.ID, CharacterModel.WeaponID, CharacterModel.PetLeftID, CharacterModel.PetRightID);
    }
}
