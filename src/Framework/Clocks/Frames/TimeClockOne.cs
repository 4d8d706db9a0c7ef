namespace Common.Util;

/// <summary>Calls back every so many seconds of game time, at most once a frame; what is left over counts for the next call.</summary>
public sealed class TimeClockOne
{
    private readonly string name;
    private readonly float delaytime;
    private readonly Action action;
    private float time;

    public TimeClockOne(string name, float delay, Action action)
    {
        this.name = name;
        delaytime = delay;
        this.action = action;
        Updater.AddUpdate("TimeClockOne." + name, OnUpdate);
    }

    public void DeInit() => Updater.RemoveUpdate("TimeClockOne." + name, OnUpdate);

    private void OnUpdate(float delta)
    {
        time += delta;
        if (time < delaytime) return;
        time -= delaytime;
        action();
    }
}
