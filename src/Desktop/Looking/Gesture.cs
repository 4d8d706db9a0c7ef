using System.Globalization;
using System.Numerics;
using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Desktop.Looking;

/// <summary>A finger that goes down in one frame, along a way of points, and up again.</summary>
/// <param name="way">Each point as "x,y", in pixels from the picture's upper left, or as the name of an object, whose middle it is.</param>
/// <param name="start">The frame it goes down in.</param>
/// <param name="length">How many frames it stays down.</param>
internal sealed class Gesture(string[] way, int start, int length)
{
    private Vector2[] points = [];

    public void Play(int frame)
    {
        var passed = frame - start;
        if (passed < 0 || passed > length) return;
        // Objects may have been made only now.
        if (passed == 0) points = [.. way.Select(Find)];
        // The last points are reached before the finger goes up.
        var along = Math.Min(1, passed / (float)Math.Max(1, length - 1)) * (points.Length - 1);
        var next = Math.Min((int)along + 1, points.Length - 1);
        InputState.Report(new(PointerData.Mouse, Vector2.Lerp(points[(int)along], points[next], along - (int)along), passed < length));
    }

    private static Vector2 Find(string point)
    {
        var comma = point.IndexOf(',');
        if (comma > 0 && float.TryParse(point[..comma], CultureInfo.InvariantCulture, out var x)
            && float.TryParse(point[(comma + 1)..], CultureInfo.InvariantCulture, out var y))
            return new(x, Display.PixelSize.Y - y);
        if (SceneObject.Find(point)?.Transform is not RectTransform rect)
            throw new LookException($"There is nothing on the screen called {point}.");
        return CanvasSpace.ToScreen(CanvasSpace.BoundsOf(rect).Center);
    }
}
