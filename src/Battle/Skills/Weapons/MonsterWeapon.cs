namespace GameFramework;

/// <summary>A monster's weapon: it aims, warns, and fires where it aimed.</summary>
public sealed class MonsterWeapon : WeaponBase
{
    private const int AtHero = 1;
    private const int Ahead = 2;
    private const int AnyWay = 3;
    private const int FixedStep = 1;
    private const int SharedSpread = 2;
    private const int Scattered = 3;
    private const int AtOnce = 1;
    private const int OneByOne = 2;

    // Attacks whose last bullet hasn't left yet.
    private readonly List<EarlyWarningData> running = [];

    // The aim of the coming attack; once it fires, the attack owns its aim.
    private EarlyWarningData? warningData;

    /// <summary>The last bullet of an attack has left.</summary>
    public event Action? Event_OnAttackFinish;

    public MonsterWeaponTableData weaponTableData { get; private set; } = null!;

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
        for (var i = 0; i < aim.directions.Count; i++)
            aim.marks.Add(EarlyWarning.Lay(kind, entity.Position, aim.targetPosition[i], aim.directions[i], aim.length, windUp + pause * i, SecondsToFall(aim.targetPosition[i])));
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
        bullet.SetTargetPosition(goal, offset, index);
        bullet.target = entity.AttackTarget;
        // What rises from its mark has struck already.
        if (index >= aim.marks.Count || weaponTableData.BulletStartPoint == (int)BulletStartPoint.TargetPosition) return;
        (bullet.Mark, aim.marks[index]) = (aim.marks[index], null);
    }

    private bool IsFalling => weaponTableData.BulletBallistic is BulletBallistic.Dropdown or BulletBallistic.ParabolaVertical;

    // What flies in an arc is aimed at where it lands, and needn't turn any more.
    private float TurnOf(float offset) => weaponTableData.BulletBallistic == BulletBallistic.ParabolaVertical ? 0 : offset;

    private float SecondsToFall(Vector3 goal)
    {
        var way = weaponTableData.BulletBallistic switch
        {
            BulletBallistic.Dropdown => goal.Y + BulletManager.OutOfScreenY,
            BulletBallistic.ParabolaVertical => entity.GetHorizontalDistanceTo(goal),
            _ => 0,
        };
        return way > 0 ? way / MathF.Max(weaponTableData.BulletSpeed * entity.entityData.bulletSpeedCoeff, 0.01f) : 0;
    }

    private EarlyWarningData Aim()
    {
        var aim = EarlyWarningData.GetOne();
        var row = weaponTableData;
        var direction = row.HorizontalBulletDirection switch
        {
            AtHero when (BattleManager.HeroEntity ?? entity.AttackTarget) is { } hero => hero.Position - entity.Position,
            Ahead => entity.Transform.Forward,
            AnyWay => InCircle(1),
            _ => Vector3.Zero,
        };
        var angle = Utils.GetAngle(direction);
        aim.length = row.BulletBallistic == BulletBallistic.Ray ? row.BulletSpeed * row.BulletFlyTime / 1000 : direction.Length();
        for (var i = 0; i < row.BulletNumber; i++)
        {
            var offset = OffsetOf(i);
            aim.angles.Add(angle + offset);
            aim.directions.Add(Turn(direction, offset));
        }
        AimPoints(aim);
        return aim;
    }

    private void AimPoints(EarlyWarningData aim)
    {
        var attack = entity.attackCtrl;
        aim.targetPosition.Add(weaponTableData.VerticalBulletDirection switch
        {
            0 => attack.TargetFootPosition,
            1 => attack.TargetHeadPosition,
            _ => attack.TargetBodyPosition,
        });
        for (var i = 1; i < weaponTableData.BulletNumber; i++)
            aim.targetPosition.Add(AimPoint(attack.TargetBodyPosition, aim.angles[i] - aim.angles[0]));
    }

    private Vector3 AimPoint(Vector3 target, float offset)
    {
        if (weaponTableData.BulletDistribution.id == Scattered) return BattleManager.RoomGenerate.ClampPosition(target + InCircle(weaponTableData.BulletDistribution.value));
        return TurnOf(offset) == offset ? target : entity.Position + Turn(target - entity.Position, offset);
    }

    // To the right and to the left in turn.
    private float OffsetOf(int index)
    {
        var (id, value) = (weaponTableData.BulletDistribution.id, weaponTableData.BulletDistribution.value);
        var step = id == FixedStep ? value : id == SharedSpread ? (float)value / weaponTableData.BulletNumber : 0;
        return index == 0 ? 0 : step * ((index - 1) / 2 + 1) * (index % 2 == 1 ? 1 : -1);
    }

    private static Vector3 Turn(Vector3 way, float degrees) =>
        degrees == 0 ? way : Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitY, Angles.ToRadians(degrees)));

    private static Vector3 InCircle(float radius)
    {
        var (angle, distance) = (GameLogic.Random(0f, MathF.Tau), MathF.Sqrt(GameLogic.Random(0f, 1f)) * radius);
        return new(MathF.Cos(angle) * distance, 0, MathF.Sin(angle) * distance);
    }
}
