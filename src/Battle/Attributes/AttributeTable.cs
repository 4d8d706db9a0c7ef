/*
 * Describes a unit's attributes as data: which member a key changes, how it changes it and what a
 * bullet takes over from its shooter. Flat amounts and rates have separate tables, because a flat
 * amount has a key for itself and one for its bonus, while a rate has one key and two rules. Code
 * that applies a key or copies a set to a bullet can follow the rows instead of naming each
 * attribute. A new attribute therefore needs a row here as well as its member.
 */
namespace GameFramework;

/// <summary>How a key changes a rate.</summary>
internal enum RateChange
{
    /// <summary>
    /// The usual rule in the table, also for rates that bullets take over as a count.
    /// </summary>
    Percent,
    /// <summary>
    /// Used by the four vampire rates, which bullets do not take over.
    /// </summary>
    Count,

    /// <summary>Only the highest value ever given counts.</summary>
    Raise,
}

/// <summary>What a bullet takes over of its shooter's rate: nothing, a percentage that later ones add to, or a count that they multiply.</summary>
internal enum RateCopy
{
    /// <summary>
    /// For rates that stay with the shooter, such as HPAdd%, RebornHP% and the vampire rates.
    /// </summary>
    None,
    /// <summary>
    /// Later percentages are added: 20 % taken over and 10 % gained later make 30 %.
    /// </summary>
    Percent,
    /// <summary>
    /// Later values multiply what was taken over: a factor of 0.8 followed by 0.9 gives 0.72, not
    /// 0.7. The table uses it for rates that lessen damage taken, such as DamageResist% and
    /// BulletReduce%.
    /// </summary>
    Count,
}

/// <param name="Member">Its name in <see cref="EntityAttributeData"/>.</param>
/// <param name="CountKey">The key that adds to it.</param>
/// <param name="PercentKey">The key that adds to its bonus.</param>
/// <param name="IsInherited">Whether bullets take it over.</param>
internal readonly record struct FlatAttribute(string Member, string CountKey, string PercentKey, bool IsInherited = true);

/// <summary>
/// Change and Copy are independent of each other: DamageResist% changes its rate as a percentage
/// but reaches a bullet as a count, and KillMonsterLessHP% keeps the highest value on the unit but
/// is copied as a percentage. Check both when adding a rate. Member and Key are different names
/// too: the key HitRate% belongs to the member HitRate.
/// </summary>
internal readonly record struct RateAttribute(string Member, string Key, RateChange Change, RateCopy Copy);

