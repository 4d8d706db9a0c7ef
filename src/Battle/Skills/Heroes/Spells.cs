/*
 * Effects that lay buffs in a rhythm of their own, without waiting for an event of the fight. They
 * differ in what drives them: a repeating timer, the frame update, the shared clock or a tween.
 * Whatever is started on install keeps calling back into the skill, so uninstall has to stop it by
 * the same handle or name.
 */
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Lays a debuff on the nearest enemy again and again.</summary>
public sealed class SkillAlone1065 : SkillAloneBase
{
    private float range;
    private int debuffid;
    private TimeRepeat? mTime;

    protected override void OnInstall()
    {
        // If one of the three numbers cannot be read, no timer is made, and mTime stays null for
        // the uninstall.
        if (SkillArgs.TryFloat(0, out var delaytime) && SkillArgs.TryFloat(1, out range) && SkillArgs.TryInt(2, out debuffid))
            mTime = new TimeRepeat(ClassName, delaytime, OnUpdate);
    }

    protected override void OnUninstall()
    {
        mTime?.UnRegister();
        mTime = null;
    }

    private void OnUpdate()
    {
        // With nobody in range this turn is skipped, sound and attack signal included; the timer
        // simply goes on.
        if (EntityManager.GetNearEntity(entity, range, false) is not { } enemy) return;
        SoundSystem.PlayPerformSkillSound(ClassID);
        if (GameLogic.GetInstance("SkillAlone1065_Effect") is { } effect) effect.Transform.Position = enemy.Position;
        enemy.AddBuff(debuffid, entity, 1);
        if (entity is EntityBabyBase) entity.RaiseAttack();
    }
}

/// <summary>Lays a debuff on all enemies around, for as long as they stay.</summary>
public sealed class SkillAlone1067 : SkillAloneBase
{
    private readonly List<EntityBase> around = [];
    private float range;
    private int debuffid;

    protected override void OnInstall()
    {
        if (SkillArgs.TryFloat(0, out range) && SkillArgs.TryInt(1, out debuffid)) Updater.AddUpdate(ClassName, OnUpdate);
    }

    protected override void OnUninstall() => Updater.RemoveUpdate(ClassName, OnUpdate);

    private void OnUpdate(float delta)
    {
        around.Clear();
        // Copied into a list of its own, so the loop does not depend on the manager's result while
        // buffs are added. Asking anew in every update is what drops those who have left the
        // range.
        around.AddRange(EntityManager.GetRoundSelfEntities(entity, range, false));
        foreach (var enemy in around)
            enemy.AddBuff(debuffid, entity, 1);
    }
}

/// <summary>Lays a debuff on every monster of the room, each second.</summary>
public sealed class SkillAlone1079 : SkillAloneBase
{
    private int debuffid;
    private long clockindex;

    protected override void OnInstall()
    {
        debuffid = SkillArgs.Int(0);
        clockindex = TimeClock.Register(ClassName, 1, OnAttack);
    }

    protected override void OnUninstall() => TimeClock.Unregister(clockindex);

    private void OnAttack()
    {
        // Loops over a copy, since a monster that leaves the list during the loop would otherwise
        // break it.
        foreach (var enemy in EntityManager.MonsterList.ToArray())
            enemy.AddBuff(debuffid, entity, 1);
    }
}

/// <summary>Gives its unit a buff again and again.</summary>
public sealed class SkillAlone1082 : SkillAloneBase
{
    private Tween? seq;

    protected override void OnInstall()
    {
        var (time, buffID) = (SkillArgs.Float(0), SkillArgs.Int(1));
        // The wait comes first in the sequence, so the first buff arrives after the given time and
        // not at once. The buff names no source, hence the null.
        seq = Tweening.Sequence().Wait(time).Append(() => { entity.AddBuff(buffID, null, 1); }).Repeat(-1).For(entity);
    }

    protected override void OnUninstall() => seq?.Kill();
}
