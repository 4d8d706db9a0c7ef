/*
 * Gives names to the slots of the arrays flats and rates, at the fixed indexes 0 to 40 and 0 to
 * 54. ApplyAttribute reaches the same slots by the index of an AttributeTable row, so a row moved
 * or inserted there needs the indexes here moved with it, or a key would change another attribute
 * than the name says. The members return refs to the array elements: a call on them changes the
 * stored struct, while a plain local holds a copy. Changes made this way raise no event and
 * recompute no vampire result, as ApplyAttribute does for some keys.
 */
namespace GameFramework;

/// <summary>The members by name; their places are those of the <see cref="AttributeTable"/>.</summary>
public partial class EntityAttributeData
{
    /// <summary>
    /// Reset starts it at 1, so a key that adds 1 makes it 2.
    /// </summary>
    public ref ValueBase Bullet_Forward => ref flats[0];

    public ref ValueBase Bullet_Backward => ref flats[1];

    public ref ValueBase Bullet_Side => ref flats[2];

    public ref ValueBase Bullet_ForSide => ref flats[3];

    /// <summary>
    /// Starts at 1 after Reset, as Bullet_Forward does.
    /// </summary>
    public ref ValueBase Bullet_Continue => ref flats[4];

    /// <summary>
    /// Both vampire results depend on it. After a direct change through this ref,
    /// UpdateHitVampireResult and UpdateKillVampireResult have to be called by hand.
    /// </summary>
    public ref ValueBase HPMax => ref flats[5];

    /// <summary>
    /// CopyTo folds HPAddPercent into it: 10 with a rate of 0.5 arrives as 15.
    /// </summary>
    public ref ValueBase HPAdd => ref flats[6];

    public ref ValueBase Attack => ref flats[7];

    public ref ValueBase Defence => ref flats[8];

    /// <summary>
    /// Holds the whole part of the row's speed; the fraction lies in speedRest, and Pace joins the
    /// two.
    /// </summary>
    public ref ValueBase MoveSpeed => ref flats[9];

    public ref ValueBase DamageResistance => ref flats[10];

    /// <summary>
    /// The flat part of HitVampireResult. In a set filled by CopyTo it holds the giver's finished
    /// result.
    /// </summary>
    public ref ValueBase HitVampire => ref flats[11];

    /// <summary>
    /// Works for KillVampireResult as HitVampire does for hits.
    /// </summary>
    public ref ValueBase KillVampire => ref flats[12];

    public ref ValueBase TrapDefCount => ref flats[13];

    public ref ValueBase BulletReduce => ref flats[14];

    public ref ValueBase HitToFly => ref flats[15];

    public ref ValueBase HitToGround => ref flats[16];

    public ref ValueBase HitToNear => ref flats[17];

    public ref ValueBase HitToFar => ref flats[18];

    public ref ValueBase HitToBoss => ref flats[19];

    public ref ValueBase BodyHittedReduce => ref flats[20];

    public ref ValueBase ReboundHit => ref flats[21];

    public ref ValueBase ExtraSkill => ref flats[22];

    /// <summary>
    /// GetCanReborn takes 1 away for each revival it grants.
    /// </summary>
    public ref ValueBase RebornCount => ref flats[23];

    public ref ValueBase RebornHP => ref flats[24];

    public ref ValueBase BodyHit => ref flats[25];

    public ref ValueBase RotateSpeed => ref flats[26];

    public ref ValueBase ArrowTrack => ref flats[27];

    public ref ValueBase KillBossShield => ref flats[28];

    public ref ValueBase DistanceAttackValueDis => ref flats[29];

    public ref ValueBase Shield => ref flats[30];

    public ref ValueBase Att_Ice_Add => ref flats[31];

    public ref ValueBase Att_Ice_Resist => ref flats[32];

    public ref ValueBase Att_Fire_Add => ref flats[33];

    public ref ValueBase Att_Fire_Resist => ref flats[34];

    public ref ValueBase Att_Thunder_Add => ref flats[35];

    public ref ValueBase Att_Thunder_Resist => ref flats[36];

    public ref ValueBase Att_Poison_Add => ref flats[37];

    public ref ValueBase Att_Poison_Resist => ref flats[38];

    public ref ValueBase Att_Wind_Add => ref flats[39];

    public ref ValueBase Att_Wind_Resist => ref flats[40];

    public ref ValueFloatBase HPAddPercent => ref rates[0];

    public ref ValueFloatBase AttackValuePercent => ref rates[1];

    public ref ValueFloatBase DamageResistancePercent => ref rates[2];

