/*
 * Sets up the hero of a run, moves the hero and aims. OnCreated sets Default, finds the parts,
 * reads the hero and weapon ids, then sets the properties, builds the model, shows the health and
 * hooks OnTouched to the hurt box. Afterwards OnFixedUpdate walks along Direction, and AutoAiming
 * turns the hero only while Direction is zero. OnDestroyed takes off the talents that were added
 * at the start and clears Default, unless another hero already holds it.
 */
using Com.Zelk.Protocol;
using Zelk.Animation;
using Zelk.Canvases;
using Zelk.Physics.Plane;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The hero of a survival run: walks with the stick, and all else happens by itself.</summary>
public sealed partial class MowPlayer : BindableBehaviour
{
    private const int FirstHero = 1001;

    /// <summary>The weapon items by <see cref="Weapons"/>, from the first on.</summary>
    public static readonly int[] WeaponIDs = [1010101, 1010201, 1010301, 1010401, 1010501];

    private Image? HPValue;
    private Label? HPNumber;
    private Transform RotateTrans = null!;
    private SceneObject? InvincibleCover;
    private PlaneCollider hitHurtBox = null!;

    private MowPlayerAnimator? playerAnimator;
    private MowPlayerMovement? playerMovement;
    private int heroID = FirstHero;
    private int weaponID = -1;

    static MowPlayer() => Statics.Register(typeof(MowPlayer), static () => Default = null);

    /// <summary>The living hero, or null outside runs.</summary>
    public static MowPlayer? Default { get => field.OrNull(); private set; }

    public MowPlayerSkillManager? SkillManager { get; private set; }

    public MowPlayerProp PlayerProp { get; private set; } = null!;

    public PlaneBody Rigid2D { get; private set; } = null!;

    public MowEnemySpawner? EnemySpawner { get; private set; }

    /// <summary>Where skills hang.</summary>
    public Transform AbilityNode { get; private set; } = null!;

    /// <summary>Two places behind the back.</summary>
    public Transform? ModelBackTrans1 { get; private set; }

    public Transform? ModelBackTrans2 { get; private set; }

    /// <summary>Where the hero looks, in degrees: 0 is up, then clockwise.</summary>
    public float Angle { get; set; }

    /// <summary>Where the stick points, of length 1; zero when it is let go.</summary>
    public Vector2 Direction { get; set; }

    /// <summary>A hero who stands looks for targets.</summary>
    public bool IsCanAutoAiming => Direction == Vector2.Zero;

    /// <summary>Turns a standing hero to the nearest thing that can be hit.</summary>
    public void AutoAiming()
    {
        if (isDead || !IsCanAutoAiming) return;
        var here = Transform.Position.Flat();
        var (nearest, distance) = (Vector2.Zero, float.MaxValue);
        foreach (var target in All<IHurt>.Running)
        {
            // Each running target must be a Component, or the cast throws. Squared distances are
            // enough to find the nearest.
            var place = ((Component)target).Transform.Position.Flat();
            var away = Vector2.DistanceSquared(place, here);
            if (away < distance) (nearest, distance) = (place, away);
        }
        // Still the start value, so there was nothing to aim at and the old angle stays.
        if (distance == float.MaxValue) return;
        Angle = ToolsUtil.GetAngle(ToolsUtil.Unit(nearest - here));
        playerMovement?.Turn(Angle);
    }

    /// <summary>The player gave the hero up.</summary>
    public void OnDefeated() => MowInGameModel.OnMowBattleEndReq(false);

    /// <summary>
    /// The weapon type counts from 1, the array from 0: type 3 gives 1010301, while 0 or less gives
    /// the first and 6 or more the last.
    /// </summary>
    public static int GetMowWeaponID() => WeaponIDs[Math.Clamp(MowManager.Data.MowWeaponType.Value, 1, WeaponIDs.Length) - 1];

    public void OnInitProperty()
    {
        InitBaseProperty();
        ApplyTalents(1);
    }

    protected override void OnCreated()
    {
        Default = this;
        AbilityNode = Part(nameof(AbilityNode));
        (ModelBackTrans1, ModelBackTrans2) = (Part(nameof(ModelBackTrans1)), Part(nameof(ModelBackTrans2)));
        PlayerProp = GetComponent<MowPlayerProp>()!;
        Rigid2D = GetComponent<PlaneBody>()!;
        playerAnimator = GetComponent<MowPlayerAnimator>();
        playerMovement = GetComponent<MowPlayerMovement>();
        SkillManager = GetComponent<MowPlayerSkillManager>();
        EnemySpawner = SceneObject.GetComponentInTree<MowEnemySpawner>(includeInactive: true);
        // Both ids must be known before OnInitProperty, which looks up the hero's row, and
        // BuildModel, which loads hero and weapon by them.
        weaponID = GetMowWeaponID();
        heroID = HeroModel.CurUseHeroGameData?.ID ?? FirstHero;
        OnInitProperty();
        BuildModel();
        RefreshHealth();
        hitHurtBox.Touching += OnTouched;
        InvincibleCover?.SetActive(false);
    }

