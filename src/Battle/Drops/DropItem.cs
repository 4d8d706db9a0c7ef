namespace GameFramework;

/// <summary>A drop: thrown onto the ground, it waits until it may fly to the hero, hops up and homes in.</summary>
public sealed class DropItem : PauseObject
{
    private const float DropAnimationTime = 1;
    private const float LandedPause = 0.5f;
    private const int ThrowCurve = 100026;

    private const int HopCurve = 100021;
    private const float HopHeight = 1.7f;

    // A frame's way grows with the time of the flight, up to one unit.
    private const float Acceleration = 2.5f;
    private const float LongestStep = 1;
    private const float Reach = 0.7f;

    private EntityHero? entity;
    private SceneObject? trail;
    private bool bTrailShow;
    private float startScaleZ;
    private bool absorbEnabled;
    private bool dropAnimationFinish;

    // Seconds since the throw; negative when there was none.
    private float throwTime;
    private Vector3 throwStart;
    private Vector3 throwEnd;
    private float absorbTime;

    /// <summary>Length of the hop in seconds.</summary>
    [Authored] public float flyTime { get; set; } = 0.17f;

    /// <summary>From the start of the hop to the flight, in seconds.</summary>
    [Authored] public float flyDelayTime { get; set; } = 0.3f;

    public DropItemGameData Data { get; private set; } = null!;

    /// <summary>The hero has it.</summary>
    public bool Absorbed { get; private set; }

    /// <summary>It is on its way to the hero.</summary>
    public bool StartAbsorb { get; private set; }

    public DropItemPropsData? PropsData => Data as DropItemPropsData;

    public DropItemCountData? CountData => Data as DropItemCountData;

    /// <summary>The label above it, if it has one.</summary>
    public DropItemName? dropItemName { get; set; }

    /// <summary>Where the label is seen.</summary>
    public Transform namePos { get; private set; } = null!;

    public void Init(DropItemGameData data)
    {
        Data = data;
        Transform.LocalRotation = TurnedTo(GameLogic.Random(0f, 360f));
        (absorbEnabled, dropAnimationFinish, Absorbed, StartAbsorb, throwTime) = (false, false, false, false, -1);
        TrailShow(false);
    }

    /// <summary>Throws it from one place to another.</summary>
    public void PlayDropAnimation(Vector3 start, Vector3 end)
    {
        Transform.Position = start;
        (throwStart, throwEnd, throwTime) = (start, end, 0);
    }

    /// <summary>It lies on the ground. Health doesn't wait until drops may be taken.</summary>
    public void DropAnimationFinish()
    {
        (dropAnimationFinish, throwTime) = (true, -1);
        if (absorbEnabled || Data.type == DropItemType.HP) PlayFlyToHeroAnimation();
    }

    /// <summary>Lets it fly as soon as it has landed.</summary>
    public void MarkItemCanBeAbsorb()
    {
        absorbEnabled = true;
        if (dropAnimationFinish) PlayFlyToHeroAnimation();
    }

    public void PlayFlyToHeroAnimation()
    {
        if (StartAbsorb) return;
        entity = BattleManager.HeroEntity;
        (StartAbsorb, absorbTime, startScaleZ) = (true, 0, 0);
        SetTrailScaleZ(0);
    }

    public void TrailShow(bool show)
    {
        if (show == bTrailShow) return;
        bTrailShow = show;
        trail?.SetActive(show);
    }

    public void SetTrailScaleZ(float z)
    {
        if (trail != null) trail.Transform.LocalScale = new(1, 1, Math.Clamp(z, 0, 1));
    }

    public override void UpdateProcess()
    {
        if (throwTime >= 0) Fall();
        // Drops wait in the air for a hero that may be revived.
        if (StartAbsorb && entity.IsAlive() && !entity.ShouldDie()) Absorb(entity);
    }

    protected override void OnCreated()
    {
        namePos = SceneObject.FindInTree("NamePos")?.Transform ?? Transform;
        InitTrail();
    }

    private static Quaternion TurnedTo(float angle) => Angles.FromEuler(new(0, angle, 0));

    private void InitTrail()
    {
        trail = SceneObject.FindChild("child/trail");
        bTrailShow = trail != null;
        TrailShow(false);
    }

    private void Fall()
    {
        throwTime += Updater.delta;
        var share = Math.Min(throwTime / DropAnimationTime, 1);
        var way = Vector3.Lerp(throwStart, throwEnd, 1 - (1 - share) * (1 - share));
        // The curve rises above the start and bounces at the end.
        way.Y = throwStart.Y + (throwEnd.Y - throwStart.Y) * TableDataSystem.GetCurve(ThrowCurve).Evaluate(share);
        Transform.Position = way;
        if (throwTime >= DropAnimationTime + LandedPause) DropAnimationFinish();
    }

    private void Absorb(EntityHero hero)
    {
        absorbTime += Updater.delta;
        if (absorbTime < flyTime)
            Transform.Position = Transform.Position with { Y = HopHeight * TableDataSystem.GetCurve(HopCurve).Evaluate(absorbTime / flyTime) };
        else if (absorbTime > flyDelayTime)
            FlyTo(hero);
    }

    private void FlyTo(EntityHero hero)
    {
        TrailShow(true);
        var way = hero.Position - Transform.Position;
        Transform.LocalRotation = TurnedTo(Utils.GetAngle(way));
        var distance = way.Length();
        var step = Math.Min((absorbTime - flyDelayTime) * Acceleration, LongestStep);
        if (distance > 0.00001f) Transform.Position += way / distance * step;
        startScaleZ += step / 2;
        SetTrailScaleZ(startScaleZ);
        if (Vector3.Distance(hero.Position, Transform.Position) > Reach) return;
        Transform.Position = hero.Position;
        TrailShow(false);
        hero.AbsorbDropItem(this);
        (Absorbed, StartAbsorb) = (true, false);
        DropItemMgr.RecycleDropItem(this);
    }
}
