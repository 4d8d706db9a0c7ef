namespace Zelk.Tweens;

/// <summary>How a tween spends its time: slow at the start (In), at the end (Out) or at both.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

public static class Easing
{
    private const float Overshoot = 1.70158f;

    /// <summary>The share of the way covered after a share of the time; 0 at 0 and 1 at 1 for every kind.</summary>
    public static float Evaluate(Ease ease, float t)
    {
        if (t <= 0) return 0;
        if (t >= 1) return 1;
        if (ease == Ease.Linear) return t;
        var family = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => In(family, t),
            1 => 1 - In(family, 1 - t),
            _ => t < 0.5f ? In(family, t * 2) / 2 : 1 - In(family, 2 - t * 2) / 2,
        };
    }

    private static float In(int family, float t) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => 1 - MathF.Sqrt(1 - t * t),
        6 => t * t * ((Overshoot + 1) * t - Overshoot),
        7 => t is 0 or 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        _ => 1 - OutBounce(1 - t),
    };

    private static float OutBounce(float t)
    {
        const float Strength = 7.5625f;
        if (t < 1 / 2.75f) return Strength * t * t;
        if (t < 2 / 2.75f) return Strength * (t -= 1.5f / 2.75f) * t + 0.75f;
        if (t < 2.5f / 2.75f) return Strength * (t -= 2.25f / 2.75f) * t + 0.9375f;
        return Strength * (t -= 2.625f / 2.75f) * t + 0.984375f;
    }
}
