namespace GameFramework;


/// <summary>All attributes of a unit, changed by their keys.</summary>
public class EntityAttributeData(int id)
{
    /// <summary>The maximum before the change.</summary>
    public event Action<long>? Event_OnHPMaxUpdate;

    /// <summary>What was added.</summary>
    public event Action<long>? Event_OnShieldValueUpdate;

    public event Action? Event_OnMoveSpeedUpdate;

    public int UnitID { get; } = id;

    public ValueBase Bullet_Forward { get; } = new();

    public ValueBase Bullet_Backward { get; } = new();

    public ValueBase Bullet_Side { get; } = new();

    public ValueBase Bullet_ForSide { get; } = new();

    public ValueBase Bullet_Continue { get; } = new();

    public ValueBase HPMax { get; } = new();

    public ValueBase HPAdd { get; } = new();

    public ValueBase Attack { get; } = new();

    public ValueBase Defence { get; } = new();

    public ValueBase MoveSpeed { get; } = new();

    public ValueBase DamageResistance { get; } = new();

    public ValueBase HitVampire { get; } = new();

    public ValueBase KillVampire { get; } = new();

    public ValueBase TrapDefCount { get; } = new();

    public ValueBase BulletReduce { get; } = new();

    public ValueBase HitToFly { get; } = new();

    public ValueBase HitToGround { get; } = new();

    public ValueBase HitToNear { get; } = new();

    public ValueBase HitToFar { get; } = new();

    public ValueBase HitToBoss { get; } = new();

    public ValueBase BodyHittedReduce { get; } = new();

    public ValueBase ReboundHit { get; } = new();

    public ValueBase ExtraSkill { get; } = new();

    public ValueBase RebornCount { get; } = new();

    public ValueBase RebornHP { get; } = new();

    public ValueBase BodyHit { get; } = new();

    public ValueBase RotateSpeed { get; } = new();

    public ValueBase ArrowTrack { get; } = new();

    public ValueBase KillBossShield { get; } = new();

    public ValueBase DistanceAttackValueDis { get; } = new();

    public ValueBase Shield { get; } = new();

    public ValueBase Att_Ice_Add { get; } = new();

    public ValueBase Att_Ice_Resist { get; } = new();

    public ValueBase Att_Fire_Add { get; } = new();

    public ValueBase Att_Fire_Resist { get; } = new();

    public ValueBase Att_Thunder_Add { get; } = new();

    public ValueBase Att_Thunder_Resist { get; } = new();

    public ValueBase Att_Poison_Add { get; } = new();

    public ValueBase Att_Poison_Resist { get; } = new();

    public ValueBase Att_Wind_Add { get; } = new();

    public ValueBase Att_Wind_Resist { get; } = new();

    public ValueFloatBase HPAddPercent { get; } = new();

    public ValueFloatBase AttackValuePercent { get; } = new();

    public ValueFloatBase DamageResistancePercent { get; } = new();

    public ValueFloatBase HitRate { get; } = new();

    public ValueFloatBase CritRate { get; } = new();

    public ValueFloatBase CritDefRate { get; } = new();

    public ValueFloatBase BlockRate { get; } = new();

    public ValueFloatBase CritValue { get; } = new();

    public ValueFloatBase AttackSpeed { get; } = new();

    public ValueFloatBase HitVampirePercent { get; } = new();

    public ValueFloatBase HitVampireAddPercent { get; } = new();

    public ValueFloatBase KillVampirePercent { get; } = new();

    public ValueFloatBase KillVampireAddPercent { get; } = new();

    public ValueFloatBase TrapDef { get; } = new();

    public ValueFloatBase BulletReducePercent { get; } = new();

    public ValueFloatBase HitFromFly { get; } = new();

    public ValueFloatBase HitToFlyPercent { get; } = new();

    public ValueFloatBase HitToGroundPercent { get; } = new();

    public ValueFloatBase HitToNearPercent { get; } = new();

    public ValueFloatBase HitToFarPercent { get; } = new();

    public ValueFloatBase HitFromBoss { get; } = new();

    public ValueFloatBase HitToBossPercent { get; } = new();

    public ValueFloatBase BodyHittedReducePercent { get; } = new();

    public ValueFloatBase HeadShot { get; } = new();

    public ValueFloatBase ReboundTargetPercent { get; } = new();

    public ValueFloatBase ExpGet { get; } = new();

    public ValueFloatBase RebornHPPercent { get; } = new();

    public ValueFloatBase HitBack { get; } = new();

    public ValueFloatBase BodyScale { get; } = new();

    public ValueFloatBase CritAddHP { get; } = new();

    public ValueFloatBase CritSuperRate { get; } = new();

    public ValueFloatBase CritSuperValue { get; } = new();

    public ValueFloatBase AngelR2Rate { get; } = new();

    public ValueFloatBase HP2AttackSpeed { get; } = new();

    public ValueFloatBase HP2HPAddPercent { get; } = new();

    public ValueFloatBase HP2Miss { get; } = new();

    public ValueFloatBase BabyCountAttack { get; } = new();

    public ValueFloatBase BabyCountAttackSpeed { get; } = new();

    public ValueFloatBase StaticReducePercent { get; } = new();

    public ValueFloatBase KillBossShieldPercent { get; } = new();

    public ValueFloatBase KillMonsterLessHP { get; } = new();

    public ValueFloatBase KillMonsterLessHPRatio { get; } = new();

    public ValueFloatBase DistanceAttackValuePercent { get; } = new();

    public ValueFloatBase WeaponRoundBackAttackPercent { get; } = new();

    public ValueFloatBase EquipDrop { get; } = new();

    public ValueFloatBase Att_Ice_AddPercent { get; } = new();

    public ValueFloatBase Att_Ice_ResistPercent { get; } = new();

    public ValueFloatBase Att_Fire_AddPercent { get; } = new();

    public ValueFloatBase Att_Fire_ResistPercent { get; } = new();

    public ValueFloatBase Att_Thunder_AddPercent { get; } = new();

    public ValueFloatBase Att_Thunder_ResistPercent { get; } = new();

    public ValueFloatBase Att_Poison_AddPercent { get; } = new();

    public ValueFloatBase Att_Poison_ResistPercent { get; } = new();

    public ValueFloatBase Att_Wind_AddPercent { get; } = new();

    public ValueFloatBase Att_Wind_ResistPercent { get; } = new();

    public ValueReduce MissRate { get; } = new();

    public ValueMult AttackModify { get; } = new();

    public ValueRange ArrowEject { get; } = new();

    public ValueRange ReboundWall { get; } = new();

    public long HitVampireResult { get; private set; }

    public long KillVampireResult { get; private set; }

    public bool ApplyAttribute(string type, long value)
    {
        Event_OnHPMaxUpdate.Raise(0);
        Event_OnShieldValueUpdate.Raise(0);
        Event_OnMoveSpeedUpdate.Raise();
        return false;
    }

    public long GetHPBase() => HPMax.ValueCount;

    public bool GetCanReborn() => false;

    public void CopyTo(EntityAttributeData attribute) { }
}
