/*
 * Builds the tweens that game code asks for, as a ValueTween with a getter, a setter and a way to
 * mix, or as a Sequence. Making one already puts it on the runner's list, so no call is needed to
 * start it, and settings can be chained on the result before the first step. The shortcuts for
 * transforms also name the transform as target, which ends the tween when it is destroyed and lets
 * Kill and IsTweening find it.
 */
using System.Numerics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Tweens;

/// <summary>Starts tweens. The pace is out-quad unless chosen, the clock game time unless unscaled.</summary>
public static class Tweening
{
    /// <summary>
    /// The getter is read once, when the tween begins after any delay, not when this is called.
    /// </summary>
    public static Tween To(Func<float> get, Action<float> set, float goal, float seconds) =>
        new ValueTween<float>(get, set, goal, seconds, float.Lerp);

    /// <summary>From a fixed value to another, both included.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> set) =>
        new ValueTween<float>(() => from, set, to, seconds, float.Lerp);

    /// <summary>
    /// Mixes in double, because a float can't hold large whole numbers exactly. The part added is
    /// cut towards zero: from 0 to 10 a share of 0.37 shows 3.
    /// </summary>
    public static Tween Value(long from, long to, float seconds, Action<long> set) =>
        new ValueTween<long>(() => from, set, to, seconds, static (a, b, t) => a + (long)((b - a) * (double)t));

    public static Tween To(Func<Vector2> get, Action<Vector2> set, Vector2 goal, float seconds) =>
        new ValueTween<Vector2>(get, set, goal, seconds, Vector2.Lerp);

    public static Tween To(Func<Vector3> get, Action<Vector3> set, Vector3 goal, float seconds) =>
        new ValueTween<Vector3>(get, set, goal, seconds, Vector3.Lerp);

    public static Tween To(Func<Color> get, Action<Color> set, Color goal, float seconds) =>
        new ValueTween<Color>(get, set, goal, seconds, Color.Lerp);

    public static Sequence Sequence() => new();

    /// <summary>An action after a while.</summary>
    public static Tween After(float seconds, Action action) => new Sequence().Wait(seconds).OnEnd(action);

    /// <summary>
    /// Only for tweens with one value. A Sequence, which After returns too, has no pace and makes
    /// the cast throw.
    /// </summary>
    public static Tween Ease(this Tween tween, Ease ease)
    {
        ((IEased)tween).Ease = ease;
        return tween;
    }

    /// <summary>
    /// A curve takes precedence over an Ease, and its last value, not the goal, decides where the
    /// tween stops.
    /// </summary>
    public static Tween Ease(this Tween tween, Curve curve)
    {
        ((IEased)tween).Curve = curve;
        return tween;
    }

    public static Tween MoveTo(this Transform transform, Vector3 position, float seconds) =>
        To(() => transform.Position, value => transform.Position = value, position, seconds).For(transform);

    public static Tween LocalMoveTo(this Transform transform, Vector3 position, float seconds) =>
        To(() => transform.LocalPosition, value => transform.LocalPosition = value, position, seconds).For(transform);

    public static Tween AnchoredMoveTo(this RectTransform transform, Vector2 position, float seconds) =>
        To(() => transform.AnchoredPosition, value => transform.AnchoredPosition = value, position, seconds).For(transform);

    public static Tween ResizeTo(this RectTransform transform, Vector2 size, float seconds) =>
        To(() => transform.Size, value => transform.Size = value, size, seconds).For(transform);

    public static Tween ScaleTo(this Transform transform, float scale, float seconds) => transform.ScaleTo(new Vector3(scale), seconds);

    public static Tween ScaleTo(this Transform transform, Vector3 scale, float seconds) =>
        To(() => transform.LocalScale, value => transform.LocalScale = value, scale, seconds).For(transform);

    /// <summary>Turns the shorter way round.</summary>
    public static Tween TurnTo(this Transform transform, Vector3 angles, float seconds) =>
        new ValueTween<Quaternion>(() => transform.LocalRotation, value => transform.LocalRotation = value, Angles.FromEuler(angles), seconds,
            Quaternion.Slerp).For(transform);

    /// <summary>Follows a smooth curve through local points, from the present place on.</summary>
    public static Tween LocalMoveAlong(this Transform transform, IReadOnlyList<Vector3> points, float seconds)
    {
        // Stays empty until the tween begins. OnBegin runs before the first value is set and only
        // once, so repeated rounds follow the same curve. The points are read then, so the list
        // must keep its content through any delay.
        var path = new SmoothPath();
        return Value(0, 1, seconds, share => transform.LocalPosition = path.At(share))
            .OnBegin(() => path.Lay(transform.LocalPosition, points)).For(transform);
    }

    /// <summary>Swings about the present local angles and comes to rest there.</summary>
    /// <param name="swings">How often it swings within the time.</param>
    public static Tween PunchTurn(this Transform transform, Vector3 degrees, float seconds, int swings = 10)
    {
        var rest = Vector3.Zero;
        // A swing is half a wave, to alternating sides, and the factor (1 - share) lets it die
        // down to 0. With 10 swings, a share of 0.05 gives 0.95 of the degrees and 0.15 gives
        // -0.85. The share follows the tween's pace, so out-quad swings faster at the start.
        return Value(0, 1, seconds, share =>
            transform.LocalAngles = rest + degrees * (MathF.Sin(share * swings * MathF.PI) * (1 - share)))
            .OnBegin(() => rest = transform.LocalAngles).For(transform);
    }

    /// <summary>Stops all tweens of a target without their end actions.</summary>
    public static void Kill(ILiving target)
    {
        // Kill only clears a flag and leaves the list as it is, so this may be called from a
        // tween's callback. Tweens handed to a sequence are no longer listed; the sequence needs a
        // target of its own to be found.
        var running = TweenRunner.All;
        for (var i = 0; i < running.Count; i++)
            if (running[i].Target == target)
                running[i].Kill();
    }

    public static bool IsTweening(ILiving target)
    {
        // Ended tweens stay listed until the late run clears them, hence the check for active
        // ones. Paused and delayed tweens count.
        var running = TweenRunner.All;
        for (var i = 0; i < running.Count; i++)
            if (running[i].Target == target && running[i].IsActive)
                return true;
        return false;
    }
}
