/*
 * Tracks one countdown through its states. Initialize starts it as Running, Update turns it to
 * Closing once no time is left, and TriggerCallback, a separate step, turns it to Triggering and
 * calls back. Pause and Continue work beside the status, through their own flag, and Clear resets
 * the object so that Initialize can start it again.
 */
namespace GameFramework;

public delegate void TimerCallback(object? paraml);

/// <summary>One countdown against the server's clock.</summary>
public sealed class TimerData
{
    private bool compensation;
    private object? paraml;
    private TimerCallback? callback;

    public int TimerID { get; private set; }

    public long RemainTimeToMillsecond { get; private set; }

    public long EndTimestampToMillsecond { get; private set; }

    public TimerStatus Status { get; internal set; } = TimerStatus.Closed;

    public bool Pausing { get; private set; }

    public float RemainTimeToSecond => RemainTimeToMillsecond * 0.001f;

    public float EndTimestampToSecond => EndTimestampToMillsecond * 0.001f;

    /// <param name="id">The timer's id.</param>
    /// <param name="end">The server time it ends at.</param>
    /// <param name="isPeriod">Whether a pause puts the end off.</param>
    /// <param name="callback">What is called at the end.</param>
    /// <param name="paraml">Handed to the callback.</param>
    internal void Initialize(int id, long end, bool isPeriod, TimerCallback? callback, object? paraml)
    {
        TimerID = id;
        EndTimestampToMillsecond = end;
        compensation = isPeriod;
        this.callback = callback;
        this.paraml = paraml;
        Pausing = false;
        Status = TimerStatus.Running;
        // An end already past gives zero or less here; the status still stays Running until the
        // next Update.
        RemainTimeToMillsecond = end - TimerSystem.TimestampMillisecond;
    }

    internal void Update()
    {
        if (Pausing || Status != TimerStatus.Running) return;
        RemainTimeToMillsecond = EndTimestampToMillsecond - TimerSystem.TimestampMillisecond;
        if (RemainTimeToMillsecond <= 0) Status = TimerStatus.Closing;
    }

    internal void TriggerCallback()
    {
        // Set before the call, so a Close made inside the callback is not overwritten.
        Status = TimerStatus.Triggering;
        callback?.Invoke(paraml);
    }

    internal void Pause()
    {
        if (Pausing || Status != TimerStatus.Running) return;
        Pausing = true;
        // Freezes what is left at this moment, since Update skips a paused timer; Continue builds
        // on this value.
        RemainTimeToMillsecond = EndTimestampToMillsecond - TimerSystem.TimestampMillisecond;
    }

    internal void Continue()
    {
        if (!Pausing) return;
        Pausing = false;
        // With an end of 10000 paused at 4000, 6000 is left; continuing at 9000 moves the end to
        // 15000. Without compensation the end stays 10000, and only 1000 is left.
        if (compensation) EndTimestampToMillsecond = TimerSystem.TimestampMillisecond + RemainTimeToMillsecond;
    }

    /// <summary>Silences the timer; <see cref="TimerSystem.Close(int)"/> ends it for good.</summary>
    public void Close()
    {
        // With no callback, a TriggerCallback that still follows calls nothing.
        callback = null;
        Status = TimerStatus.Closed;
    }

    internal void Clear()
    {
        (Pausing, compensation, TimerID, callback, paraml, Status) = (false, false, 0, null, null, TimerStatus.Closed);
    }
}
