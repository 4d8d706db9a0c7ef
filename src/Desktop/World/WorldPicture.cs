using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Graphics;
using Zelk.Graphics.Models;

namespace Zelk.Desktop.World;

/// <summary>What cameras draw into, before its edges are smoothed on the way to the screen or to their texture.</summary>
internal sealed class WorldPicture
{
    private readonly WorldShader thinLines = new("quad", "outline");
    private readonly WorldShader wideLines = new("quad", "outline", "WIDE");
    private readonly WorldShader edges = new("quad", "edges");
    private readonly WorldShader copy = new("quad", "edges", "FLAT");
    private readonly WorldShader enlarged = new("quad", "edges", "ENLARGED");
    private readonly ScreenQuad quad = new();
    private readonly PictureCells outlined = new();
    private readonly PictureCells solid = new();
    private WorldBuffers buffers = new(1, 1);
    private bool isEmpty = true;

    private Vector2 Size => new(buffers.Width, buffers.Height);

    /// <summary>Has the next camera draw its models here.</summary>
    public void Begin(Vector2 size)
    {
        if (buffers.Width != (int)size.X || buffers.Height != (int)size.Y)
        {
            buffers.Free();
            buffers = new((int)size.X, (int)size.Y);
        }
        // Several cameras may draw before the picture is shown.
        if (isEmpty) solid.Begin(Size);
        isEmpty = false;
        Rlgl.EnableFramebuffer(buffers.ForModels);
        Rlgl.Viewport(0, 0, buffers.Width, buffers.Height);
    }

    /// <summary>Draws the lines around the models.</summary>
    /// <param name="camera">Who saw the models.</param>
    /// <param name="models">What it saw.</param>
    /// <param name="hasLines">False only has the models' edges smoothed.</param>
    public void Outline(Camera camera, ModelList models, bool hasLines)
    {
        var widest = models.WidestLine;
        solid.Mark(camera, models.Spheres, widest + 1);
        if (hasLines && widest > 0)
        {
            Rlgl.EnableFramebuffer(buffers.ForLines);
            Rlgl.DisableDepthTest();
            Rlgl.DisableColorBlend();
            var outline = widest > ModelList.ThinnestLine ? wideLines : thinLines;
            outline.Use();
            outline.Set("pixel", new Vector3(1f / buffers.Width, 1f / buffers.Height, 0));
            outline.SetTexture("depths", 1, buffers.Depth);
            // What a step is in the depth's own numbers: they grow with the distance's reciprocal.
            var (near, far) = (camera.Near, camera.Far);
            ScreenQuad.Use(outline, buffers.Lines, camera.IsOrthographic
                ? new(widest, 0, 0, WorldLook.LeastStep / (far - near)) : new(widest, far / (far - near), WorldLook.LeastStep * (far - near) / (far * near), 0));
            outlined.Begin(Size);
            outlined.Mark(camera, models.Outlined, widest + 1);
            outlined.Draw(marked: true);
            Rlgl.EnableColorBlend();
            Rlgl.DisableShader();
        }
    }

    /// <summary>Has flat things come next.</summary>
    public void BeginFlats()
    {
        Rlgl.EnableFramebuffer(buffers.ForFlats);
        Rlgl.EnableDepthTest();
    }

    /// <param name="target">None is the window.</param>
    /// <param name="size">How many pixels it has.</param>
    /// <param name="darkCorners">Draws the eye to the middle.</param>
    public void Show(RenderTexture? target, Vector2 size, bool darkCorners)
    {
        isEmpty = true;
        RenderTargets.Bind(target);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        var parameters = new Vector4(1f / buffers.Width, 1f / buffers.Height, darkCorners ? 1 : 0, 0);
        if (size == Size)
        {
            ScreenQuad.Use(edges, buffers.Picture, parameters);
            solid.Draw(marked: true);
            ScreenQuad.Use(copy, buffers.Picture, parameters);
            solid.Draw(marked: false);
        }
        else
        {
            quad.Draw(enlarged, buffers.Picture, parameters);
        }
        Rlgl.EnableColorBlend();
        Rlgl.DisableShader();
    }
}
