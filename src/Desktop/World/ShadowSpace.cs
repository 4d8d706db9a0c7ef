using System.Numerics;
using Zelk.Graphics;

namespace Zelk.Desktop.World;

/// <summary>
/// The ground around what a camera sees, on which shadows are kept. It is looked at along the light: shadows then lie on the map as they lie
/// on the ground, and its depth is plain height.
/// </summary>
internal static class ShadowSpace
{
    public const int Width = 512, Height = 640;

    /// <summary>What lies outside the map takes the light of its rim, which has to stay free even when blurred.</summary>
    public const int Rim = 3;

    // What is higher throws its shadow from there, and ground below lies in the shadows of the lowest.
    private const float Lowest = 0, Highest = 7.5f;

    /// <summary>From the world into the map, each way -1 to 1, as a camera needs it.</summary>
    public static Matrix4x4 Of(Camera camera, Vector3 direction)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var size = camera.PixelSize;
        foreach (var corner in (ReadOnlySpan<Vector2>)[default, new(size.X, 0), new(0, size.Y), size])
        {
            var ground = Ground(camera, corner);
            (min, max) = (Vector2.Min(min, new(ground.X, ground.Z)), Vector2.Max(max, new(ground.X, ground.Z)));
        }
        // Shadows far behind the scene are given up for finer ones in its middle.
        const float Deepest = 30;
        if (max.Y - min.Y > Deepest)
        {
            var focus = Ground(camera, size / 2);
            (min.Y, max.Y) = (Math.Max(min.Y, focus.Z - Deepest / 2), Math.Min(max.Y, focus.Z + Deepest / 2));
        }
        // Whole steps, or shadows would shiver as the camera moves.
        var room = new Vector2(MathF.Ceiling(max.X - min.X + 1), MathF.Ceiling(max.Y - min.Y + 1));
        var step = room / new Vector2(Width, Height);
        var middle = (min + max) / 2 / step;
        middle = new Vector2(MathF.Round(middle.X), MathF.Round(middle.Y)) * step;
        var lean = new Vector2(direction.X, direction.Z) / Math.Min(direction.Y, -0.2f);
        var scale = new Vector3(2 / room.X, 2 / room.Y, 2 / (Highest - Lowest));
        return new(
            scale.X, 0, 0, 0,
            -lean.X * scale.X, -lean.Y * scale.Y, -scale.Z, 0,
            0, scale.Y, 0, 0,
            -middle.X * scale.X, -middle.Y * scale.Y, (Highest + Lowest) / 2 * scale.Z, 1);
    }

    private static Vector3 Ground(Camera camera, Vector2 pixels)
    {
        const float Farthest = 120;
        var (origin, along) = camera.ScreenToRay(pixels);
        return origin + along * (along.Y < -0.05f ? Math.Min(-origin.Y / along.Y, Farthest) : Farthest / 12);
    }
}
