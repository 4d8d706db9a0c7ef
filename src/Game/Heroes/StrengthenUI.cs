/*
 * Shows the hero in use with weapon and pets, and leads on to the screens that strengthen them.
 * OnCreate hangs red dots on the hero, runes and ring buttons, which jump to their modules; talent
 * and pet only show a text. OnShow fills the shared preview through OnRefreshHero, and OnHide
 * turns its camera off.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>The player's hero as they go into battle, and the ways to all that makes them stronger.</summary>
public sealed class StrengthenUI : BaseUI
{
    private const int NotYet = 1000419;

    private Image weapon = null!;
    private Button heroBtn = null!;
    private Button talentBtn = null!;
    private Button petBtn = null!;
    private Button magicRingBtn = null!;
    private Button runesBtn = null!;
    private RawImage heroInUIImage = null!;

    /// <summary>One picture for each weapon type.</summary>
    [Authored] public List<Sprite> weaponSprites = [];

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.HeroGrow, heroBtn.SceneObject, false);
        RedDotManager.Register(RedDotDefine.RunesGrow, runesBtn.SceneObject, false);
        RedDotManager.Register(RedDotDefine.MagicGrow, magicRingBtn.SceneObject, false);
        heroBtn.OnClick.AddListener(static () => GotoTargetFunction.GotoByFunction(ModuleName.Hero));
        magicRingBtn.OnClick.AddListener(static () => GotoTargetFunction.GotoByFunction(ModuleName.RingUI));
        runesBtn.OnClick.AddListener(static () => GotoTargetFunction.GotoByFunction(ModuleName.Rune));
        talentBtn.OnClick.AddListener(static () => TipsUIManager.ShowByTextID(NotYet));
        petBtn.OnClick.AddListener(static () => TipsUIManager.ShowByTextID(NotYet));
        heroInUIImage.TurnHeroByFinger();
    }

    public override void OnShow()
    {
        OnRefreshHero();
        UISystem.Get<PlayerInfoPropsUI>()?.SetPropsOrActionPointVisible(false, 0);
    }

    public override void OnHide()
    {
        HeroInUI.instance?.SetCameraVisible(false);
        // Undoes what OnShow did to the player info; the two calls must stay a pair.
        UISystem.Get<PlayerInfoPropsUI>()?.SetPropsOrActionPointVisible(true, 0);
    }

    public void OnRefreshHero()
    {
        heroInUIImage.ShowHero();
        if (HeroModel.CurUseHeroGameData is { } hero)
            HeroInUI.instance?.RefreshAll(hero.ID, CharacterModel.WeaponID, CharacterModel.PetLeftID, CharacterModel.PetRightID);
        // The type's number less one is the index, so number 3 takes weaponSprites[2], and the
        // list must follow the order of the enum. A type outside this range leaves the icon as it
        // was.
        if (CharacterModel.WeaponType is var type and >= WeaponType.Arch and <= WeaponType.MagicWand) weapon.Sprite = weaponSprites[(int)type - 1];
    }
}
