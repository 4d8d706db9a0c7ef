/*
 * Paints one camera's view in steps: Begin draws shadows, models and outlines, Finish opens the
 * same picture for flat things and hands over the cost, and Show brings it to its target. A camera
 * without a target uses one picture, cameras with a target share the other, so such a camera has
 * to be shown before the next one begins.
 */
using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Graphics;
using Color = Zelk.Maths.Color;

namespace Zelk.Desktop.World;

/// <summary>Has the graphics card paint the world.</summary>
internal sealed class CardPainter : IWorldPainter
{
    private readonly WorldDrawer models = new();

    // Cameras draw into these; on the way to where they belong, edges are smoothed.
    private readonly WorldPicture world = new();
    private readonly WorldPicture inset = new();

    private DrawCost cost;

    public void Begin(Camera camera, Vector2 size, Color? ground)
    {
        // Drawing shadows binds the shadow map's framebuffer and viewport, so this has to come
        // before the picture is begun.
        models.Prepare(camera);
        var picture = PictureOf(camera);
        picture.Begin(size);
        if (ground is { } color) RenderTargets.Clear(color);
        else RenderTargets.ForgetDepth();
        Rlgl.EnableDepthTest();
        cost = models.Draw(camera, camera.ToView * camera.ToPicture);
        picture.Outline(camera, models.Seen, Quality.HasLines);
    }

    public DrawCost Finish(Camera camera, RenderTexture? target)
    {
        PictureOf(camera).BeginFlats();
        return cost;
    }

    public void Show(Camera camera, RenderTexture? target) => PictureOf(camera).Show(target, camera.PixelSize, darkCorners: camera.Target == null);

    private WorldPicture PictureOf(Camera camera) => camera.Target == null ? world : inset;
}
