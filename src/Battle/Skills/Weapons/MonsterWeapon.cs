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

    // The aim of the coming attack; once it fires, the attack owns its aim.
    private EarlyWarningData? warningData;

    /// <summary>The last bullet of an attack has left.</summary>
    public event Action? Event_OnAttackFinish;

    public MonsterWeaponTableData weaponTableData { get; private set; } = null!;

    /// <summary>Aims anew.</summary>
    public EarlyWarningData GetEarlyWarningData()
    {
        if (warningData != null) EarlyWarningData.RecycleOne(warningData);
        return warningData = Aim();
    }

    public override void Attack()
    {
        if (weaponTableData.BulletNumber <= 0) return;
        var aim = warningData ?? Aim();
        warningData = null;
        var row = weaponTableData;
        var first = aim.angles[0];
        for (var i = 0; i < row.BulletNumber; i++)
        {
            var angle = aim.angles[i];
            if (i == 0 || row.BulletBallistic == BulletBallistic.ParabolaHorizontal) Fire(angle, aim.targetPosition[i], aim.targetPosition[0], 0, i);
            else if (row.BulletSpawnTiming.id == AtOnce) Fire(angle, aim.targetPosition[i], aim.targetPosition[i], angle - first, i);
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
        if (warningData != null) EarlyWarningData.RecycleOne(warningData);
        warningData = null;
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
        }
        Fire(aim.angles[index], aim.targetPosition[index], aim.targetPosition[index], aim.angles[index] - first, index);
        if (index == weaponTableData.BulletNumber - 1) Finish(aim);
    }

    private void Finish(EarlyWarningData aim)
    {
        EarlyWarningData.RecycleOne(aim);
        Event_OnAttackFinish.Raise();
    }

    private void Fire(float angle, Vector3 warned, Vector3 aim, float offset, int index)
    {
        if (BulletManager.GetBullet(entity, weaponTableData.BulletID, angle, true, warned, index, BulletData) is not { } bullet) return;
        bullet.SetTargetPosition(aim, offset, index);
        bullet.target = entity.AttackTarget;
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
            aim.directions.Add(offset == 0 ? direction : Vector3.Transform(direction, Quaternion.CreateFromAxisAngle(Vector3.UnitY, offset * MathF.PI / 180)));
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
            aim.targetPosition.Add(attack.TargetBodyPosition + (weaponTableData.BulletDistribution.id == Scattered ? InCircle(weaponTableData.BulletDistribution.value) : Vector3.Zero));
    }

    // To the right and to the left in turn.
    private float OffsetOf(int index)
    {
        var (id, value) = (weaponTableData.BulletDistribution.id, weaponTableData.BulletDistribution.value);
        var step = id == FixedStep ? value : id == SharedSpread ? (float)value / weaponTableData.BulletNumber : 0;
        return index == 0 ? 0 : step * ((index - 1) / 2 + 1) * (index % 2 == 1 ? 1 : -1);
    }

    private static Vector3 InCircle(float radius)
    {
        var (angle, distance) = (GameLogic.Random(0f, MathF.Tau), MathF.Sqrt(GameLogic.Random(0f, 1f)) * radius);
        return new(MathF.Cos(angle) * distance, 0, MathF.Sin(angle) * distance);
    }
}
