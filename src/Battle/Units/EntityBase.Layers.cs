/*
 * Controls a unit's visibility and collisions through layers: the model's layer decides what is
 * seen, the unit object's own layer what it meets. The ignore flags are combined by RefreshLayer
 * into one layer. SetColliderEnable writes that same layer without looking at the flags, so
 * whoever shows a unit again must call RefreshLayer afterwards to bring them back.
 */
namespace GameFramework;

/// <summary>What is seen of a unit, and what it collides with.</summary>
public abstract partial class EntityBase
{
    public bool isFlying { get; private set; }

    public bool ignoreWater { get; private set; }

    public bool ignoreMapObject { get; private set; }

    public bool ingoreUnit { get; private set; }

    public void SetVisible(bool visible)
    {
        isVisible = visible;
        SetHPVisible(visible);
        SetMeshVisible(visible);
        SetColliderEnable(visible);
    }

    /// <summary>A boss's health stands in the bar at the top, never above its head. Some skills cost the sight of it.</summary>
    public void SetHPVisible(bool visible) => hpSlider?.SceneObject.SetActive(visible && !IsBoss && !entityData.GetMissHP());

    public void SetMeshVisible(bool visible) => GameTools.ChangeChildLayer(mountNode.SceneObject, visible ? Layer.Unit : Layer.Hide);

    /// <summary>The collider itself stays; whoever looks for units looks at their layers.</summary>
    public virtual void SetColliderEnable(bool enable) => SceneObject.Layer = enable ? Layer.Unit : Layer.Default;

    /// <summary>
    /// Overwrites the water and obstacle flags in both directions: landing also ends an earlier
    /// SetIgnoreWater(true). The flag for other units stays as it is.
    /// </summary>
    public void SetFlying(bool flying)
    {
        isFlying = ignoreWater = ignoreMapObject = flying;
        RefreshLayer();
    }

    public void SetIgnoreMapObject(bool ignore)
    {
        ignoreMapObject = ignore;
        RefreshLayer();
    }

    public void SetIgnoreWater(bool ignore)
    {
        ignoreWater = ignore;
        RefreshLayer();
    }

    public void SetIgnoreUnit(bool ignore)
    {
        ingoreUnit = ignore;
        RefreshLayer();
    }

    /// <summary>
    /// Covers all eight combinations; water and units ignored, but not obstacles, gives
    /// UnitIngoreWaterUnit. It doesn't check isVisible, so it also replaces the layer that
    /// SetColliderEnable(false) has set.
    /// </summary>
    public void RefreshLayer() => SceneObject.Layer = (ignoreWater, ignoreMapObject, ingoreUnit) switch
    {
        (false, false, false) => Layer.Unit,
        (false, false, true) => Layer.UnitIngoreUnit,
        (false, true, false) => Layer.UnitIngoreMapObject,
        (false, true, true) => Layer.UnitIngoreMapObjectUnit,
        (true, false, false) => Layer.UnitIngoreWater,
        (true, false, true) => Layer.UnitIngoreWaterUnit,
        (true, true, false) => Layer.UnitIngoreWaterMapObject,
        (true, true, true) => Layer.UnitIngoreAll,
    };

    public void SetBodyScale(float scale) => Transform.LocalScale = new(scale);

    public float GetHorizontalDistanceTo(EntityBase other) => GetHorizontalDistanceTo(other.Position);

    /// <summary>
    /// Height is left out: from (0, 5, 0) to (3, 0, 4) it is 5.
    /// </summary>
    public float GetHorizontalDistanceTo(Vector3 pos)
    {
        var own = Position;
        return MathF.Sqrt((own.X - pos.X) * (own.X - pos.X) + (own.Z - pos.Z) * (own.Z - pos.Z));
    }

    public bool GetColliderEnable() => true;

    public bool GetColliderTrigger() => true;
}
