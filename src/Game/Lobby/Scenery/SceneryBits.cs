using Zelk.Canvases;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>Many small things in the air, such as leaves, petals, fireflies or glints: each comes into being somewhere, wanders and fades away.</summary>
public sealed class SceneryBits : Graphic
{
    /// <summary>All from one atlas.</summary>
    [Authored] private List<Sprite> sprites = [];

    [Authored] private int count = 12;

    /// <summary>Smallest and largest, in design units.</summary>
    [Authored] private Vector2 bitSize = new(12, 24);

    /// <summary>Design units a second.</summary>
    [Authored] private Vector2 speed;

    /// <summary>How far it strays from its way.</summary>
    [Authored] private float stray = 20;

    /// <summary>Degrees a second.</summary>
    [Authored] private float spin;

    /// <summary>How long each one lives.</summary>
    [Authored] private float seconds = 6;

    protected override void OnUpdate() => MarkStale();

    protected override void BuildMesh(GraphicMesh mesh)
    {
        if (sprites.Count == 0) return;
        mesh.Use(sprites[0].Texture);
        for (var i = 0; i < count; i++)
            Add(mesh, i);
    }

    private static float Draw(int thing, int life, int what)
    {
        var bits = (uint)(thing * 73856093 ^ life * 19349663 ^ what * 83492791);
        bits = (bits ^ bits >> 15) * 0x2C1B3C6D;
        bits = (bits ^ bits >> 12) * 0x297A2D39;
        return (bits >> 8) / (float)(1 << 24);
    }

    // Where a bit is follows from the time alone, so nothing has to be remembered.
    private void Add(GraphicMesh mesh, int thing)
    {
        var lives = Clock.UnscaledTime / seconds + thing / (float)count + 1;
        var life = (int)lives;
        var age = lives - life;
        var around = Rect.Rect;
        var start = around.Min + new Vector2(Draw(thing, life, 0), Draw(thing, life, 1)) * around.Size;
        var wave = MathF.Tau * (age * 1.5f + Draw(thing, life, 2));
        var at = start + speed * (age - 0.5f) * seconds + stray * new Vector2(MathF.Sin(wave), 0.4f * MathF.Cos(wave * 1.3f));
        var half = 0.5f * float.Lerp(bitSize.X, bitSize.Y, Draw(thing, life, 3));
        var angle = (Draw(thing, life, 4) * 360 + spin * age * seconds) * MathF.PI / 180;
        var sprite = sprites[thing % sprites.Count];
        var color = Zelk.Maths.Color.Fade(Color.Packed, MathF.Sin(age * MathF.PI));
        var (up, right) = (new Vector2(-MathF.Sin(angle), MathF.Cos(angle)) * half, new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * half);
        var (min, max) = (sprite.TexCoords.Min, sprite.TexCoords.Max);
        mesh.AddQuad(
            new(new(at - right - up, 0), new(min.X, max.Y), color),
            new(new(at - right + up, 0), min, color),
            new(new(at + right + up, 0), new(max.X, min.Y), color),
            new(new(at + right - up, 0), max, color));
    }
}
