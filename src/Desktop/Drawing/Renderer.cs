using System.Numerics;
using System.Runtime.CompilerServices;
using Raylib_cs;
using Zelk.Canvases;
using Zelk.Desktop.World;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;
using Color = Zelk.Maths.Color;

namespace Zelk.Desktop.Drawing;

/// <summary>Draws a frame: what each camera sees, in their order, and the canvases on top.</summary>
/// <param name="models">Draws the solid world; none leaves it out.</param>
internal sealed class Renderer(WorldDrawer? models = null)
{
    private static readonly Color Backdrop = new(0.086f, 0.063f, 0.157f);

    private readonly FlatDrawer flat = new(new EffectStore());
    private readonly ConditionalWeakTable<Camera, FlatOrder> orders = [];
    private readonly List<Camera> cameras = [];

    // Cameras draw into these; on the way to where they belong, edges are smoothed.
    private readonly WorldPicture world = new();
    private readonly WorldPicture inset = new();

    /// <summary>Of the last picture.</summary>
    public DrawCost Cost { get; private set; }

    /// <param name="screen">Takes the picture instead of the window.</param>
    public void Draw(RenderTexture? screen = null)
    {
        flat.DrawCalls = 0;
        Cost = default;
        cameras.Clear();
        cameras.AddRange(All<Camera>.Running);
        cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        foreach (var camera in cameras)
            DrawCamera(camera);
        var hasWorld = world.Show(screen, Display.PixelSize, darkCorners: true);
        Bind(screen);
        if (!hasWorld) Clear(Backdrop);
        DrawCanvases();
        Bind(null);
        Cost += new DrawCost(flat.DrawCalls, 0, 0);
    }

    private static void Bind(RenderTexture? target)
    {
        if (target == null)
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
            return;
        }
        Rlgl.EnableFramebuffer(RenderTargets.Of(target).Framebuffer);
        Rlgl.Viewport(0, 0, target.Width, target.Height);
    }

    private static void Clear(Color color)
    {
        var packed = color.Packed;
        Rlgl.ClearColor((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
        Rlgl.ClearScreenBuffers();
    }

    private void DrawCamera(Camera camera)
    {
        models?.Prepare(camera);
        var picture = camera.Target == null ? world : inset;
        var isFirst = picture.Begin(Vector2.Max(Vector2.One, camera.PixelSize * (camera.Target == null ? Quality.Resolution : 1)));
        if (isFirst || camera.Background != null)
        {
            Clear(camera.Background ?? (camera.Target == null ? Backdrop : Color.Clear));
        }
        else
        {
            // The picture so far stays, but nothing in it hides what this camera sees.
            Rlgl.ColorMask(false, false, false, false);
            Rlgl.ClearScreenBuffers();
            Rlgl.ColorMask(true, true, true, true);
        }
        var toClip = camera.ToView * camera.ToPicture;
        Rlgl.EnableDepthTest();
        Cost += models?.Draw(camera, toClip) ?? default;
        if (models != null) picture.Outline(camera, models.Seen, Quality.HasLines);
        picture.BeginFlats();
        flat.Draw(orders.GetValue(camera, static _ => new FlatOrder()).Draw(camera), toClip, null);
        Rlgl.DisableDepthTest();
        if (camera.Target != null) inset.Show(camera.Target, camera.PixelSize, darkCorners: false);
    }

    private void DrawCanvases()
    {
        var size = Display.CanvasSize;
        var toClip = Matrix4x4.CreateScale(2 / size.X, 2 / size.Y, 0.0001f);
        flat.Draw(CanvasSystem.Draw(), toClip, static clip => new Rect(CanvasSpace.ToScreen(clip.Min), clip.Size * Display.Scale));
    }
}
