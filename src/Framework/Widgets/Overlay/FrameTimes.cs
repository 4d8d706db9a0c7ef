namespace GameFramework;

/// <summary>The times of the last frames, about a second of them, and the shortest and longest so far.</summary>
internal sealed class FrameTimes
{
    private readonly Queue<float> deltaTimeHistory = new();
    private float deltaTmeHistorySum;

    /// <summary>How many frames the average counts.</summary>
    public int Window { get; set; } = 60;

    public float Raw { get; private set; }

    public float Min { get; private set; } = float.MaxValue;

    public float Max { get; private set; } = -float.MaxValue;

    public float Average => deltaTimeHistory.Count == 0 ? 0 : deltaTmeHistorySum / deltaTimeHistory.Count;

    public void Add(float seconds)
    {
        Raw = seconds;
        (Min, Max) = (Math.Min(Min, seconds), Math.Max(Max, seconds));
        while (deltaTimeHistory.Count >= Window)
            deltaTmeHistorySum -= deltaTimeHistory.Dequeue();
        deltaTimeHistory.Enqueue(seconds);
        deltaTmeHistorySum += seconds;
    }

    public void Reset()
    {
        deltaTimeHistory.Clear();
        (Raw, Min, Max, deltaTmeHistorySum) = (0, float.MaxValue, -float.MaxValue, 0);
    }

    /// <returns>The least number when no time is known.</returns>
    public static int ToRate(float seconds) => seconds == 0 ? int.MinValue : (int)Math.Round(1f / seconds, MidpointRounding.ToEven);
}
