/*
 * Lets the player pick the starting weapon with a row of toggles and shows its name, description,
 * picture and element. A toggle that goes on leads to Choose, which either hands a ready weapon to
 * ChangeWeapon or turns the previous toggle back on. weaponType holds the last accepted weapon,
 * and OK alone writes it to the run data and the preferences.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Platform;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The weapons that a run can begin with. Two of them are still being forged.</summary>
public sealed class MowWeaponThreeSelectUI : BaseUI
{
    private const int StillForged = 1060014;

    private Button CancelBtn = null!;
    private Button OKBtn = null!;
    private Image weaponElementImage = null!;
    private Label weaponNameText = null!;
    private Label weaponDescText = null!;
    private Image WeaponIcon = null!;
    private ToggleButton Arch = null!;
    private ToggleButton Sword = null!;
    private ToggleButton Spear = null!;
    private ToggleButton Boomerang = null!;
    private ToggleButton MagicWand = null!;
    private Weapons weaponType = Weapons.Arch;

    /// <summary>
    /// The order must follow the numbers of Weapons, which start at 1 here: weapon n sits at index
    /// n - 1.
    /// </summary>
    private ToggleButton[] Toggles => [Arch, Sword, Spear, Boomerang, MagicWand];

    public override void OnCreate()
    {
        for (var i = 0; i < Toggles.Length; i++)
        {
            var type = (Weapons)(i + 1);
            Toggles[i].onValueChanged.AddListener(isOn =>
            {
                // A toggle that goes off reports too and is passed over.
                if (isOn) Choose(type);
            });
        }
        CancelBtn.OnClick.AddListener(Close);
        OKBtn.OnClick.AddListener(OnOKBtnClick);
    }

    public override void OnShow()
    {
        var chosen = (Weapons)MowManager.Data.MowWeaponType.Value;
        // A stored weapon that is not ready falls back to Arch, which also keeps its number from
        // being used as an index below.
        if (!ToolsUtil.IsWeaponReady(chosen)) chosen = Weapons.Arch;
        Toggles[(int)chosen - 1].IsOn = true;
        // Called directly, so that the panel is filled even if the toggle was on already and
        // reports no change.
        ChangeWeapon(chosen);
    }

    private void Choose(Weapons type)
    {
        if (ToolsUtil.IsWeaponReady(type))
        {
            ChangeWeapon(type);
            return;
        }
        // weaponType has not changed yet, so this returns to the last accepted weapon.
        Toggles[(int)weaponType - 1].IsOn = true;
        TipsUIManager.ShowByTextID(StillForged);
    }

    private void ChangeWeapon(Weapons type)
    {
        var look = MowWeaponLook.All[type];
        weaponType = type;
        weaponElementImage.Sprite = look.Element;
        WeaponIcon.Sprite = look.Picture;
        TextSystem.SetText(weaponNameText, look.Name);
        TextSystem.SetText(weaponDescText, look.Description);
        weaponNameText.SetGradient(weaponNameText.TopLeftColor, ColorUtil.ToColor(look.Color));
    }

    private void OnOKBtnClick()
    {
        MowManager.Data.MowWeaponType.Value = (int)weaponType;
        Preferences.Set(ConstManager.MowSelectWeaponKey, (int)weaponType);
        Close();
    }
}
