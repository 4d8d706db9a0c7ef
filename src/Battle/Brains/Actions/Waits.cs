namespace GameFramework;

/// <summary>Waits on the fight's clock, in seconds.</summary>
public class ActionWait(float waitTime) : ActionBase
{
    private protected float startTime;

    internal float waitTime { get; set; } = waitTime;

    internal override float DueEnd => startTime + waitTime;

    protected virtual float Now => Updater.AliveTime;

    protected override void OnInit() => startTime = ActionManager.Moment;

    protected override void OnUpdate()
    {
        if (Now - startTime >= waitTime) End();
    }
}

/// <summary>Waits also while the fight is paused.</summary>
public sealed class ActionWaitIgnoreTime(float waitTime) : ActionWait(waitTime)
{
    internal override float DueEnd => Updater.AliveTime;

    protected override float Now => Updater.unscaleAliveTime;

    protected override void OnInit() => startTime = Now;
}

/// <summary>Waits for a while between two lengths in milliseconds.</summary>
public sealed class ActionWaitRandom(int min, int max) : ActionWait(0)
{
    protected override void OnInit()
    {
        base.OnInit();
        waitTime = GameLogic.Random(min, max) / 1000f;
    }
}
