/*
 * Draws small scenes and checks single pixels of the result. Screen.Show takes the size and one or
 * more build steps; with several steps it returns a picture for each. Inside a step, Show puts a
 * graphic on the shared canvas, and later ones lie above earlier ones. Dot is a minimal flat
 * component for the camera test. Colours are compared through AssertClose, which forgives small
 * rounding.
 */
using System.Numerics;
using Zelk.Canvases;
using Zelk.Desktop.Drawing;
using Zelk.Desktop.Looking;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Desktop.Tests;

public class DrawingTests
{
    private static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    [DrawingFact]
    public void Soft_edges_of_a_picture_take_nothing_from_the_clear_pixels_beside_them()
    {
        // Red is in the lowest byte and opacity in the highest, so the second pixel is green but
        // wholly clear.
        const uint OpaqueRed = 0xFF0000FF, ClearGreen = 0x0000FF00;
        var picture = new Texture("Half", 2, 1) { File = () => Picture.Encode([OpaqueRed, ClearGreen], 2, 1) };
        var screen = Screen.Show(100, 100, () =>
        {
            Show<Image>(100, 100).Color = Red;
            // Two pixels stretched over 100 give a wide soft edge. Over a red ground any green
            // that leaked in from the clear pixel would show.
            Show<RawImage>(100, 100).Texture = picture;
        });
        for (var x = 0; x < 100; x++)
            AssertClose(Red, screen[x, 50]);
    }

    [DrawingFact]
    public void A_material_changes_how_a_picture_mixes_with_what_lies_below()
    {
        // Draws the picture over the ground with the given material and returns a pixel from the
        // middle.
        Color Draw(Color ground, Color picture, Material material) => Screen.Show(20, 20, () =>
        {
            Show<Image>(20, 20).Color = ground;
            var image = Show<Image>(20, 20);
            (image.Color, image.Material) = (picture, material);
        })[10, 10];

        // Half of red and half of blue remain. The additive material below keeps all of both
        // instead, which gives (1, 0, 1).
        AssertClose(new(0.5f, 0, 0.5f), Draw(Blue, Red with { A = 0.5f }, Material.Default));
        AssertClose(new(1, 0, 1), Draw(Blue, Red, new("Glow") { Blend = BlendMode.Additive }));
        var gray = Draw(Blue, Red, new("Gray") { Effect = "gray", Parameters = Vector4.One });
        Assert.True(gray.R > 0.1f && gray.R == gray.G && gray.G == gray.B, $"This is not grey: {gray}");
        // Without parameters the grey effect leaves the colour as it was.
        AssertClose(Red, Draw(Blue, Red, new("Gray") { Effect = "gray" }));
    }

    [DrawingFact]
    public void Rows_drawn_by_code_appear_once_they_are_marked()
    {
        var texture = new Texture("Rows", 1, 4) { Pixels = new byte[16] };
        // A row is 1 pixel of 4 bytes, so row 3 begins at byte 12. The row must be marked after it
        // is filled, or the screen would go on showing the old one.
        void Paint(int row, byte value)
        {
            texture.Pixels.AsSpan(row * 4, 4).Fill(value);
            texture.MarkChanged(row, 1);
        }
        // Each step paints one more row, and the rows painted before have to stay.
        var steps = Screen.Show(4, 4, () => Show<RawImage>(4, 4).Texture = texture, () => Paint(1, 255), () => Paint(3, 255));
        Assert.Equal([false, false, false, false], Column(steps[0]));
        Assert.Equal([false, true, false, false], Column(steps[1]));
        Assert.Equal([false, true, false, true], Column(steps[2]));

        static bool[] Column(Screen screen) => [.. Enumerable.Range(0, 4).Select(y => screen[1, y].G > 0.9f)];
    }

    [DrawingFact]
    public void A_picture_that_nothing_showed_for_long_is_given_back_and_comes_again()
    {
        const int FramesAMinute = 60 * 60;
        var picture = new Texture("Red", 1, 1) { File = static () => Picture.Encode([0xFF0000FF], 1, 1) };
        RawImage shown = null!;
        // Time passes only by stepping frames, 3600 to the minute; Tidy then gives back what was
        // unused for too long.
        void Wait(int minutes)
        {
            Engine.StepFrames(minutes * FramesAMinute);
            PictureShelf.Tidy();
        }
        var steps = Screen.Show(4, 4,
            () => (shown = Show<RawImage>(4, 4)).Texture = picture,
            () =>
            {
                shown.SceneObject.SetActive(false);
                Wait(minutes: 4);
                // After 4 minutes the picture is still held, and after 6 in all it is gone.
                // Showing it again must load it anew from File.
                Assert.NotNull(picture.Handle);
                Wait(minutes: 2);
                Assert.Null(picture.Handle);
                shown.SceneObject.SetActive(true);
            });
        Assert.All(steps, static screen => AssertClose(Red, screen[1, 1]));
    }

