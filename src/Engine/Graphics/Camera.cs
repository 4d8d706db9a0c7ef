using System.Numerics;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Graphics;

/// <summary>Looks along its own forward axis at the layers of its mask and draws them to the screen or into a texture.</summary>
public class Camera : Component
{
    /// <summary>Cameras draw in ascending depth; the canvas's own comes last.</summary>
    [Authored] public float Depth { get; set; }

    [Authored] public int Mask { get; set; } = Layers.Everything;

    /// <summary>Names of layers that are taken out of the mask.</summary>
    [Authored]
    public string[] HiddenLayers
    {
        get;
        set
        {
            field = value;
            Mask &= ~Layers.Mask(value);
        }
    } = [];

    [Authored] public bool IsOrthographic { get; set; }

    /// <summary>Half the height of an orthographic view, in world units.</summary>
    [Authored] public float HalfHeight { get; set; } = 5;

    /// <summary>The vertical opening of a perspective view, in degrees.</summary>
    [Authored] public float FieldOfView { get; set; } = 40;

    [Authored] public float Near { get; set; } = 0.1f;

    [Authored] public float Far { get; set; } = 200;

    /// <summary>What the view is filled with first; null leaves what the cameras before it drew.</summary>
    [Authored] public Color? Background { get; set; }

    /// <summary>What lies farther along it is drawn first, among flat things of one order; the line of sight unless set.</summary>
    [Authored] public Vector3? SortAxis { get; set; }

    /// <summary>Draws into this instead of the screen.</summary>
    public RenderTexture? Target { get; set; }

    public Vector2 PixelSize => Target is { } target ? new(target.Width, target.Height) : Display.PixelSize;

    public float Aspect => PixelSize.X / Math.Max(1, PixelSize.Y);

    /// <summary>From the world into the camera's space: x right, y up, z into the picture.</summary>
    public Matrix4x4 ToView
    {
        get
        {
            var pose = Matrix4x4.CreateFromQuaternion(Transform.Rotation);
            pose.Translation = Transform.Position;
            Matrix4x4.Invert(pose, out var view);
            return view;
        }
    }

    /// <summary>From the camera's space to the picture: x and y from -1 to 1, z from -1 (near) to 1, before the division by w.</summary>
    public Matrix4x4 ToPicture
    {
        get
        {
            var depth = Far - Near;
            if (IsOrthographic)
                return new(1 / (HalfHeight * Aspect), 0, 0, 0, 0, 1 / HalfHeight, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(Far + Near) / depth, 1);
            var half = MathF.Tan(Angles.ToRadians(FieldOfView) / 2);
            return new(1 / (half * Aspect), 0, 0, 0, 0, 1 / half, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2 * Far * Near / depth, 0);
        }
    }

    /// <returns>The place in the picture: x and y from 0 (lower left) to 1, z the distance along the view.</returns>
    public Vector3 WorldToViewport(Vector3 world)
    {
        var seen = Vector3.Transform(world, ToView);
        var halfHeight = IsOrthographic ? HalfHeight : MathF.Tan(Angles.ToRadians(FieldOfView) / 2) * Math.Max(seen.Z, 1e-4f);
        return new(seen.X / (halfHeight * Aspect) / 2 + 0.5f, seen.Y / halfHeight / 2 + 0.5f, seen.Z);
    }

    /// <returns>Pixels from the lower left, and the distance along the view.</returns>
    public Vector3 WorldToScreen(Vector3 world)
    {
        var at = WorldToViewport(world);
        return new(at.X * PixelSize.X, at.Y * PixelSize.Y, at.Z);
    }

    public Vector2 ScreenToViewport(Vector2 pixels) => pixels / PixelSize;

    /// <summary>The line of sight through a point of the picture, given in pixels from the lower left.</summary>
    public (Vector3 Origin, Vector3 Direction) ScreenToRay(Vector2 pixels)
    {
        var at = (ScreenToViewport(pixels) - new Vector2(0.5f)) * 2;
        var turn = Transform.Rotation;
        if (IsOrthographic)
        {
            var offset = new Vector3(at.X * HalfHeight * Aspect, at.Y * HalfHeight, 0);
            return (Transform.Position + Vector3.Transform(offset, turn), Vector3.Transform(Vector3.UnitZ, turn));
        }
        var half = MathF.Tan(Angles.ToRadians(FieldOfView) / 2);
        var along = Vector3.Normalize(new Vector3(at.X * half * Aspect, at.Y * half, 1));
        return (Transform.Position, Vector3.Transform(along, turn));
    }

    public bool Sees(SceneObject thing) => (Mask & (1 << thing.Layer)) != 0;
}
