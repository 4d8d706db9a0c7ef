namespace Common.Util;

/// <summary>Calls back at fixed points of game time, at most once a frame, until it is unregistered.</summary>
public sealed class TimeRepeat
{
    private readonly string name;
    private readonly float updatetime;
    private readonly Action? mCallback;
    private float starttime;

    /// <param name="name">A label.</param>
    /// <param name="updatetime">Seconds between calls.</param>
    /// <param name="callback">What is called.</param>
    /// <param name="firstdo">Whether the first call comes right after the delay, instead of one interval later.</param>
    /// <param name="delaytime">Seconds before it begins.</param>
    public TimeRepeat(string name, float updatetime, Action? callback, bool firstdo = false, float delaytime = 0)
    {
        this.name = name;
        this.updatetime = updatetime;
        mCallback = callback;
        starttime = Updater.AliveTime + delaytime - (firstdo ? updatetime : 0);
        Updater.AddUpdate("TimeRepeat." + name, OnUpdate);
    }

    public void UnRegister() => Updater.RemoveUpdate("TimeRepeat." + name, OnUpdate);

    private void OnUpdate(float delta)
    {
        if (Updater.AliveTime - starttime < updatetime) return;
        starttime += updatetime;
        mCallback?.Invoke();
    }
}
