namespace Zelk.Tweens;

/// <summary>Steps all running tweens once a frame.</summary>
internal static class TweenRunner
{
    public static void Run() { }

    /// <summary>Steps those that asked to come after the late updates.</summary>
    public static void RunLate() { }

    public static void Clear() { }
}
