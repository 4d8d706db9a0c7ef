namespace GameFramework;

/// <summary>Waits on the fight's clock, in seconds.</summary>
public class ActionWait(float waitTime) : ActionBase
{
    private float startTime;

    internal float waitTime { get; set; } = waitTime;

    protected virtual float Now => Updater.AliveTime;

    protected override void OnInit() => startTime = Now;

    protected override void OnUpdate()
    {
        if (Now - startTime >= waitTime) End();
    }
}

/// <summary>Waits also while the fight is paused.</summary>
public sealed class ActionWaitIgnoreTime(float waitTime) : ActionWait(waitTime)
{
    protected override float Now => Updater.unscaleAliveTime;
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
