namespace GameFramework;

/// <summary>When a toast that waits is due: at once, or after a while.</summary>
public sealed class TipsTrigger
{
    private static readonly GenericPool<TipsTrigger> pool = new();

    public bool DirectShow { get; private set; }

    /// <summary>Seconds.</summary>
    public float Interval { get; private set; }

    public static TipsTrigger GetOne(bool isDirect, float interval)
    {
        var trigger = pool.GetInstance();
        (trigger.DirectShow, trigger.Interval) = (isDirect, interval);
        return trigger;
    }

    public static void Recycle(TipsTrigger trigger) => pool.RecycleInstance(trigger);
}
