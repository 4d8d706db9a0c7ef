using System.Numerics;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Canvases;

/// <summary>
/// The one space of all canvases: design units, y up, the origin in the middle of the screen. World positions of widgets are places in it.
/// </summary>
public static class CanvasSpace
{
    /// <param name="pixels">From the lower left of the screen.</param>
    public static Vector2 FromScreen(Vector2 pixels) => (pixels - Display.PixelSize / 2) / Display.Scale;

    public static Vector2 ToScreen(Vector2 point) => point * Display.Scale + Display.PixelSize / 2;

    /// <summary>Where a point of the world is seen by a camera that draws to the screen.</summary>
    public static Vector2 FromWorld(Camera camera, Vector3 world)
    {
        var seen = camera.WorldToViewport(world);
        return (new Vector2(seen.X, seen.Y) - new Vector2(0.5f)) * Display.CanvasSize;
    }

    /// <summary>A point of the screen in a rectangle's own space, where its pivot is the origin.</summary>
    public static Vector2 ScreenToLocal(RectTransform rect, Vector2 pixels)
    {
        var local = rect.ToLocalPoint(new(FromScreen(pixels), 0));
        return new(local.X, local.Y);
    }

    public static bool Contains(RectTransform rect, Vector2 pixels) => rect.Rect.Contains(ScreenToLocal(rect, pixels));

    /// <summary>The upright rectangle around a possibly turned one.</summary>
    public static Rect BoundsOf(RectTransform rect)
    {
        var own = rect.Rect;
        ref readonly var toWorld = ref rect.ToWorld;
        if (toWorld.M12 == 0 && toWorld.M21 == 0)
        {
            var scale = new Vector2(toWorld.M11, toWorld.M22);
            var origin = new Vector2(toWorld.M41, toWorld.M42);
            return Rect.FromCorners(own.Min * scale + origin, own.Max * scale + origin);
        }
        var a = Vector3.Transform(new(own.Min, 0), toWorld);
        var b = Vector3.Transform(new(own.Max, 0), toWorld);
        var c = Vector3.Transform(new(own.Min.X, own.Max.Y, 0), toWorld);
        var d = Vector3.Transform(new(own.Max.X, own.Min.Y, 0), toWorld);
        var min = Vector3.Min(Vector3.Min(a, b), Vector3.Min(c, d));
        var max = Vector3.Max(Vector3.Max(a, b), Vector3.Max(c, d));
        return Rect.FromCorners(new(min.X, min.Y), new(max.X, max.Y));
    }

    /// <summary>The upright rectangle, in the given one's own space, around it and all active rectangles below it.</summary>
    public static Rect LocalBoundsOfTree(RectTransform root)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        Matrix4x4.Invert(root.ToWorld, out var toLocal);
        Add(root);
        return Rect.FromCorners(min, max);

        void Add(RectTransform rect)
        {
            var own = rect.Rect;
            var toRoot = rect.ToWorld * toLocal;
            foreach (var corner in (ReadOnlySpan<Vector2>)[own.Min, own.Max, new(own.Min.X, own.Max.Y), new(own.Max.X, own.Min.Y)])
            {
                var at = Vector3.Transform(new(corner, 0), toRoot);
                min = Vector2.Min(min, new(at.X, at.Y));
                max = Vector2.Max(max, new(at.X, at.Y));
            }
            foreach (var child in rect.Children)
                if (child is RectTransform inner && child.SceneObject.IsActiveInTree)
                    Add(inner);
        }
    }
}
