using System.Numerics;
using Zelk.Maths;

namespace Zelk.Graphics.Particles;

/// <summary>Chance for what is only seen: it must not touch the game's own source of random numbers, whose order is part of the rules.</summary>
internal static class Sparks
{
    private static uint state = 0x9E3779B9;

    /// <summary>0 to 1.</summary>
    public static float Value
    {
        get
        {
            state ^= state << 13;
            state ^= state >> 17;
            state ^= state << 5;
            return (state >> 8) / (float)(1 << 24);
        }
    }

    public static float Between(Vector2 range) => range.X + (range.Y - range.X) * Value;

    /// <summary>A place in the source and the direction from there, both in the source's own space.</summary>
    public static (Vector3 Place, Vector3 Direction) Place(ParticleSource source, Vector3 area)
    {
        switch (source)
        {
            case ParticleSource.Ball:
                var out1 = Direction();
                return (out1 * area / 2 * MathF.Cbrt(Value), out1);
            case ParticleSource.Disc or ParticleSource.Ring:
                var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
                var along = new Vector3(sin, 0, cos);
                return (along * area / 2 * (source == ParticleSource.Ring ? 1 : MathF.Sqrt(Value)), along);
            case ParticleSource.Box:
                return (new Vector3(Value - 0.5f, Value - 0.5f, Value - 0.5f) * area, Vector3.UnitY);
            default:
                return (Vector3.Zero, Vector3.UnitY);
        }
    }

    public static Vector3 Stray(Vector3 direction, float degrees)
    {
        if (degrees <= 0) return direction;
        if (degrees >= 180) return Direction();
        // Even over the cap of the ball.
        var cos = 1 - Value * (1 - MathF.Cos(Angles.ToRadians(degrees)));
        var sin = MathF.Sqrt(1 - cos * cos);
        var side = Vector3.Normalize(Vector3.Cross(direction, MathF.Abs(direction.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var (a, b) = MathF.SinCos(Value * MathF.Tau);
        return direction * cos + (side * a + Vector3.Cross(direction, side) * b) * sin;
    }

    private static Vector3 Direction()
    {
        var height = Value * 2 - 1;
        var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
        var reach = MathF.Sqrt(1 - height * height);
        return new(sin * reach, height, cos * reach);
    }
}
