using System.Numerics;
using System.Runtime.CompilerServices;
using Raylib_cs;
using Zelk.Canvases;
using Zelk.Desktop.Painting;
using Zelk.Desktop.World;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;
using Color = Zelk.Maths.Color;

namespace Zelk.Desktop.Drawing;

/// <summary>Draws a frame: what each camera sees, in their order, and the canvases on top.</summary>
/// <param name="hasCard">Whether a graphics card paints the world; without one the processor's cores do it sooner by themselves.</param>
internal sealed class Renderer(bool hasCard)
{
    private static readonly Color Backdrop = new(0.086f, 0.063f, 0.157f);

    private readonly FlatDrawer flat = new(new EffectStore());
    private readonly ConditionalWeakTable<Camera, FlatOrder> orders = [];
    private readonly List<Camera> cameras = [];
    private readonly IWorldPainter? cores = hasCard || !CorePainter.IsSupported ? null : new CorePainter();
    private IWorldPainter? card = hasCard || !CorePainter.IsSupported ? new CardPainter() : null;
    private DrawList? canvases;

    /// <summary>Of the last picture.</summary>
    public DrawCost Cost { get; private set; }

    /// <summary>How many of its corners belong to the world, and not to portraits on panels.</summary>
    public int WorldCorners { get; private set; }

    /// <param name="screen">Takes the picture instead of the window.</param>
    public void Draw(RenderTexture? screen = null)
    {
        flat.DrawCalls = 0;
        (Cost, WorldCorners) = (default, 0);
        canvases = null;
        cameras.Clear();
        cameras.AddRange(All<Camera>.Running);
        cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        // Those that share a picture need one painter.
        var painter = PainterFor(isFlat: cameras.Exists(static camera => camera is { Target: null, IsOrthographic: true }));
        Camera? last = null;
        foreach (var camera in cameras)
        {
            if (camera.Target is { } target)
            {
                var own = PainterFor(camera.IsOrthographic);
                DrawCamera(own, camera, camera.PixelSize, camera.Background ?? Color.Clear, target);
                own.Show(camera, target);
            }
            else
            {
                WorldCorners += DrawCamera(painter, camera, camera.PixelSize * Quality.Resolution, camera.Background ?? (last == null ? Backdrop : null), screen).Corners;
                last = camera;
            }
        }
        if (last != null) painter.Show(last, screen);
        RenderTargets.Bind(screen);
        if (last == null) RenderTargets.Clear(Backdrop);
        DrawCanvases();
        RenderTargets.Bind(null);
        Cost += new DrawCost(flat.DrawCalls, 0, 0);
    }

    // The cores only know worlds with depth. What is seen without has few models, and is soon drawn.
    private IWorldPainter PainterFor(bool isFlat) => isFlat || cores == null ? card ??= new CardPainter() : cores;

    private DrawCost DrawCamera(IWorldPainter painter, Camera camera, Vector2 size, Color? ground, RenderTexture? target)
    {
        painter.Begin(camera, Vector2.Max(Vector2.One, size), ground);
        // Meanwhile the painter is at work.
        var flats = orders.GetValue(camera, static _ => new FlatOrder()).Draw(camera);
        canvases ??= CanvasSystem.Draw();
        var cost = painter.Finish(camera, target);
        Cost += cost;
        flat.Draw(flats, camera.ToView * camera.ToPicture, null);
        Rlgl.DisableDepthTest();
        return cost;
    }

    private void DrawCanvases()
    {
        var size = Display.CanvasSize;
        var toClip = Matrix4x4.CreateScale(2 / size.X, 2 / size.Y, 0.0001f);
        flat.Draw(canvases ?? CanvasSystem.Draw(), toClip, static clip => new Rect(CanvasSpace.ToScreen(clip.Min), clip.Size * Display.Scale));
    }
}