    /// <summary>
    /// Starts at 10000 ten-thousandths, which makes a Value of 1.
    /// </summary>
    public ref ValueFloatBase HitRate => ref rates[3];

    public ref ValueFloatBase CritRate => ref rates[4];

    public ref ValueFloatBase CritDefRate => ref rates[5];

    public ref ValueFloatBase BlockRate => ref rates[6];

    /// <summary>
    /// Starts at 20000 ten-thousandths, which makes a Value of 2.
    /// </summary>
    public ref ValueFloatBase CritValue => ref rates[7];

    public ref ValueFloatBase AttackSpeed => ref rates[8];

    /// <summary>
    /// A share of HPMax: 0.25 of 100 adds 25 to HitVampire before HitVampireAddPercent multiplies
    /// the sum.
    /// </summary>
    public ref ValueFloatBase HitVampirePercent => ref rates[9];

    /// <summary>
    /// Comes on top of 1, so 0.5 makes the result half as large again.
    /// </summary>
    public ref ValueFloatBase HitVampireAddPercent => ref rates[10];

    public ref ValueFloatBase KillVampirePercent => ref rates[11];

    public ref ValueFloatBase KillVampireAddPercent => ref rates[12];

    public ref ValueFloatBase TrapDef => ref rates[13];

    public ref ValueFloatBase BulletReducePercent => ref rates[14];

    public ref ValueFloatBase HitFromFly => ref rates[15];

    public ref ValueFloatBase HitToFlyPercent => ref rates[16];

    public ref ValueFloatBase HitToGroundPercent => ref rates[17];

    public ref ValueFloatBase HitToNearPercent => ref rates[18];

    public ref ValueFloatBase HitToFarPercent => ref rates[19];

    public ref ValueFloatBase HitFromBoss => ref rates[20];

    public ref ValueFloatBase HitToBossPercent => ref rates[21];

    public ref ValueFloatBase BodyHittedReducePercent => ref rates[22];

    public ref ValueFloatBase HeadShot => ref rates[23];

    public ref ValueFloatBase ReboundTargetPercent => ref rates[24];

    public ref ValueFloatBase ExpGet => ref rates[25];

    public ref ValueFloatBase RebornHPPercent => ref rates[26];

    /// <summary>
    /// Reset leaves it at 0; HeroAttributeData starts it at 1, and a bullet that inherits takes its
    /// Value as hitBackRatio.
    /// </summary>
    public ref ValueFloatBase HitBack => ref rates[27];

    public ref ValueFloatBase BodyScale => ref rates[28];

    public ref ValueFloatBase CritAddHP => ref rates[29];

    public ref ValueFloatBase CritSuperRate => ref rates[30];

    /// <summary>
    /// Starts at a Value of 1, unlike CritValue.
    /// </summary>
    public ref ValueFloatBase CritSuperValue => ref rates[31];

    public ref ValueFloatBase AngelR2Rate => ref rates[32];

    public ref ValueFloatBase HP2AttackSpeed => ref rates[33];

    public ref ValueFloatBase HP2HPAddPercent => ref rates[34];

    public ref ValueFloatBase HP2Miss => ref rates[35];

    public ref ValueFloatBase BabyCountAttack => ref rates[36];

    public ref ValueFloatBase BabyCountAttackSpeed => ref rates[37];

    public ref ValueFloatBase StaticReducePercent => ref rates[38];

    public ref ValueFloatBase KillBossShieldPercent => ref rates[39];

    public ref ValueFloatBase KillMonsterLessHP => ref rates[40];

    public ref ValueFloatBase KillMonsterLessHPRatio => ref rates[41];

    public ref ValueFloatBase DistanceAttackValuePercent => ref rates[42];

    public ref ValueFloatBase WeaponRoundBackAttackPercent => ref rates[43];

    public ref ValueFloatBase EquipDrop => ref rates[44];

    public ref ValueFloatBase Att_Ice_AddPercent => ref rates[45];

    public ref ValueFloatBase Att_Ice_ResistPercent => ref rates[46];

    public ref ValueFloatBase Att_Fire_AddPercent => ref rates[47];

    public ref ValueFloatBase Att_Fire_ResistPercent => ref rates[48];

    public ref ValueFloatBase Att_Thunder_AddPercent => ref rates[49];

    public ref ValueFloatBase Att_Thunder_ResistPercent => ref rates[50];

    public ref ValueFloatBase Att_Poison_AddPercent => ref rates[51];

    public ref ValueFloatBase Att_Poison_ResistPercent => ref rates[52];

    public ref ValueFloatBase Att_Wind_AddPercent => ref rates[53];

    public ref ValueFloatBase Att_Wind_ResistPercent => ref rates[54];
}
