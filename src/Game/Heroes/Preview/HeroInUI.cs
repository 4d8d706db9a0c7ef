using Zelk.Animation;
using Zelk.Graphics;
using Zelk.Platform;

namespace GameFramework;

/// <summary>
/// The one preview of a hero with weapon and pets. It stands at the origin of the scene "Main", where only its own camera sees it, and
/// screens show the camera's picture.
/// </summary>
public sealed class HeroInUI : SingletonBehaviour<HeroInUI>
{
    private const string PreviewLayer = "HeroPreview";
    private const float ViewAngle = 34;

    private readonly PreviewPlace hero = new("character_");
    private readonly PreviewPlace weapon = new("weapon_");
    private readonly PreviewPlace[] pets = [new("character_"), new("character_")];
    private Camera heroInUICamera = null!;
    private SceneObject heroContainer = null!;
    private SceneObject leftPet = null!;
    private SceneObject rightPet = null!;

    /// <summary>As large as the screen; shown at its native size with a <see cref="RenderTextureAutoSize"/>.</summary>
    public RenderTexture RenderTexture { get; } = new("HeroInUI", 1, 1);

    /// <summary>How high the hero's feet stand in the picture, in pixels from its middle: times the image's scale it is a place on the canvas.</summary>
    public float FootHeight => heroInUICamera.WorldToScreen(Vector3.Zero).Y - RenderTexture.Height / 2f;

    public bool IsCameraVisible => heroInUICamera.SceneObject.IsActive;

    private Animator? Animator => hero.Model?.GetComponentInTree<Animator>(includeInactive: true);

    public void SetCameraVisible(bool visible)
    {
        if (visible) FitScreen();
        heroInUICamera.SceneObject.SetActive(visible);
    }

    /// <summary>Turns the hero about itself, in degrees.</summary>
    public void RotateHero(float value) => hero.Model?.Transform.Rotate(Vector3.UnitY, value);

    /// <summary>Shows a hero with a weapon and two pets, each 0 for none, from the front and with its entrance.</summary>
    public void RefreshAll(int heroID, int weaponID, int pet1ID, int pet2ID)
    {
        RefreshHero(heroID);
        RefreshWeapon(weaponID);
        RefreshPets(0, pet1ID);
        RefreshPets(1, pet2ID);
        if (hero.Model == null) return;
        hero.Model.Transform.LocalRotation = Quaternion.Identity;
        if (weaponID > 0) Animator?.SetTrigger("Born");
    }

    /// <summary>Changes the hero, who takes over the weapon.</summary>
    public void RefreshHero(int heroID)
    {
        if (!hero.Show(heroID, heroContainer.Transform)) return;
        HoldWeapon();
        Animator?.SetTrigger("Idle");
    }

    /// <param name="weaponID">The weapon's item; 0 leaves the hands empty, and what is no weapon changes nothing.</param>
    public void RefreshWeapon(int weaponID)
    {
        if (weaponID == weapon.ID || (weaponID > 0 && TableDataSystem.GetSingleProps_Props(weaponID) is not { EquipType: EquipType.Weapon })) return;
        var isNew = weapon.Show(weaponID, heroContainer.Transform);
        HoldWeapon();
        Animator?.SetTrigger(isNew ? "Born" : "Idle");
    }

    /// <param name="index">0 is the left one, 1 the right one.</param>
    /// <param name="petID">A skill, whose first argument names the pet's unit.</param>
    public void RefreshPets(int index, int petID)
    {
        var unit = TableDataSystem.GetSingleSkillTableData(petID)?.Args is [var id, ..] && int.TryParse(id, out var unitID)
            ? TableDataSystem.GetSingleUnitTableData(unitID)
            : null;
        if (pets[index].Show(unit?.ID ?? 0, (index == 0 ? leftPet : rightPet).Transform))
            pets[index].Model!.Transform.LocalScale = new(unit!.BodyScale);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        heroInUICamera.Target = RenderTexture;
        heroInUICamera.Mask = Layers.Mask(PreviewLayer);
        FitScreen();
    }

    // The window may change its size while a hero is looked at.
    protected override void OnUpdate()
    {
        if (IsCameraVisible && Display.PixelSize != new Vector2(RenderTexture.Width, RenderTexture.Height)) FitScreen();
    }

    // A hero is as large on a long screen as on a short one.
    private void FitScreen()
    {
        RenderTexture.Resize((int)Display.PixelSize.X, (int)Display.PixelSize.Y);
        var length = Display.PixelSize.Y / Display.Scale / GameLogic.DesignHeight;
        heroInUICamera.FieldOfView = 2 * Angles.ToDegrees(MathF.Atan(MathF.Tan(Angles.ToRadians(ViewAngle) / 2) * length));
    }

    // A hero from the pool still stands as they did with their last weapon.
    private void HoldWeapon()
    {
        if (Animator is not { } animator) return;
        var held = WeaponType.NoWeapon;
        if (weapon.Model != null)
        {
            var hand = TableDataSystem.GetSingleHeroWeaponTableData(weapon.ID)?.MountNode == 3 ? "L_Hand" : "R_Hand";
            GameTools.SetParentNormal(weapon.Model.Transform, TransformUtil.RecursiveFindChild(hero.Model!.Transform, hand) ?? hero.Model.Transform);
            held = TableDataSystem.GetBaseSameTypeWeapon(weapon.ID)?.WeaponType ?? held;
        }
        foreach (var type in Enum.GetValues<WeaponType>())
            animator.SetBool(type.ToString(), type == held);
    }

    /// <summary>Shows one model at a time and keeps those that were there before.</summary>
    private sealed class PreviewPlace(string prefix)
    {
        private readonly Dictionary<int, SceneObjectPool> pools = [];

        public int ID { get; private set; }

        public SceneObject? Model { get; private set; }

        /// <returns>Whether another model has come.</returns>
        public bool Show(int id, Transform parent)
        {
            if (id == ID) return false;
            if (Model != null) pools[ID].RecycleInstance(Model);
            (ID, Model) = (id, null);
            if (id <= 0) return false;
            if (!pools.TryGetValue(id, out var pool))
            {
                if (AssetSystem.Load<SceneObject>(prefix + id) is not { } template) return false;
                pools[id] = pool = new(template, GameNode.PoolRoot);
            }
            Model = pool.GetInstance();
            GameTools.SetParentNormal(Model.Transform, parent);
            GameTools.ChangeChildLayer(Model, Layers.Index(PreviewLayer));
            return true;
        }
    }
}
