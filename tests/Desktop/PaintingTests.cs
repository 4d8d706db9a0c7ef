/*
 * Draws the same scenes with the renderer for a graphics card and with the one that does without,
 * and reports where the pictures differ. Compare lets Screen draw both from one state of the
 * engine, divides the pictures into square cells and yields a line for each cell whose mean
 * colours are too far apart. The test collects these lines over quality levels and camera
 * positions and fails once with all of them.
 */
using System.Numerics;
using Zelk.Graphics;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Desktop.Tests;

public class PaintingTests
{
    /// <summary>
    /// The cell size must divide both width and height, or Mean would read past the edge. Here it
    /// gives 9 by 16 cells.
    /// </summary>
    private const int Width = 360, Height = 640, Cell = 40;

    // Of a colour's parts, 0 to 1. Single pixels differ more, since triangles don't end at the same ones; a cell's mean hardly does.
    private const float MostDifference = 0.04f;

    [DrawingFact]
    public void A_room_looks_the_same_with_and_without_a_graphics_card()
    {
        try
        {
            var different = new List<string>();
            for (var level = Quality.Full; level <= Quality.Least; level++)
            {
                Quality.Level = level;
                // Compare runs only while its result is read. AddRange reads it to the end at
                // once, so the drawing happens while this level is still set.
                different.AddRange(Compare($"from above in quality {level}", "SampleRoom2", static _ => { }));
            }
            Quality.Level = Quality.Full;
            // The ground goes on behind the eye, and lines are wide.
            different.AddRange(Compare("from within", "SampleRoom2", static camera =>
            {
                (camera.Transform.Position, camera.Transform.Rotation) = (new(-3.2f, 1.2f, -8), Quaternion.Identity);
                camera.FieldOfView = 60;
            }));
            // Most of what is seen looks straight into the eye.
            different.AddRange(Compare("from far above", "SampleRoom", static camera =>
            {
                (camera.Transform.Position, camera.Transform.Rotation) = (new(0, 90, 0), Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2));
                // From 90 units up, an angle of 9 degrees spans about 14 units of ground, since 2
                // * 90 * tan(4.5°) is 14.2. The rays are therefore nearly parallel.
                camera.FieldOfView = 9;
            }));
            Assert.True(different.Count == 0, string.Join("\n", different));
        }
        finally
        {
            // The level is static and would otherwise carry over into other tests.
            Quality.Level = Quality.Full;
        }
    }

    private static IEnumerable<string> Compare(string name, string scene, Action<Camera> aim)
    {
        var (card, cores) = Screen.ShowBothWays(Width, Height, () =>
        {
            Scenes.Load(scene);
            Engine.StepFrames(60);
            // Aimed after the last frame, so nothing in the scene can move the camera again before
            // the picture is drawn.
            aim(All<Camera>.First!);
        });
        for (var y = 0; y < Height; y += Cell)
            for (var x = 0; x < Width; x += Cell)
            {
                var (wanted, seen) = (Mean(card, x, y), Mean(cores, x, y));
                var off = Vector4.Abs(wanted - seen);
                // The worst of red, green and blue decides, and alpha is left out. A mean of 0.50
                // against 0.55 in one of them is reported.
                if (Math.Max(off.X, Math.Max(off.Y, off.Z)) > MostDifference) yield return $"{name} at {x},{y}: {seen} instead of {wanted}";
            }
    }

    private static Vector4 Mean(Screen screen, int left, int top)
    {
        var sum = Vector4.Zero;
        for (var y = top; y < top + Cell; y++)
            for (var x = left; x < left + Cell; x++)
                sum += screen[x, y];
        // The mean of 1600 pixels: one that is wholly wrong moves it by no more than 0.0006, far
        // below the limit.
        return sum / (Cell * Cell);
    }
}
