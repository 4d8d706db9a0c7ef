/*
 * Spans a beam between the body centres of two units, redrawn in each late update. UpdateEntity
 * hands it the pair, and once either is gone or due to die it recycles itself. A null owner marks
 * it as idle, so that a second call of Cache doesn't recycle it twice.
 */
using Ray = Zelk.Graphics.Flats.Line;

namespace GameFramework;

/// <summary>A beam that draws life from one unit to another. It ends when one of them does.</summary>
public sealed class LifeLineCtrl : BindableBehaviour
{
    private SceneObject LifeBeamStart = null!;
    private SceneObject LifeBeamEnd = null!;
    private Ray LifeBeam = null!;
    private EntityBase? owner;
    private EntityBase? entity;

    /// <summary>The beam gave itself up.</summary>
    public Action? mCacheEvent { get; set; }

    public void UpdateEntity(EntityBase owner, EntityBase entity) => (this.owner, this.entity) = (owner, entity);

    public void Cache()
    {
        if (owner == null) return;
        (owner, entity) = (null, null);
        GameLogic.RecycleInstance(SceneObject);
    }

    protected override void OnLateUpdate()
    {
        if (owner == null) return;
        if (!owner.IsAlive() || owner.ShouldDie() || !entity.IsAlive() || entity.ShouldDie())
        {
            // Called while owner is still set; a handler that calls Cache itself makes the call
            // below do nothing.
            mCacheEvent?.Invoke();
            Cache();
            return;
        }
        var (from, to) = (owner.mountNode.bodyCenter.Position, entity.mountNode.bodyCenter.Position);
        Transform.LookAt(to);
        (LifeBeamStart.Transform.Position, LifeBeamEnd.Transform.Position) = (from, to);
        Beam.Draw(LifeBeam, from, to);
    }
}
