/*
 * Moves one value from a start, read when the tween begins, to the goal. Both AdvanceRound and
 * CompleteRound set it through Show.
 */
using Zelk.Maths;

namespace Zelk.Tweens;

/// <summary>One value of any type that can be mixed.</summary>
internal sealed class ValueTween<T>(Func<T> get, Action<T> set, T goal, float seconds, Func<T, T, float, T> mix) : Tween, IEased
{
    /// <summary>
    /// Read once and kept for all rounds, so a repeat jumps back to it.
    /// </summary>
    private T start = default!;
    private float elapsed;
    private bool isBackwards;

    public Ease Ease { get; set; } = Ease.OutQuad;

    public Curve? Curve { get; set; }

    private protected override void Capture() => start = get();

    private protected override void StartRound(bool backwards)
    {
        elapsed = 0;
        isBackwards = backwards;
    }

    private protected override float AdvanceRound(float passed)
    {
        elapsed += passed;
        var left = elapsed - seconds;
        // Time past the end shows as 1, and a tween without length never divides by zero.
        Show(left >= 0 || seconds <= 0 ? 1 : elapsed / seconds);
        return left;
    }

    private protected override void CompleteRound()
    {
        // With yoyo an even number of rounds ends backwards, at the start value.
        isBackwards = IsYoyo && Loops % 2 == 0;
        Show(1);
    }

    private void Show(float time)
    {
        if (isBackwards) time = 1 - time;
        var share = Curve?.Evaluate(time) ?? Easing.Evaluate(Ease, time);
        // The goal itself, not what rounding makes of it.
        set(time >= 1 && Curve == null ? goal : mix(start, goal, share));
    }
}

/// <summary>A tween whose pace can be chosen.</summary>
internal interface IEased
{
    Ease Ease { get; set; }

    Curve? Curve { get; set; }
}
