/*
 * Looks up each layer's index by name once, when the class is first used, and combines some of the
 * indices into bit masks. The unit mask answers whether an object is a unit and also forms part of
 * the bullet mask, so a new unit layer has to be added there to count in both.
 */
namespace GameFramework;

/// <summary>The layers that units, bullets and the map live on.</summary>
public static class Layer
{
    public static readonly int Default = Layers.Index("Default");
    public static readonly int Hide = Layers.Index("Hide");
    public static readonly int Water = Layers.Index("Water");
    public static readonly int SkillItem = Layers.Index("SkillItem");
    public static readonly int MapObject = Layers.Index("MapObject");
    public static readonly int Wall = Layers.Index("Wall");
    public static readonly int BulletResist = Layers.Index("BulletResist");
    public static readonly int Unit = Layers.Index("Unit");
    public static readonly int UnitIngoreWater = Layers.Index("UnitIngoreWater");
    public static readonly int UnitIngoreMapObject = Layers.Index("UnitIngoreMapObject");
    public static readonly int UnitIngoreUnit = Layers.Index("UnitIngoreUnit");
    public static readonly int UnitIngoreWaterMapObject = Layers.Index("UnitIngoreWaterMapObject");
    public static readonly int UnitIngoreAll = Layers.Index("UnitIngoreAll");
    public static readonly int UnitIngoreWaterUnit = Layers.Index("UnitIngoreWaterUnit");
    public static readonly int UnitIngoreMapObjectUnit = Layers.Index("UnitIngoreMapObjectUnit");
    /// <summary>
    /// Like MowSkill, in neither mask below: IsUnit doesn't count its objects as units.
    /// </summary>
    public static readonly int MowEnemy = Layers.Index("MowEnemy");
    public static readonly int MowSkill = Layers.Index("MowSkill");

    /// <summary>
    /// Static fields are set from top to bottom, so this stays below the indices and above
    /// BulletHitLayerMask; higher up, every index would still be 0 and the mask just 1. An index of
    /// 9 would give the bit 512.
    /// </summary>
    private static readonly int unitLayerMask =
        1 << Unit | 1 << UnitIngoreWater | 1 << UnitIngoreMapObject | 1 << UnitIngoreUnit | 1 << UnitIngoreWaterMapObject | 1 << UnitIngoreAll
        | 1 << UnitIngoreWaterUnit | 1 << UnitIngoreMapObjectUnit;

    /// <summary>What a bullet can strike.</summary>
    public static readonly int BulletHitLayerMask = unitLayerMask | 1 << MapObject | 1 << Wall | 1 << BulletResist;

    public static int GetUnitLayerMask() => unitLayerMask;

    /// <summary>
    /// The shift binds tighter than the &amp;, so the object's single layer bit is tested against
    /// the mask.
    /// </summary>
    public static bool IsUnit(SceneObject sceneObject) => (unitLayerMask & 1 << sceneObject.Layer) != 0;
}