    [DrawingFact]
    public void A_camera_sees_x_to_the_right_and_y_up_on_the_screen_and_in_a_picture()
    {
        // Builds the same scene for the screen or, with a target, for a picture that is then shown
        // at full size. Both ways must give the same pixels, so neither may be upside down.
        void Build(RenderTexture? target)
        {
            var camera = new SceneObject("camera").AddComponent<Camera>();
            camera.Transform.Position = new(0, 0, -5);
            (camera.IsOrthographic, camera.HalfHeight, camera.Background, camera.Target) = (true, 2, Color.Black, target);
            AddDot(new(1, 0, 0), Red);
            AddDot(new(0, 1, 0), Green);
            // The nearer one hides the farther one, whichever came first.
            AddDot(new(-1, 0, 0), Blue);
            AddDot(new(-1, 0, 3), Red);
            if (target != null) Show<RawImage>(40, 40).Texture = target;
        }
        foreach (var screen in new[] { Screen.Show(40, 40, () => Build(null)), Screen.Show(40, 40, () => Build(new("Picture", 40, 40))) })
        {
            // A half height of 2 makes 4 units fill 40 pixels, or 10 pixels a unit. The dot at x =
            // 1 lands at column 30, and the one at y = 1 at row 10, since rows count downwards.
            AssertClose(Red, screen[30, 20]);
            AssertClose(Green, screen[20, 10]);
            AssertClose(Blue, screen[10, 20]);
            AssertClose(Color.Black, screen[20, 30]);
        }
    }

    [DrawingFact]
    public void A_clip_cuts_at_its_window_however_the_screen_is_shaped()
    {
        var screen = Screen.Show(90, 40, () =>
        {
            var window = Show<Image>(720, 1280);
            window.Color = Blue;
            // Replaces the size in pixels by one in design units. At 40 / 1280 pixels a unit the
            // window is 22.5 x 20 pixels, so it spans columns 33.75 to 56.25 and rows 10 to 30.
            window.Rect.Size = new(720, 640);
            window.SceneObject.AddComponent<ClipArea>();
            var inner = Show<Image>(4000, 4000);
            inner.Color = Red;
            inner.Transform.SetParent(window.Transform);
        });
        // The design is 22.5 pixels wide here, and half of its height is 20.
        AssertClose(Red, screen[45, 20]);
        AssertClose(Red, screen[36, 12]);
        // Row 8 lies above the window and column 32 to the left of it, though the inner picture is
        // far larger than both.
        Assert.NotEqual(Red, screen[45, 8]);
        Assert.NotEqual(Red, screen[32, 20]);
    }

    private static T Show<T>(float width, float height) where T : Graphic, new()
    {
        // The first graphic of a scene creates the canvas, and later ones join it.
        var canvas = All<Canvas>.First ?? SceneObject.CreateRect("canvas").AddComponent<Canvas>();
        var shown = SceneObject.CreateRect("shown").AddComponent<T>();
        shown.Transform.SetParent(canvas.Transform);
        // Sizes are given in pixels.
        shown.Rect.Size = new Vector2(width, height) / Display.Scale;
        return shown;
    }

    private static void AddDot(Vector3 at, Color color)
    {
        var dot = new SceneObject("dot").AddComponent<Dot>();
        dot.Transform.Position = at;
        dot.Color = color;
    }

    /// <summary>
    /// Measures the distance over all four channels, opacity included.
    /// </summary>
    private static void AssertClose(Color wanted, Color seen) =>
        Assert.True(Vector4.Distance(wanted, seen) < 0.02f, $"{seen} instead of {wanted}");

    private sealed class Dot : Component, IFlat
    {
        public Color Color { get; set; }

        public int SortingLayer => 0;

        public int SortingOrder => 0;

        public void Draw(DrawList list, Camera? camera)
        {
            // A dot is 0.8 units wide, which is 8 pixels in the camera test, so the pixels checked
            // there lie well inside.
            const float Half = 0.4f;
            var (at, color) = (Transform.Position, Color.Packed);
            list.Use(Texture.White, Material.Default);
            // Asks for four corners, which make one quad, and fills them in order round its edge.
            var corners = list.AddQuads(4);
            corners[0] = new(at + new Vector3(-Half, -Half, 0), default, color);
            corners[1] = new(at + new Vector3(-Half, Half, 0), default, color);
            corners[2] = new(at + new Vector3(Half, Half, 0), default, color);
            corners[3] = new(at + new Vector3(Half, -Half, 0), default, color);
        }
    }
}
