/*
 * Turns touch into damage. Trigger and collision events only record which enemy unit is touched
 * and whether the touch lasts; OnTriggerUpdate, called each frame while the monster isn't due to
 * die, makes blows of it, more than a second apart. Strike lands the blow and also serves as the
 * attack of a monster without weapons.
 */
using Zelk.Physics;

namespace GameFramework;

/// <summary>What a monster does to whoever touches it.</summary>
public partial class EntityMonsterBase
{
    private const float ContactInterval = 1;

    private EntityBase? collideEntity;
    /// <summary>
    /// The lowest float lets the first touch strike at once. Leaving doesn't reset it, so stepping
    /// out and back in brings no earlier blow.
    /// </summary>
    private float triggertime = float.MinValue;
    private bool isinTrigger;

    /// <summary>One blow by touch.</summary>
    public void CollideWithEntity(EntityBase entity) => Strike(entity);

    protected override void OnTriggerEnterExtra(Collider other) => TriggerEnter(other.SceneObject);

    protected override void OnTriggerExitExtra(Collider other) => TriggerExit(other.SceneObject);

    protected override void CollisionEnterExtra(Collider other) => TriggerEnter(other.SceneObject);

    protected override void CollisionExitExtra(Collider other) => TriggerExit(other.SceneObject);

    private void TriggerEnter(SceneObject other)
    {
        if (!Layer.IsUnit(other) || other.GetComponent<EntityBase>() is not { } unit || GameLogic.IsSameTeam(unit, this)) return;
        (collideEntity, isinTrigger) = (unit, true);
    }

    private void TriggerExit(SceneObject other)
    {
        // Only the remembered unit can end the touch; others that leave don't matter.
        if (collideEntity.IsAlive() && collideEntity.SceneObject == other) isinTrigger = false;
    }

    private void OnTriggerUpdate()
    {
        if (!isinTrigger) return;
        // Ends the touch rather than pausing it: a new enter event is needed before the next blow.
        if (!isVisible || !collideEntity.IsAlive() || collideEntity.ShouldDie())
        {
            isinTrigger = false;
            return;
        }
        if (Updater.AliveTime - triggertime <= ContactInterval) return;
        triggertime = Updater.AliveTime;
        CollideWithEntity(collideEntity);
    }

    private void Strike(EntityBase target)
    {
        foreach (var id in debuffList)
            target.AddBuff(id, this, 1);
        // Checked after the debuffs, which go on in any case. The value is negative because a hit
        // is a change of health.
        if (!ShouldDie() && target.IsAlive() && !target.ShouldDie() && GetColliderEnable()) GameLogic.SendHit_Body(target, this, -entityData.GetAttackValue());
    }
}