    protected override void OnFixedUpdate()
    {
        if (isDead || Direction == Vector2.Zero) return;
        // MoveSpeed is per second: at 4 and a step of 0.02 seconds the hero goes 0.08 units.
        Rigid2D.Position += ToolsUtil.Unit(Direction) * PlayerProp.MoveSpeed * Clock.FixedDelta;
    }

    protected override void OnDestroyed()
    {
        // A run that has begun meanwhile counts anew.
        if (Default is { } next && next != this) return;
        // Worked out from the talents as they stand now, so it cancels what was added only if no
        // talent has changed since.
        ApplyTalents(-1);
        Default = null;
    }

    /// <summary>
    /// A missing part falls back to the hero's own transform, so skills still have a place to hang.
    /// </summary>
    private Transform Part(string name) => SceneObject.FindInTree(name)?.Transform ?? Transform;

    private void InitBaseProperty()
    {
        // Tries the chosen hero, then the first one. Only when both are missing is the error
        // logged, and the run goes on with a row whose MaxHP is 1.
        if (!TableDataSystem.TryGetSingleMowHeroTableData(heroID, out var row) && !TableDataSystem.TryGetSingleMowHeroTableData(FirstHero, out row))
        {
            Debug.LogError($"英雄{heroID}没有割草模式的数值");
            row = new MowHeroTableData { MaxHP = 1 };
        }
        PlayerProp.SetBase(row);
    }

    // The last talent of a level counts for the others, and never by itself.
    private static void ApplyTalents(int sign)
    {
        foreach (var level in MowTalentModel.CurrentMowTalentLevelDataDict.Values)
        {
            var isMultiplied = MowTalentModel.IsSpecialActive(level);
            // Of four talents in a level this applies the first three at most; a level with a
            // single one applies none.
            for (var i = 0; i < level.Count - 1; i++)
                if (level.GetAt(i).Value is { State: MowTalentModel.Active } talent)
                    Apply(talent, sign, isMultiplied);
        }
    }

    /// <summary>
    /// A count of 5 with a Multiply of 2 adds 10 for sign 1 and -10 for sign -1; not multiplied, it
    /// is 5 and -5. An unknown id changes nothing.
    /// </summary>
    private static void Apply(MowTalentData talent, int sign, bool isMultiplied)
    {
        if (TableDataSystem.GetSingleMowTalentTableData(talent.Id) is { } row)
            CalculatePropertySystem.AddMowPlayerCalculateAttribute(row.Attribute.id, (int)row.Attribute.count * sign * (isMultiplied ? row.Multiply : 1));
        else
            Debug.LogError($"没有找到对应ID：{talent.Id}的天赋");
    }

    private void BuildModel()
    {
        // Without a model the hero still runs, but gets no figure, animator or weapon.
        if (AssetSystem.Load<SceneObject>($"character_{heroID}") is not { } template)
        {
            Debug.LogError($"英雄{heroID}没有模型");
            return;
        }
        // Awake before it is hung below an object that is still waking itself.
        var hero = template.Clone();
        var mountNode = hero.GetComponent<CharacterMountNode>() ?? hero.AddComponent<CharacterMountNode>();
        GameTools.SetParentNormal(hero.Transform, RotateTrans);
        var animator = hero.GetComponentInTree<Animator>(includeInactive: true);
        if (animator != null) playerAnimator?.SetAnimator(animator);
        // Read only after SetParentNormal has placed the hero, since the body's centre moves
        // along.
        if (InvincibleCover != null) InvincibleCover.Transform.Position = mountNode.bodyCenter.Position;
        if (AssetSystem.Load<SceneObject>($"weapon_{weaponID}") is not { } weapon) return;
        var hand = mountNode.GetMountNode(TableDataSystem.GetSingleHeroWeaponTableData(weaponID)?.MountNode ?? 4);
        GameTools.SetParentNormal(weapon.Clone().Transform, hand);
        var held = TableDataSystem.GetSingleProps_Props(weaponID)?.WeaponType;
        // Each weapon type is an animator switch of the same name. All are set, so that only the
        // held one is on; with no known type none is.
        foreach (var type in Enum.GetValues<WeaponType>())
            animator?.SetBool(type.ToString(), type == held);
    }
}
