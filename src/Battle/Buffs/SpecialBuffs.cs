/*
 * Defines four buffs that override hooks of BuffAloneBase. One scales the value passed in. The
 * other three act whenever ExcuteBuff runs: they look for units around targetEntity, with the
 * first number of the table's Args as the range. The life drain also holds a line in the scene
 * from run to run and gives it back when nobody is near or the buff is removed.
 */
namespace GameFramework;

/// <summary>Its damage follows the strength of the blow that laid it.</summary>
public sealed class BuffAlone1006 : BuffAloneBase
{
    protected override float OnValue(float value) => damageCoeff * value;
}

/// <summary>Gives another buff to every enemy around, again and again.</summary>
public sealed class AuraBuff(int given) : BuffAloneBase
{
    /// <summary>
    /// Refilled on each run. The loop walks this copy, so AddBuff may change the manager's units
    /// meanwhile.
    /// </summary>
    private readonly List<EntityBase> near = [];

    protected override void ExcuteBuff(BuffData data)
    {
        if (targetEntity.IsOutOfSight) return;
        // Without arguments the range is 0.
        var range = buffTableData.Args is [var first, ..] ? first : 0;
        near.Clear();
        near.AddRange(EntityManager.GetRoundSelfEntities(targetEntity, range, false));
        foreach (var enemy in near)
            if (!enemy.entityData.IsInvincible) enemy.AddBuff(given, targetEntity, 1);
    }
}

/// <summary>Shoots at the nearest enemy.</summary>
public sealed class BuffAlone1015 : BuffAloneBase
{
    private const int Bullet = 3002;

    protected override void ExcuteBuff(BuffData data)
    {
        var range = buffTableData.Args is [var first, ..] ? first : 0;
        if (EntityManager.GetNearEntity(targetEntity, range, false) is not { } enemy) return;
        var angle = Utils.GetAngle(enemy.Position - targetEntity.Position);
        // The second call replaces the heading and sets the end point; a null bullet is simply no
        // shot.
        BulletManager.GetBullet(targetEntity, Bullet, angle, false, Vector3.Zero, 0, null)?.SetTargetPosition(enemy.Position, 0, 0);
    }
}

/// <summary>Draws life from the nearest enemy. That of a companion goes to its owner.</summary>
public sealed class BuffAlone1016 : BuffAloneBase
{
    private LifeLineCtrl? line;

    protected override void ExcuteBuff(BuffData data)
    {
        if (buffTableData.Args is not [var range, var recover, var attack, ..]) return;
        if (EntityManager.GetNearEntity(targetEntity, range, false) is not { } enemy)
        {
            RemoveLine();
            return;
        }
        // A line is fetched only while none is held. Its event empties the field, so the next run
        // fetches another.
        if (line == null && GameLogic.GetInstance("LifeLine")?.GetComponent<LifeLineCtrl>() is { } made)
        {
            line = made;
            made.mCacheEvent = () => line = null;
        }
        line?.UpdateEntity(targetEntity, enemy);
        var healed = (targetEntity as EntityBabyBase)?.parent ?? targetEntity;
        // Rounded up before the sign is turned: 16.5 becomes -17.
        enemy.entityData.ExcuteBuffs(targetEntity, BuffID, buffTableData.Element, -MathF.Ceiling(attack / 100 * targetEntity.entityData.attribute.Attack.ValueCount));
        // The healing is a share of the healed unit's own base HP, not of the damage done.
        healed.entityData.ExcuteBuffs(targetEntity, BuffID, buffTableData.Element, MathF.Ceiling(recover / 100 * healed.entityData.attribute.GetHPBase()));
    }

    protected override void OnRemove() => RemoveLine();

    private void RemoveLine()
    {
        // The field is emptied before Cache runs, so a call from within it finds nothing to give
        // back.
        var ended = line;
        line = null;
        ended?.Cache();
    }
}
