/*
 * Collects a hero, a weapon and a name and sends them, with the account's token, as a
 * CreateRoleReq. The toggles write heroID, avatarID and weaponID and refresh the preview, and
 * CreateRole sends whatever these hold at that moment. OnCreate wires the controls, and OnShow
 * puts a default choice and a random name in place. When the server agrees, the screen closes and
 * LoginModel.BeginLoading goes on with the ids from the reply.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Lets the player make a role by hand: hero, weapon and name. The login makes one by itself, so nothing opens it yet.</summary>
public sealed class CreateRoleUI : BaseUI
{
    private const int MaleHeroID = 1001;
    private const int FemaleHeroID = 1006;
    private const int AvatarFrameType = 2;
    private const float FootDistance = 200;

    // By weapon type.
    private static readonly (int ID, int Name, int Description, string Color)[] weapons =
    [
        (1010101, 1010007, 1010008, "8BC5E6"), (1010201, 1010013, 1010014, "A0A0FF"), (1010301, 1010015, 1010016, "DAC783"),
        (1010401, 1010009, 1010010, "ABF993"), (1010501, 1010011, 1010012, "FF7B36"),
    ];

    private Image weaponElementImage = null!;
    private Label weaponNameText = null!;
    private Label weaponDescText = null!;
    private RawImage heroInUIImage = null!;
    private TextField nameInputField = null!;
    private Button randomNameButton = null!;
    private ToggleButton sexMaleToggleButton = null!;
    private ToggleButton sexFemaleToggleButton = null!;
    private ToggleButton weaponBowToggleButton = null!;
    private ToggleButton weaponSwordToggleButton = null!;
    private ToggleButton weaponSpearToggleButton = null!;
    private ToggleButton weaponBoomerangeToggleButton = null!;
    private ToggleButton weaponWandToggleButton = null!;
    private Button enterGameButton = null!;

    private int weaponID = weapons[0].ID;
    private int heroID = FemaleHeroID;
    private int avatarID;

    /// <summary>One picture for each weapon type.</summary>
    [Authored] public List<Sprite> weaponElementSprites = [];

    /// <summary>
    /// Looked up on the name field's own object, which must carry this component.
    /// </summary>
    private InputFieldValidator NameValidator => nameInputField.GetComponent<InputFieldValidator>()!;

    /// <summary>
    /// May be null, so each use checks for it; the choices still work without a picture.
    /// </summary>
    private static HeroInUI? Preview => HeroInUI.instance;

    public override void OnCreate()
    {
        NameValidator.SetInputBytesLimit(GameConfig.GetPlayerNameMaxBytes(), GameConfig.GetPlayerNameMaxSingleByteChar());
        nameInputField.OnEndEdit.AddListener(text =>
        {
            // A field left empty gets a random name, because CreateRole sends nothing without one.
            if (text.Length == 0) nameInputField.Text = RandomName();
        });
        randomNameButton.OnClick.AddListener(() => nameInputField.Text = RandomName());
        enterGameButton.OnClick.AddListener(CreateRole);
        heroInUIImage.TurnHeroByFinger();

        // The table needs at least two rows: the first is the male hero's portrait, the second the
        // female's.
        var avatars = TableDataSystem.GetAllAvatarTableData();
        avatarID = avatars[0].ID;
        WireHero(sexMaleToggleButton, MaleHeroID, avatars[0].ID);
        WireHero(sexFemaleToggleButton, FemaleHeroID, avatars[1].ID);
        WireWeapon(weaponBowToggleButton, WeaponType.Arch);
        WireWeapon(weaponSwordToggleButton, WeaponType.Sword);
        WireWeapon(weaponSpearToggleButton, WeaponType.Spear);
        WireWeapon(weaponBoomerangeToggleButton, WeaponType.Boomerang);
        WireWeapon(weaponWandToggleButton, WeaponType.MagicWand);
    }

    public override void OnShow()
    {
        nameInputField.Text = RandomName();
        (heroID, weaponID) = (FemaleHeroID, weapons[0].ID);
        // Raises no notification, so the listener from WireHero does not run; ShowPreview draws
        // the hero instead.
        sexFemaleToggleButton.SetIsOnWithoutNotify(true);
        ShowPreview();
        weaponBowToggleButton.IsOn = true;
        // Called directly so that the name, text and picture are filled even if the toggle was on
        // already and reports no change.
        ShowWeapon(WeaponType.Arch);
        CreateRole();
    }

    /// <summary>
    /// The preview lives outside this screen, so its camera has to be switched off separately.
    /// </summary>
    public override void OnHide() => Preview?.SetCameraVisible(false);

    /// <summary>
    /// Takes one row of the table and picks each half of the name from it independently, so a row
    /// with five first and five second parts gives up to 25 names.
    /// </summary>
    private static string RandomName()
    {
        var names = TableDataSystem.GetAllName_Name();
        // The upper bound must be exclusive, since the result is used as an index.
        var row = names[GameLogic.Random(0, names.Count)];
        string[] first = [row.fn1, row.fn2, row.fn3, row.fn4, row.fn5];
        string[] second = [row.sn1, row.sn2, row.sn3, row.sn4, row.sn5];
        return first[GameLogic.Random(0, first.Length)] + second[GameLogic.Random(0, second.Length)];
    }

    private void ShowPreview()
    {
        if (Preview is not { } preview) return;
        // The picture is connected before the hero is refreshed with the current hero and weapon.
        heroInUIImage.ShowHero(footDistance: FootDistance);
        preview.RefreshAll(heroID, weaponID, 0, 0);
    }

    private void WireHero(ToggleButton toggle, int hero, int avatar) => toggle.onValueChanged.AddListener(isOn =>
    {
        // The toggle being switched off reports a change too; only the one switched on may set the
        // choice.
        if (!isOn) return;
        (heroID, avatarID) = (hero, avatar);
        Preview?.RefreshHero(hero);
    });

    private void WireWeapon(ToggleButton toggle, WeaponType type) => toggle.onValueChanged.AddListener(isOn =>
    {
        if (isOn) ShowWeapon(type);
    });

    private void ShowWeapon(WeaponType type)
    {
        // Weapon types count from 1 and the lists from 0: type 3 reads entry 2, weapon 1010301
        // with name text 1010015. The sprites must be in the same order as the table.
        var weapon = weapons[(int)type - 1];
        weaponID = weapon.ID;
        weaponElementImage.Sprite = weaponElementSprites[(int)type - 1];
        weaponNameText.Text = TextSystem.GetText(weapon.Name);
        // Keeps the label's own top left colour and takes the other end of the gradient from the
        // weapon.
        weaponNameText.SetGradient(weaponNameText.TopLeftColor, ColorUtil.ToColor(weapon.Color));
        weaponDescText.Text = TextSystem.GetText(weapon.Description);
        Preview?.RefreshWeapon(weaponID);
    }

    private void CreateRole()
    {
        if (nameInputField.Text.Length == 0) return;
        // A name with blocked words is stopped here with a tip, before anything is sent.
        if (NameValidator.hasBlockWords)
        {
            TipsUIManager.ShowByTextID(1160058);
            return;
        }
        // The frame is the first avatar row of type 2, or 0 when the table has none.
        NetworkSystem.Send(new CreateRoleReq
        {
            Uuid = LoginModel.UUID, Userid = LoginModel.UserID, Token = LoginModel.Token, HeroId = heroID, WeaponId = weaponID,
            NickName = nameInputField.Text, HeadId = avatarID,
            HeadFrameId = TableDataSystem.GetAllAvatarTableData().FirstOrDefault(static row => row.Type == AvatarFrameType)?.ID ?? 0,
        }, data =>
        {
            // After a refusal the screen stays open with the choices as they were.
            if (!data.isSucceed) return;
            var reply = data.Message<CreateRoleResp>();
            Close();
            // Uses the ids from the reply, since the role has no id before the server has made it.
            LoginModel.BeginLoading(reply.Uuid, reply.RoleId);
        });
    }
}
