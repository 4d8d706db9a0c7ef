using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Graphics;
using Zelk.Graphics.Models;
using Color = Zelk.Maths.Color;

namespace Zelk.Desktop.Painting;

/// <summary>
/// Paints the world on all cores of the processor, for computers without a graphics card: there, the system would work through the same
/// triangles pass by pass, and finish each before the next may read it.
/// </summary>
internal sealed unsafe class CorePainter : IWorldPainter
{
    // More would wait for each other longer than they help.
    private const int MostWorkers = 16;

    private readonly View view = new();
    private readonly ModelList seen = new();
    private readonly Store<Vector4> rows = new();
    private readonly FigureList inPicture = new(), withShadow = new();
    private readonly PictureFigures figures;
    private readonly ShadowFigures shadows;
    private readonly SunMap sun;
    private readonly PixelStore pixels;
    private readonly PaintedPicture picture;
    private readonly Crew crew;
    private Color? backdrop;
    private DrawCost cost;

    public CorePainter()
    {
        figures = new(view, inPicture, rows);
        shadows = new(view, withShadow, rows);
        (sun, pixels) = (new(view), new(view));
        picture = new(view, pixels);
        var workers = Math.Min(Environment.ProcessorCount, MostWorkers);
        crew = new(workers, new StagePair(figures, shadows), new SunMapPainter(view, sun, shadows), new SunMapBlur(view, sun), new StripStage(workers, view, figures, sun, pixels));
    }

    /// <summary>Whether this processor can do it fast enough.</summary>
    public static bool IsSupported => Eights.AreSupported;

    public void Begin(Camera camera, Vector2 size, Color? ground)
    {
        // Whoever wanted the last picture may have given up on it.
        crew.Wait();
        backdrop = ground;
        seen.Collect(camera, Quality.HasShadows ? Light.Of(camera).Direction : null);
        cost = default;
        view.Look(camera, size, ground ?? Color.Clear, seen.WidestLine);
        // The list may change before all is painted.
        seen.Rows.CopyTo(new(rows.Fit(seen.Rows.Length), seen.Rows.Length));
        ListFigures();
        figures.Begin();
        shadows.Begin();
        sun.Begin();
        pixels.Begin();
        crew.Start();
    }

    public DrawCost Finish(Camera camera, RenderTexture? target)
    {
        picture.Send();
        crew.Wait();
        RenderTargets.Bind(target);
        if (backdrop is { } color) RenderTargets.Clear(color);
        else RenderTargets.ForgetDepth();
        Rlgl.EnableDepthTest();
        picture.Draw(camera.PixelSize, isSeeThrough: backdrop == null);
        return cost;
    }

    public void Show(Camera camera, RenderTexture? target)
    {
        // It was painted where it belongs.
    }

    private void ListFigures()
    {
        inPicture.Clear();
        withShadow.Clear();
        foreach (var group in seen.Groups)
        {
            Add(inPicture, group.Rig[group.Detail], group, group.Count);
            if (view.HasShadows && group.CastsShadow) Add(withShadow, group.Rig[Detail.Shadow], group, group.CasterCount);
        }
    }

    private void Add(FigureList list, Graphics.Models.Mesh mesh, in ModelGroup group, int count)
    {
        if (count == 0 || mesh.Indices.Length == 0) return;
        list.Add(EightMesh.Of(mesh), group.FirstRow, group.RowsEach, count, areCut: list == inPicture && group.ReachesEye);
        cost += new DrawCost(0, mesh.Vertices.Length * count, mesh.Indices.Length / 3 * count);
    }
}
