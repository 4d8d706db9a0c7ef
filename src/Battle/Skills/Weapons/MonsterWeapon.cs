namespace GameFramework;

/// <summary>A monster's weapon: it aims, warns, and fires where it aimed.</summary>
public sealed partial class MonsterWeapon : WeaponBase
{
    // Low enough to be seen above its mark.
    private const float BeamHeight = 0.5f;
    private const int AtOnce = 1;
    private const int OneByOne = 2;

    // Attacks whose last bullet hasn't left yet.
    private readonly List<EarlyWarningData> running = [];

    // The aim of the coming attack; once it fires, the attack owns its aim.
    private EarlyWarningData? warningData;

    /// <summary>The last bullet of an attack has left.</summary>
    public event Action? Event_OnAttackFinish;

    public MonsterWeaponTableData weaponTableData { get; private set; } = null!;

    /// <summary>Whether a rock on the way takes the shot.</summary>
    public bool IsStoppedByRocks => weaponTableData.BulletBallistic is BulletBallistic.Straight or BulletBallistic.SCurve or BulletBallistic.TrackTarget
        or BulletBallistic.Boomerange or BulletBallistic.PolyLine;

    /// <summary>Aims anew.</summary>
    public EarlyWarningData GetEarlyWarningData()
    {
        Forget();
        return warningData = Aim();
    }

    /// <summary>Marks where each bullet of the coming attack will strike. A mark stays until its bullet has.</summary>
    /// <param name="kind">Which marks, and their size.</param>
    /// <param name="windUp">Seconds until the first one leaves.</param>
    public void Warn(IDFloatValue? kind, float windUp)
    {
        if (warningData is not { } aim || kind is not { id: >= 1 }) return;
        var pause = weaponTableData.BulletSpawnTiming.id == OneByOne ? weaponTableData.BulletSpawnTiming.value / 1000f : 0;
        aim.hasLines = (EarlyWarningType)kind.id is EarlyWarningType.Line or EarlyWarningType.Segment;
        for (var i = 0; i < aim.directions.Count; i++)
            aim.marks.Add(EarlyWarning.Lay(kind, aim.origin, aim.targetPosition[i], aim.directions[i], aim.length, windUp + pause * i, SecondsToFall(aim.targetPosition[i])));
    }

    /// <summary>Gives up the coming attack, and takes its marks away.</summary>
    public void Forget()
    {
        if (warningData != null) EarlyWarningData.RecycleOne(warningData);
        warningData = null;
    }

    public override void Attack()
    {
        if (weaponTableData.BulletNumber <= 0) return;
        var aim = warningData ?? Aim();
        warningData = null;
        running.Add(aim);
        var row = weaponTableData;
        var first = aim.angles[0];
        for (var i = 0; i < row.BulletNumber; i++)
        {
            var angle = aim.angles[i];
            if (i == 0 || row.BulletBallistic == BulletBallistic.ParabolaHorizontal) Fire(aim, i, aim.targetPosition[0], 0);
            else if (row.BulletSpawnTiming.id == AtOnce) Fire(aim, i, aim.targetPosition[i], TurnOf(angle - first));
            else if (row.BulletSpawnTiming.id == OneByOne) Delay(aim, i, first);
        }
        if (row.BulletSpawnTiming.id != OneByOne || row.BulletNumber <= 1 || row.BulletBallistic == BulletBallistic.ParabolaHorizontal) Finish(aim);
    }

    protected override void OnInit()
    {
        weaponTableData = TableDataSystem.GetSingleMonsterWeaponTableData(WeaponID) ?? throw new ArgumentException($"There is no monster weapon {WeaponID}");
        BulletData = new BulletGameData();
        BulletData.Init(weaponTableData);
    }

    protected override void OnDeInit()
    {
        Forget();
        foreach (var aim in running)
            EarlyWarningData.RecycleOne(aim);
        running.Clear();
    }

    private void Delay(EarlyWarningData aim, int index, float first) =>
        actionManager.AddActionWaitDelegate(weaponTableData.BulletSpawnTiming.value / 1000f, () => FireLate(aim, index, first));

    private void FireLate(EarlyWarningData aim, int index, float first)
    {
        if (entity.IsGone)
        {
            DeInit();
            return;
        }
        if (weaponTableData.BulletLocate == 1)
        {
            entity.attackCtrl.UpdateTargetPosition();
            aim.targetPosition.Clear();
            AimPoints(aim);
            if (IsFalling && index < aim.marks.Count) aim.marks[index]?.PutAt(aim.targetPosition[index]);
        }
        Fire(aim, index, aim.targetPosition[index], TurnOf(aim.angles[index] - first));
        if (index == weaponTableData.BulletNumber - 1) Finish(aim);
    }

    private void Finish(EarlyWarningData aim)
    {
        running.Remove(aim);
        EarlyWarningData.RecycleOne(aim);
        Event_OnAttackFinish.Raise();
    }

    private void Fire(EarlyWarningData aim, int index, Vector3 goal, float offset)
    {
        if (BulletManager.GetBullet(entity, weaponTableData.BulletID, aim.angles[index], true, aim.targetPosition[index], index, BulletData) is not { } bullet) return;
        if (aim.hasLines) (goal, offset) = (PutOnLine(bullet, aim, index, goal), 0);
        bullet.SetTargetPosition(goal, offset, index);
        bullet.target = entity.AttackTarget;
        if (index >= aim.marks.Count) return;
        (bullet.Mark, aim.marks[index]) = (aim.marks[index], null);
        // What rises from its mark has struck already.
        if (weaponTableData.BulletStartPoint == (int)BulletStartPoint.TargetPosition) bullet.EndMark();
    }

    // A muzzle is beside its unit, and turns with it; the line goes out from the middle.
    private Vector3 PutOnLine(BulletBase bullet, EarlyWarningData aim, int index, Vector3 goal)
    {
        var way = aim.directions[index] with { Y = 0 };
        if (way == Vector3.Zero) return goal;
        way = Vector3.Normalize(way);
        var muzzle = bullet.Transform.Position;
        var start = aim.origin + way * ((muzzle - aim.origin) with { Y = 0 }).Length();
        bullet.Transform.Position = start with { Y = weaponTableData.BulletBallistic == BulletBallistic.Ray ? BeamHeight : muzzle.Y };
        return (start + way * MathF.Max(((goal - start) with { Y = 0 }).Length(), 1)) with { Y = goal.Y };
    }
}
