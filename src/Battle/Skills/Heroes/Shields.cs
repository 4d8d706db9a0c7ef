/*
 * Two kinds of shield, one that counts blows and one that adds a pool of points. The count base
 * lends the unit a set of charges and lets the unit's count event switch the bubble; the value
 * base adds points as an attribute and corrects them when maximum health changes. Subclasses only
 * choose the moment of refilling: a new room, a boss room or the meeting with an angel. They call
 * the base first on install, because the refill of a count needs the charges made there.
 */
namespace GameFramework;

/// <summary>Stops whole blows, and shows a bubble while it can.</summary>
/// <param name="isNewInRooms">Whether each room brings back what was spent.</param>
public class SkillAloneShieldCountBase(bool isNewInRooms = false) : SkillAloneBase
{
    private ShieldCharges charges = null!;
    private SceneObject? mShieldObj;

    protected override void OnInstall()
    {
        charges = new(SkillArgs.Int(0), isNewInRooms);
        // Subscribed before the charges are added, so that a change raised by adding them already
        // reaches the bubble.
        entity.Event_OnShieldCountChanged += OnShieldCount;
        entity.entityData.AddCharges(charges);
    }

    protected override void OnUninstall()
    {
        entity.entityData.RemoveCharges(charges);
        entity.Event_OnShieldCountChanged -= OnShieldCount;
        // By now the event is no longer heard, so the bubble is taken down by hand and no later
        // change can bring it back.
        OnShieldCount(0);
    }

    protected void ResetShieldCount() => entity.entityData.RefillCharges(charges);

    private void OnShieldCount(long value)
    {
        // Only the step between none and some matters: going from 3 to 2 leaves the bubble alone.
        // If no instance could be had, the next change above 0 tries again.
        if (value > 0 && mShieldObj == null)
        {
            mShieldObj = GameLogic.GetInstance("SkillAlone1038");
            if (mShieldObj != null) GameTools.SetParentNormal(mShieldObj.Transform, entity.mountNode.bodyCenter);
        }
        else if (value == 0 && mShieldObj != null)
        {
            GameLogic.RecycleInstance(mShieldObj);
            mShieldObj = null;
        }
    }
}

/// <summary>Is whole again in every room.</summary>
public sealed class SkillAlone1038() : SkillAloneShieldCountBase(isNewInRooms: true)
{
    protected override void OnInstall()
    {
        base.OnInstall();
        BattleManager.Event_OnEnterRoom += OnEnterRoom;
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        BattleManager.Event_OnEnterRoom -= OnEnterRoom;
    }

    private void OnEnterRoom(Room room) => ResetShieldCount();
}

/// <summary>Is whole again for every boss.</summary>
public sealed class SkillAlone1051 : SkillAloneShieldCountBase
{
    protected override void OnInstall()
    {
        base.OnInstall();
        entity.Event_OnEnterBossRoom += ResetShieldCount;
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        entity.Event_OnEnterBossRoom -= ResetShieldCount;
    }
}

/// <summary>Takes damage before health does.</summary>
public abstract class SkillAloneShieldValueBase : SkillAloneBase
{
    private const string AddShieldValue = "AddShieldValue";

    /// <summary>
    /// What this skill has added to the unit so far; uninstall takes off exactly this much.
    /// </summary>
    private long shieldvalue;

    protected override void OnInstall()
    {
        Measure();
        entity.Event_OnMaxHPChanged += OnMaxHPChanged;
    }

    protected override void OnUninstall()
    {
        entity.Event_OnMaxHPChanged -= OnMaxHPChanged;
        entity.entityData.ApplyAttributes(AddShieldValue, -shieldvalue, true);
    }

    protected void ResetShieldHitValue() => entity.entityData.ResetShieldHitValue();

    private void OnMaxHPChanged(long before, long now) => Measure();

    // A number below 1 is a part of the whole health, and grows with it.
    private void Measure()
    {
        var known = shieldvalue;
        shieldvalue = SkillArgs.TryLong(0, out var amount) ? amount : (long)(SkillArgs.Float(0) * entity.entityData.MaxHP);
        // Applies only the difference. With 0.25 and a maximum of 1000 the shield is 250; at 1200
        // it is 300 and 50 are added, at 800 it falls to 200 and the difference is negative. An
        // argument that reads as a whole number gives a difference of 0 after the first time.
        entity.entityData.ApplyAttributes(AddShieldValue, shieldvalue - known, shieldvalue < known);
    }
}

/// <summary>Is whole again in every room.</summary>
public sealed class SkillAlone1039 : SkillAloneShieldValueBase
{
    protected override void OnInstall()
    {
        base.OnInstall();
        BattleManager.Event_OnEnterRoom += OnEnterRoom;
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        BattleManager.Event_OnEnterRoom -= OnEnterRoom;
    }

    private void OnEnterRoom(Room room) => ResetShieldHitValue();
}

/// <summary>Is whole again whenever an angel is met.</summary>
public sealed class SkillAlone1050 : SkillAloneShieldValueBase
{
    protected override void OnInstall()
    {
        base.OnInstall();
        entity.Event_OnMeetAngle += ResetShieldHitValue;
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        entity.Event_OnMeetAngle -= ResetShieldHitValue;
    }
}