/// <summary>All attributes of a unit, in the order in which a set keeps them.</summary>
internal static class AttributeTable
{
    /// <summary>
    /// The position of a row is its place in a set, so a row put in the middle shifts all that
    /// follow. Member and key can differ: AddShieldValue changes Shield, and TrapHittedReduce
    /// changes TrapDefCount. The compiler does not check these strings, so a renamed member has to
    /// be renamed here too. Rows marked as not inherited, such as the bullet counts, HPAdd and
    /// RebornHP, stay with the shooter; the others pass to bullets by default.
    /// </summary>
    public static readonly FlatAttribute[] Flats =
    [
        new("Bullet_Forward", "BulletForward", "", IsInherited: false),
        new("Bullet_Backward", "BulletBackward", "", IsInherited: false),
        new("Bullet_Side", "BulletSide", "", IsInherited: false),
        new("Bullet_ForSide", "BulletForSide", "", IsInherited: false),
        new("Bullet_Continue", "BulletContinue", "", IsInherited: false),
        new("HPMax", "HPMax", "HPMax%"),
        new("HPAdd", "HPAdd", "", IsInherited: false),
        new("Attack", "Attack", "Attack%"),
        new("Defence", "Defence", "Defence%"),
        new("MoveSpeed", "MoveSpeed", "MoveSpeed%"),
        new("DamageResistance", "DamageResist", ""),
        new("HitVampire", "HitVampire", "", IsInherited: false),
        new("KillVampire", "KillVampire", "", IsInherited: false),
        new("TrapDefCount", "TrapHittedReduce", ""),
        new("BulletReduce", "BulletReduce", ""),
        new("HitToFly", "HitToFly", ""),
        new("HitToGround", "HitToGround", ""),
        new("HitToNear", "HitToNear", ""),
        new("HitToFar", "HitToFar", ""),
        new("HitToBoss", "HitToBoss", ""),
        new("BodyHittedReduce", "BodyHittedReduce", ""),
        new("ReboundHit", "ReboundHit", "ReboundHit%"),
        new("ExtraSkill", "ExtraSkill", ""),
        new("RebornCount", "RebornCount", ""),
        new("RebornHP", "RebornHP", "", IsInherited: false),
        new("BodyHit", "BodyHit", "BodyHit%"),
        new("RotateSpeed", "RotateSpeed", "RotateSpeed%"),
        new("ArrowTrack", "ArrowTrack", ""),
        new("KillBossShield", "KillBossShield", ""),
        new("DistanceAttackValueDis", "DistanceAttackValueDis", "", IsInherited: false),
        new("Shield", "AddShieldValue", ""),
        new("Att_Ice_Add", "Att_Ice_Add", ""),
        new("Att_Ice_Resist", "Att_Ice_Resist", ""),
        new("Att_Fire_Add", "Att_Fire_Add", ""),
        new("Att_Fire_Resist", "Att_Fire_Resist", ""),
        new("Att_Thunder_Add", "Att_Thunder_Add", ""),
        new("Att_Thunder_Resist", "Att_Thunder_Resist", ""),
        new("Att_Poison_Add", "Att_Poison_Add", ""),
        new("Att_Poison_Resist", "Att_Poison_Resist", ""),
        new("Att_Wind_Add", "", ""),
        new("Att_Wind_Resist", "", ""),
    ];

