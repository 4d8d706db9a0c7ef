/*
 * Holds bonuses that depend on the state of the unit or the room. Each skill subscribes to health,
 * movement or room events on install, and most keep a flag telling whether the bonus is in force.
 * All changes go through one method that compares with this flag, so repeated events neither stack
 * a bonus nor take it away twice. Taking back means applying the same value with the opposite
 * sign.
 */
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Gives an attribute while its unit has little health left.</summary>
public sealed class SkillAlone1081 : SkillAloneBase
{
    private float hppercent;
    private AttributeData? attribute;
    private bool bAdded;

    protected override void OnInstall()
    {
        // Unsuitable arguments leave the skill unsubscribed. Look therefore runs only once the
        // attribute has been set.
        if (SkillArgs.Length != 2 || !SkillArgs.TryFloat(0, out var percent)) return;
        (hppercent, attribute) = (percent / 100, TableDataSystem.ParseAttributeData(SkillArgs[1]));
        entity.Event_OnHPChanged += OnHPChanged;
        // The event reports changes only, so a unit that is already low must be looked at once
        // here.
        Look(entity.entityData.GetHPPercent());
    }

    // What is in force stays.
    protected override void OnUninstall() => entity.Event_OnHPChanged -= OnHPChanged;

    private void OnHPChanged(long health, long most, float left, long change) => Look(left);

    private void Look(float left)
    {
        // The comparison with the limit is made first, then checked against the flag. With a limit
        // of 30 percent, stored as 0.3, a share of 0.25 switches the bonus on, while exactly 0.3
        // does not count as low.
        if (left < hppercent == bAdded) return;
        bAdded = !bAdded;
        entity.entityData.ApplyAttributes(attribute!.name, bAdded ? attribute.Value : -attribute.Value);
    }
}

/// <summary>Gives an attribute for the first seconds in a room.</summary>
public sealed class SkillAlone1084 : SkillAloneBase
{
    private float time;
    private AttributeData attribute = null!;
    private bool bAddAttribute;
    private Tween? seq;

    protected override void OnInstall()
    {
        (time, attribute) = (SkillArgs.Float(0), TableDataSystem.ParseAttributeData(SkillArgs[1]));
        BattleManager.Event_OnEnterRoom += OnEnterRoom;
    }

    protected override void OnUninstall()
    {
        BattleManager.Event_OnEnterRoom -= OnEnterRoom;
        seq?.Kill();
        // Killing the timer also drops its callback, so the attribute has to be taken back here.
        Switch(false);
    }

    private void OnEnterRoom(Room room)
    {
        // If the bonus of the last room is still on, this changes nothing and only the timer
        // starts again. Nothing is given at install; the first bonus comes with the next room.
        Switch(true);
        // The room before may have been left sooner.
        seq?.Kill();
        seq = Tweening.After(time, () => Switch(false)).For(entity);
    }

    private void Switch(bool on)
    {
        if (on == bAddAttribute) return;
        bAddAttribute = on;
        entity.entityData.ApplyAttributes(attribute.name, on ? attribute.Value : -attribute.Value);
    }
}

/// <summary>Its attributes hold in the first rooms of a stage only.</summary>
public sealed class SkillAlone3001 : SkillAloneBase
{
    private int level;

    protected override void OnInstall()
    {
        level = SkillArgs.Int(0);
        BattleManager.Event_OnEnterRoom += OnEnterRoom;
    }

    protected override void OnUninstall() => BattleManager.Event_OnEnterRoom -= OnEnterRoom;

    private void OnEnterRoom(Room room)
    {
        // With a level of 5 the skill still holds in room 5 and ends on entering room 6. It ends
        // for good, as this also drops the subscription.
        if (room.ChapterIndex > level) Uninstall();
    }
}

/// <summary>Attacks faster while its unit has little health left.</summary>
public sealed class SkillAlone3002 : SkillAloneBase
{
    private float percent;
    private long speed;
    private bool bUse;

    protected override void OnInstall()
    {
        (percent, speed) = (SkillArgs.Float(0), SkillArgs.Long(1));
        entity.Event_OnHPChanged += OnHPChanged;
        // The argument is compared as it stands, without a division by 100, and a share equal to
        // it already counts as low.
        Switch(entity.entityData.GetHPPercent() <= percent);
    }

    protected override void OnUninstall()
    {
        entity.Event_OnHPChanged -= OnHPChanged;
        Switch(false);
    }

    private void OnHPChanged(long health, long most, float left, long change) => Switch(left <= percent);

    private void Switch(bool on)
    {
        // Health may change many times on the same side of the limit; only a crossing gets past
        // this test.
        if (on == bUse) return;
        bUse = on;
        entity.entityData.ApplyAttributes(AttributeName.AttackSpeedPercent, on ? speed : -speed, !on);
    }
}

/// <summary>Takes less damage while it stands.</summary>
public sealed class SkillAlone3003 : SkillAloneBase
{
    private long percent;
    private bool bUse;
    private SceneObject? skillEffect;

    protected override void OnInstall()
    {
        percent = SkillArgs.Long(0);
        entity.Event_OnMoveStart += RemoveDefence;
        entity.Event_OnRollStart += RemoveDefence;
        entity.Event_OnMoveEnd += AddDefence;
        entity.Event_OnRollEnd += AddDefence;
        BattleManager.Event_OnEnterRoom += OnEnterRoom;
        // A unit that already stands still would send no end of a move, so it gets its defence at
        // once.
        if (!entity.moveCtrl.IsMoving) AddDefence();
    }

    protected override void OnUninstall()
    {
        entity.Event_OnMoveStart -= RemoveDefence;
        entity.Event_OnRollStart -= RemoveDefence;
        entity.Event_OnMoveEnd -= AddDefence;
        entity.Event_OnRollEnd -= AddDefence;
        BattleManager.Event_OnEnterRoom -= OnEnterRoom;
        // Comes after the handlers are gone, so that none of them can give the defence back.
        RemoveDefence();
    }

    private void OnEnterRoom(Room room) => AddDefence();

    private void AddDefence()
    {
        if (bUse) return;
        bUse = true;
        entity.entityData.ApplyAttributes(AttributeName.DamageResistPercent, percent);
        // The effect does not recycle itself, so it lasts until RemoveDefence returns it; each one
        // played needs that call.
        skillEffect = PlayEffect(entity.mountNode.bodyCenter.Position, autoRecycle: false);
        Hang(skillEffect, entity.mountNode.bodyCenter);
    }

    private void RemoveDefence()
    {
        if (!bUse) return;
        bUse = false;
        entity.entityData.ApplyAttributes(AttributeName.DamageResistPercent, -percent, true);
        Return(ref skillEffect);
    }
}
