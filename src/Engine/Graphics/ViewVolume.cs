using System.Numerics;
using Zelk.Maths;

namespace Zelk.Graphics;

/// <summary>The part of the world a camera has in its picture, to leave out what lies elsewhere.</summary>
public readonly struct ViewVolume
{
    private readonly Matrix4x4 toView;
    private readonly bool isOrthographic;
    private readonly float near, far, halfHeight, halfWidth;
    private readonly Vector2 sideX, sideY;

    public ViewVolume(Camera camera)
    {
        toView = camera.ToView;
        isOrthographic = camera.IsOrthographic;
        (near, far) = (camera.Near, camera.Far);
        halfHeight = isOrthographic ? camera.HalfHeight : MathF.Tan(Angles.ToRadians(camera.FieldOfView) / 2);
        halfWidth = halfHeight * camera.Aspect;
        // The sides lean outwards; distances are measured square to them.
        sideX = Vector2.Normalize(new(1, halfWidth));
        sideY = Vector2.Normalize(new(1, halfHeight));
    }

    public bool Touches(Vector3 middle, float radius)
    {
        var at = Vector3.Transform(middle, toView);
        if (at.Z < near - radius || at.Z > far + radius) return false;
        if (isOrthographic) return MathF.Abs(at.X) < halfWidth + radius && MathF.Abs(at.Y) < halfHeight + radius;
        return MathF.Abs(at.X) * sideX.X - at.Z * sideX.Y < radius && MathF.Abs(at.Y) * sideY.X - at.Z * sideY.Y < radius;
    }
}
