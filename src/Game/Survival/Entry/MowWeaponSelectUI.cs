/*
 * Lets the player pick a weapon with one button per weapon, holding the pick in weaponType until
 * it is confirmed. OnCreate ties each weapon to its button and its marker, and OnShow reloads
 * weaponType from the run data. A tap goes through Choose, which redraws by way of
 * OnRefreshBtnAndSelect. Cancel closes without writing, so an unconfirmed pick is gone at the next
 * OnShow.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Platform;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Another way to choose the weapon, with a button for each.</summary>
public sealed class MowWeaponSelectUI : BaseUI
{
    private const int StillForged = 1060014;

    /// <summary>
    /// Filled in OnCreate and walked on every refresh; a weapon without an entry gets neither a
    /// listener nor a marker.
    /// </summary>
    private readonly Dictionary<Weapons, (Button Button, SceneObject Select)> choices = [];
    private Button CancelBtn = null!;
    private Button OKBtn = null!;
    private Image WeaponIcon = null!;
    private Image elementIcon = null!;
    private Label weaponText = null!;
    private Button ArchBtn = null!;
    private Button SwordBtn = null!;
    private Button LanceBtn = null!;
    private Button BoomerangBtn = null!;
    private Button MagicWandBtn = null!;
    private SceneObject ArchSelect = null!;
    private SceneObject SwordSelect = null!;
    private SceneObject LanceSelect = null!;
    private SceneObject BoomerangSelect = null!;
    private SceneObject MagicWandSelect = null!;
    private Weapons weaponType = Weapons.Arch;

    public override void OnCreate()
    {
        choices[Weapons.Arch] = (ArchBtn, ArchSelect);
        choices[Weapons.Sword] = (SwordBtn, SwordSelect);
        choices[Weapons.Spear] = (LanceBtn, LanceSelect);
        choices[Weapons.Boomerang] = (BoomerangBtn, BoomerangSelect);
        choices[Weapons.MagicWand] = (MagicWandBtn, MagicWandSelect);
        foreach (var (type, (button, _)) in choices)
            button.OnClick.AddListener(() => Choose(type));
        CancelBtn.OnClick.AddListener(Close);
        OKBtn.OnClick.AddListener(OnOKBtnClick);
    }

    public override void OnShow()
    {
        weaponType = (Weapons)MowManager.Data.MowWeaponType.Value;
        OnRefreshBtnAndSelect();
    }

    public override void OnLanguageChange() => OnRefreshBtnAndSelect();

    private void Choose(Weapons type)
    {
        // A weapon that is not ready leaves weaponType and the picture untouched and brings up
        // just the tip.
        if (!ToolsUtil.IsWeaponReady(type))
        {
            TipsUIManager.ShowByTextID(StillForged);
            return;
        }
        weaponType = type;
        OnRefreshBtnAndSelect();
    }

    private void OnRefreshBtnAndSelect()
    {
        // A number without a look, such as 0, ends here before any control is changed.
        if (!MowWeaponLook.All.TryGetValue(weaponType, out var look))
        {
            Debug.LogError($"There is no weapon {weaponType}");
            return;
        }
        weaponText.Text = TextSystem.GetText(look.Name);
        WeaponIcon.Sprite = look.Picture;
        elementIcon.Sprite = look.Element;
        foreach (var (type, (button, select)) in choices)
        {
            // Marker and button trade places: with Sword chosen, SwordSelect is on and SwordBtn
            // off, while the other weapons show their buttons.
            select.SetActive(type == weaponType);
            button.SceneObject.SetActive(type != weaponType);
        }
    }

    private void OnOKBtnClick()
    {
        // OnShow reads this value back, so it must be written along with the preference.
        MowManager.Data.MowWeaponType.Value = (int)weaponType;
        Preferences.Set(ConstManager.MowSelectWeaponKey, (int)weaponType);
        Close();
    }
}
