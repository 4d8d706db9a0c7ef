using System.Numerics;
using Raylib_cs;
using Zelk.Canvases;
using Zelk.Desktop.World;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Desktop.Drawing;

/// <summary>Draws a frame: what each camera sees, in their order, and the canvases on top.</summary>
internal sealed class Renderer
{
    private readonly TextureStore textures = new();
    private readonly List<Camera> cameras = [];
    private readonly FlatDrawer flat;
    private readonly WorldDrawer world;
    private readonly WorldPicture picture = new();
    private readonly WorldPicture texturePicture = new();
    private readonly Action<Camera> aim;

    public Renderer()
    {
        flat = new FlatDrawer(textures, new ShaderStore());
        world = new WorldDrawer(flat);
        aim = Aim;
    }

    public int DrawCalls { get => flat.DrawCalls; set => flat.DrawCalls = value; }

    public void Draw()
    {
        cameras.Clear();
        cameras.AddRange(All<Camera>.Running);
        cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        foreach (var camera in cameras)
            DrawCamera(camera);
        picture.Show();
        DrawCanvases();
        textures.Clean();
    }

    private void DrawCamera(Camera camera)
    {
        Aim(camera);
        if (camera.Background is { } color)
        {
            var packed = color.Packed;
            Rlgl.ClearColor((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
            Rlgl.ClearScreenBuffers();
        }
        world.Draw(camera, aim);
        if (camera.Target is { } target) texturePicture.Show(target);
    }

    private void Aim(Camera camera)
    {
        if (camera.Target is { } target) texturePicture.Begin(target.Width, target.Height);
        else picture.Begin(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    private void DrawCanvases()
    {
        var size = Display.CanvasSize;
        var toClip = Matrix4x4.CreateScale(2 / size.X, 2 / size.Y, 0.0001f);
        Rlgl.DisableDepthTest();
        flat.Draw(CanvasSystem.Draw(), toClip, static clip => new Rect(CanvasSpace.ToScreen(clip.Min), clip.Size * Display.Scale));
    }
}
