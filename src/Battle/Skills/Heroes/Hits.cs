namespace GameFramework;

/// <summary>Acts whenever its unit has dodged.</summary>
/// <param name="isFiring">Whether it throws darts; else it gives its unit a buff.</param>
public sealed class SkillAloneDodge(bool isFiring) : SkillAloneHeroBase
{
    private const int Dart = 3010;

    private int buffid;

    protected override void OnInstall()
    {
        if (!isFiring) buffid = SkillArgs.Int(0);
        entity.Event_OnHitMissed += OnMiss;
    }

    protected override void OnUninstall() => entity.Event_OnHitMissed -= OnMiss;

    private void OnMiss()
    {
        if (!isFiring) entity.AddBuff(buffid, entity, 1);
        for (var angle = 0; isFiring && angle < 360; angle += 90)
            Fire(Dart, angle);
    }
}

/// <summary>Acts whenever its unit was hurt.</summary>
public abstract class SkillAloneHittedBase : SkillAloneHeroBase
{
    protected override void OnInstall() => entity.Event_OnHitted += OnHitted;

    protected override void OnUninstall() => entity.Event_OnHitted -= OnHitted;

    protected abstract void OnHitted(EntityBase? source, long change);
}

/// <summary>Thorns fly in all directions. A volley waits for the one before it.</summary>
public sealed class SkillAlone1052 : SkillAloneHittedBase
{
    private const int Thorn = 3009;
    private const int Thorns = 8;
    private const int LatestMilliseconds = 500;

    private readonly ActionManager action = new();
    // Those thrown are thrown again.
    private readonly List<ActionParallel> volleys = [];
    private float share;

    protected override void OnInstall()
    {
        share = ReadShare();
        action.Init(false);
        base.OnInstall();
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        action.DeInit();
    }

    protected override void OnHitted(EntityBase? source, long change)
    {
        var volley = volleys.Find(static thrown => thrown.IsEnd);
        if (volley == null) volleys.Add(volley = MakeVolley());
        volley.Reset();
        action.AddAction(volley);
    }

    private ActionParallel MakeVolley()
    {
        var volley = new ActionParallel();
        for (var i = 0; i < Thorns; i++)
        {
            var angle = i * 360 / Thorns;
            var one = new ActionSequence();
            one.AddAction(new ActionWaitRandom(0, LatestMilliseconds));
            one.AddAction(new ActionDelegate(() => Fire(Thorn, GameLogic.Random(-30f, 30f) + angle)?.BulletAttributeData.AddAttackDecay(share)));
            volley.Add(one);
        }
        return volley;
    }
}

/// <summary>After a hit nothing can hurt it for longer, and one sees for how long.</summary>
public sealed class SkillAlone1053 : SkillAloneHittedBase
{
    private float time;

    protected override void OnInstall()
    {
        time = SkillArgs.Float(0);
        entity.entityData.Modify_HittedInterval(time);
        base.OnInstall();
    }

    protected override void OnUninstall()
    {
        base.OnUninstall();
        entity.entityData.Modify_HittedInterval(-time);
    }

    protected override void OnHitted(EntityBase? source, long change)
    {
        if (GameLogic.GetInstance(ClassName) is not { } mark) return;
        GameTools.SetParentNormal(mark.Transform, entity.mountNode.bodyCenter);
        mark.GetComponent<AutoDespawn>()?.SetDespawnTime(entity.entityData.HittedInterval);
    }
}

/// <summary>Whoever hits it gets a debuff.</summary>
/// <param name="debuff">Which one; 0 for that of the skill.</param>
public sealed class SkillAloneRetort(int debuff) : SkillAloneHittedBase
{
    private int buffID;

    protected override void OnInstall()
    {
        buffID = debuff;
        if (debuff != 0 || SkillArgs.TryInt(0, out buffID)) base.OnInstall();
    }

    protected override void OnHitted(EntityBase? source, long change)
    {
        if (source.IsAlive() && !source.ShouldDie()) source.AddBuff(buffID, entity, 1);
    }
}
