namespace Common.Util;

/// <summary>Small functions used all over the client.</summary>
public static partial class Utils
{
    public static string FormatString(string format, params object?[] args) => string.Format(format, args);

    /// <summary>Degrees clockwise from +y, from 0 up to 360, cut to two decimals.</summary>
    public static float GetAngle(float x, float y) => GetFloat2((90f - MathF.Atan2(y, x) * 57.29578f + 360f) % 360f);

    public static float GetAngle(Vector2 dir) => GetAngle(dir.X, dir.Y);

    /// <summary>The facing on the ground, clockwise from +z; the height doesn't count.</summary>
    public static float GetAngle(Vector3 dir) => GetAngle(dir.X, dir.Z);

    /// <summary>Cut toward zero to two decimals.</summary>
    public static float GetFloat2(float f) => (int)(f * 100) / 100f;

    /// <summary>"01:02:05"; the hours have no limit.</summary>
    public static string GetSecond3String(long second) => $"{second / 3600:D2}:{second % 3600 / 60:D2}:{second % 60:D2}";

    /// <summary>"02:05"; the minutes have no limit.</summary>
    public static string GetSecond2String(int second) => $"{second / 60:D2}:{second % 60:D2}";

    public static TimeSpan GetTime(long second) => TimeSpan.FromSeconds(second);

    /// <summary>The angle of one of at least two bullets spread evenly about the aim.</summary>
    public static float GetBulletAngle(int current, int count, float allangle) => -allangle / 2 + allangle / (count - 1) * current;

    /// <summary>Whole seconds since the start.</summary>
    public static long GetTimeStamp() => (long)Clock.RealTime;
}
