using Zelk.Frames;
using Zelk.Platform;

namespace Zelk.Tweens;

/// <summary>Steps all running tweens once a frame, in the order they were made.</summary>
internal static class TweenRunner
{
    private static readonly List<Tween> Running = [];

    public static IReadOnlyList<Tween> All => Running;

    public static void Add(Tween tween) => Running.Add(tween);

    public static void Remove(Tween tween)
    {
        // One that has ended may have left the list.
        var index = Running.IndexOf(tween);
        if (index >= 0) Running[index] = Ended.Instance;
    }

    public static void Run() => Run(isLate: false);

    /// <summary>Steps those that asked to come after the late updates.</summary>
    public static void RunLate()
    {
        Run(isLate: true);
        Running.RemoveAll(static tween => !tween.IsActive);
    }

    public static void Clear() => Running.Clear();

    private static void Run(bool isLate)
    {
        // What moves on the screen is there to be seen, also over a paused game.
        var unscaledDelta = Application.IsMinimised ? 0 : Clock.UnscaledDelta;
        // What callbacks start waits for the next frame.
        var count = Running.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = Running[i];
            if (tween.IsLate != isLate || !tween.IsActive) continue;
            try
            {
                tween.Advance(tween.IsUnscaled ? unscaledDelta : Clock.Delta);
            }
            catch (Exception exception)
            {
                tween.Kill();
                EngineLog.Error("A tween failed", exception);
            }
        }
    }

    // Keeps the list's order and length while it runs.
    private sealed class Ended : Tween
    {
        public static readonly Ended Instance = new();

        private Ended() => Kill();

        private protected override void Capture() { }

        private protected override void StartRound(bool backwards) { }

        private protected override float AdvanceRound(float seconds) => seconds;

        private protected override void CompleteRound() { }
    }
}