    /// <summary>
    /// A percent sign alone does not tell that a key belongs here: HPMax% is the bonus of a flat
    /// attribute and stands in the table above, while HitToFly% has its own rate, HitToFlyPercent,
    /// next to the flat HitToFly. Look a key up in both tables before adding it, so that it does
    /// not get two meanings. The order matters here as well. Only the two KillMonsterLessHP rates
    /// use Raise: after 5 and then 3, the value is still 5.
    /// </summary>
    public static readonly RateAttribute[] Rates =
    [
        new("HPAddPercent", "HPAdd%", RateChange.Percent, RateCopy.None),
        new("AttackValuePercent", "AttackValue%", RateChange.Percent, RateCopy.Percent),
        new("DamageResistancePercent", "DamageResist%", RateChange.Percent, RateCopy.Count),
        new("HitRate", "HitRate%", RateChange.Percent, RateCopy.Percent),
        new("CritRate", "CritRate%", RateChange.Percent, RateCopy.Percent),
        new("CritDefRate", "CritDefRate%", RateChange.Percent, RateCopy.Percent),
        new("BlockRate", "BlockRate%", RateChange.Percent, RateCopy.Percent),
        new("CritValue", "CritValue%", RateChange.Percent, RateCopy.Percent),
        new("AttackSpeed", "AttackSpeed%", RateChange.Percent, RateCopy.Percent),
        new("HitVampirePercent", "HitVampire%", RateChange.Count, RateCopy.None),
        new("HitVampireAddPercent", "HitVampireAdd%", RateChange.Count, RateCopy.None),
        new("KillVampirePercent", "KillVampire%", RateChange.Count, RateCopy.None),
        new("KillVampireAddPercent", "KillVampireAdd%", RateChange.Count, RateCopy.None),
        new("TrapDef", "TrapHittedReduce%", RateChange.Percent, RateCopy.Count),
        new("BulletReducePercent", "BulletReduce%", RateChange.Percent, RateCopy.Count),
        new("HitFromFly", "HitFromFly%", RateChange.Percent, RateCopy.Count),
        new("HitToFlyPercent", "HitToFly%", RateChange.Percent, RateCopy.Percent),
        new("HitToGroundPercent", "HitToGround%", RateChange.Percent, RateCopy.Percent),
        new("HitToNearPercent", "HitToNear%", RateChange.Percent, RateCopy.Percent),
        new("HitToFarPercent", "HitToFar%", RateChange.Percent, RateCopy.Percent),
        new("HitFromBoss", "HitFromBoss%", RateChange.Percent, RateCopy.Count),
        new("HitToBossPercent", "HitToBoss%", RateChange.Percent, RateCopy.Percent),
        new("BodyHittedReducePercent", "BodyHittedReduce%", RateChange.Percent, RateCopy.Count),
        new("HeadShot", "HeadShot%", RateChange.Percent, RateCopy.Percent),
        new("ReboundTargetPercent", "ReboundTarget%", RateChange.Percent, RateCopy.Percent),
        new("ExpGet", "ExpGet%", RateChange.Percent, RateCopy.Percent),
        new("RebornHPPercent", "RebornHP%", RateChange.Percent, RateCopy.None),
        new("HitBack", "HitBack%", RateChange.Percent, RateCopy.Percent),
        new("BodyScale", "BodyScale%", RateChange.Percent, RateCopy.Percent),
        new("CritAddHP", "CritAddHP%", RateChange.Percent, RateCopy.Percent),
        new("CritSuperRate", "CritSuperRate%", RateChange.Percent, RateCopy.Percent),
        new("CritSuperValue", "CritSuperValue%", RateChange.Percent, RateCopy.Percent),
        new("AngelR2Rate", "AngelRecover2Rate%", RateChange.Percent, RateCopy.Percent),
        new("HP2AttackSpeed", "HP2AttackSpeed%", RateChange.Percent, RateCopy.Percent),
        new("HP2HPAddPercent", "HP2HPAdd%", RateChange.Percent, RateCopy.Percent),
        new("HP2Miss", "HP2Miss%", RateChange.Percent, RateCopy.Percent),
        new("BabyCountAttack", "BabyCountAttack%", RateChange.Percent, RateCopy.Percent),
        new("BabyCountAttackSpeed", "BabyCountAttackSpeed%", RateChange.Percent, RateCopy.Percent),
        new("StaticReducePercent", "StaticReduce%", RateChange.Percent, RateCopy.Percent),
        new("KillBossShieldPercent", "KillBossShield%", RateChange.Percent, RateCopy.Percent),
        new("KillMonsterLessHP", "KillMonsterLessHP%", RateChange.Raise, RateCopy.Percent),
        new("KillMonsterLessHPRatio", "KillMonsterLessHPRatio%", RateChange.Raise, RateCopy.Percent),
        new("DistanceAttackValuePercent", "DistanceAttackValue%", RateChange.Percent, RateCopy.None),
        new("WeaponRoundBackAttackPercent", "WeaponRoundBackAttack%", RateChange.Percent, RateCopy.None),
        new("EquipDrop", "EquipDrop%", RateChange.Percent, RateCopy.Percent),
        new("Att_Ice_AddPercent", "Att_Ice_Add%", RateChange.Percent, RateCopy.Percent),
        new("Att_Ice_ResistPercent", "Att_Ice_Resist%", RateChange.Percent, RateCopy.Percent),
        new("Att_Fire_AddPercent", "Att_Fire_Add%", RateChange.Percent, RateCopy.Percent),
        new("Att_Fire_ResistPercent", "Att_Fire_Resist%", RateChange.Percent, RateCopy.Percent),
        new("Att_Thunder_AddPercent", "Att_Thunder_Add%", RateChange.Percent, RateCopy.Percent),
        new("Att_Thunder_ResistPercent", "Att_Thunder_Resist%", RateChange.Percent, RateCopy.Percent),
        new("Att_Poison_AddPercent", "Att_Poison_Add%", RateChange.Percent, RateCopy.Percent),
        new("Att_Poison_ResistPercent", "Att_Poison_Resist%", RateChange.Percent, RateCopy.Percent),
        new("Att_Wind_AddPercent", "", RateChange.Percent, RateCopy.Percent),
        new("Att_Wind_ResistPercent", "", RateChange.Percent, RateCopy.Percent),
    ];
}
