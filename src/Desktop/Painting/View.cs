using System.Numerics;
using Zelk.Desktop.World;
using Zelk.Frames;
using Zelk.Graphics;
using Color = Zelk.Maths.Color;

namespace Zelk.Desktop.Painting;

/// <summary>
/// A camera and its light in the numbers that painting takes. Pixels count from the lower left. How far something is, is kept as its
/// nearness, 1 / distance: that runs straight over a triangle in the picture.
/// </summary>
internal sealed class View
{
    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>The upper right one.</summary>
    public Vector2 LastPixel => new(Width - 1, Height - 1);

    public Vector3 Eye { get; private set; }

    public Vector3 ToSun { get; private set; }

    public Vector3 Sun { get; private set; }

    public Vector3 Sky { get; private set; }

    public Vector3 Ground { get; private set; }

    /// <summary>The share of the sun's light that shadows take away.</summary>
    public float Shadow { get; private set; }

    public float Time { get; private set; }

    public bool HasShadows { get; private set; }

    /// <summary>How many pixels the widest line reaches from its model; 0 without lines.</summary>
    public int LineReach { get; private set; }

    /// <summary>Of the nearest thing that is seen.</summary>
    public float MostNearness { get; private set; }

    /// <summary>The pixels that a unit has at distance 1.</summary>
    public float PixelsAUnit { get; private set; }

    /// <summary>From the world to x and y in pixels, both times the distance, and the distance.</summary>
    public (Vector4 X, Vector4 Y, Vector4 Distance) ToPicture { get; private set; }

    /// <summary>The way from the eye to the lower left pixel's corner at distance 1, and how it changes from pixel to pixel.</summary>
    public (Vector3 Start, Vector3 AlongX, Vector3 AlongY) Sight { get; private set; }

    /// <summary>A place's depth for flat things is the first number, less the second times its nearness.</summary>
    public (float Farthest, float PerNearness) Depth { get; private set; }

    /// <summary>From the world to the shadow map, 0 to 1 each way.</summary>
    public Matrix4x4 ToShadows { get; private set; }

    /// <summary>What the picture is filled with first, and how opaque that is.</summary>
    public Color Backdrop { get; private set; }

    public bool HasDarkCorners { get; private set; }

    /// <param name="camera">Who looks.</param>
    /// <param name="size">Of the picture.</param>
    /// <param name="backdrop">What is seen where nothing stands.</param>
    /// <param name="widestLine">In pixels.</param>
    public void Look(Camera camera, Vector2 size, Color backdrop, float widestLine)
    {
        (Width, Height) = ((int)size.X, (int)size.Y);
        (Backdrop, HasDarkCorners, Time) = (backdrop, camera.Target == null, Clock.Time);
        LineReach = Quality.HasLines && widestLine > 0 ? LineCode.ReachOf(widestLine) : 0;
        var toPicture = camera.ToPicture;
        PixelsAUnit = toPicture.M22 * camera.PixelSize.Y / 2;
        MostNearness = 1 / camera.Near;
        Depth = (camera.Far / (camera.Far - camera.Near), camera.Far * camera.Near / (camera.Far - camera.Near));
        var toClip = camera.ToView * toPicture;
        var distance = new Vector4(toClip.M14, toClip.M24, toClip.M34, toClip.M44);
        ToPicture = (
            (new Vector4(toClip.M11, toClip.M21, toClip.M31, toClip.M41) + distance) * (Width / 2f),
            (new Vector4(toClip.M12, toClip.M22, toClip.M32, toClip.M42) + distance) * (Height / 2f),
            distance);
        Eye = camera.Transform.Position;
        var turn = camera.Transform.Rotation;
        var (right, up) = (Vector3.Transform(Vector3.UnitX, turn) / toPicture.M11, Vector3.Transform(Vector3.UnitY, turn) / toPicture.M22);
        Sight = (Vector3.Transform(Vector3.UnitZ, turn) - right - up, right * (2f / Width), up * (2f / Height));
        SetLight(camera);
    }

    private void SetLight(Camera camera)
    {
        var light = Light.Of(camera);
        ToSun = -light.Direction;
        Sun = Rgb(light.Color) * light.Intensity;
        (Sky, Ground, Shadow) = (Rgb(light.Sky), Rgb(light.Ground), light.Shadow);
        HasShadows = Quality.HasShadows;
        if (HasShadows) ToShadows = ShadowSpace.Of(camera, light.Direction) * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);

        static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);
    }
}
