using System.Numerics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Graphics.Flats;

public enum SpriteMode { Simple, Sliced, Tiled }

/// <summary>A sprite in the world, standing on its object's x and y axes: soldiers, marks on the ground, signs.</summary>
public sealed class WorldSprite : Flat
{
    /// <summary>A world unit is this many design units of a sprite.</summary>
    public const float UnitsPerMeter = 100;

    private const float Shine = 0.35f;

    private uint color;

    [Authored] public Sprite? Sprite { get; set; }

    [Authored] public Color Color { get; set; } = Color.White;

    [Authored] public bool FlipX { get; set; }

    [Authored] public SpriteMode Mode { get; set; }

    /// <summary>In world units, for sliced and tiled sprites; simple ones have the sprite's own size.</summary>
    [Authored] public Vector2 DrawSize { get; set; } = Vector2.One;

    /// <summary>The point that lies on the object, as a fraction of the size from the lower left; the sprite's own when not set.</summary>
    [Authored] public Vector2? Origin { get; set; }

    /// <summary>Turns to the camera whatever the object's rotation.</summary>
    [Authored] public bool FacesCamera { get; set; }

    /// <summary>What stands no farther than this before it lets it shine through, faintly. In world units.</summary>
    [Authored] public float ShinesThrough { get; set; }

    public override void Draw(DrawList list, Camera? camera)
    {
        if (Sprite == null || Color.A <= 0) return;
        var size = Mode == SpriteMode.Simple ? Sprite.Size / UnitsPerMeter : DrawSize;
        var place = Transform.ToWorld;
        if (FacesCamera && camera != null)
            place = Matrix4x4.CreateScale(Transform.WorldScale) * Matrix4x4.CreateFromQuaternion(camera.Transform.Rotation)
                * Matrix4x4.CreateTranslation(Transform.Position);
        list.Use(Sprite.Texture, Look);
        color = Color.Packed;
        Add(list, place, size);
        if (ShinesThrough <= 0 || camera is not { IsOrthographic: false }) return;
        // It looks the same from nearer to the eye, where it is smaller.
        var eye = camera.Transform.Position;
        color = Color.Fade(color, Shine);
        Add(list, place * Matrix4x4.CreateScale(1 - ShinesThrough / Math.Max(Vector3.Distance(eye, Transform.Position), ShinesThrough), eye), size);
    }

    private void Add(DrawList list, in Matrix4x4 place, Vector2 size)
    {
        var low = -(Origin ?? Sprite!.Pivot) * size;
        switch (Mode)
        {
            case SpriteMode.Simple: AddQuad(list, place, new(low, size), Sprite!.TexCoords); break;
            case SpriteMode.Sliced: AddSliced(list, place, low, size); break;
            case SpriteMode.Tiled: AddTiled(list, place, low, size); break;
        }
    }

    private void AddSliced(DrawList list, in Matrix4x4 place, Vector2 low, Vector2 size)
    {
        var border = Sprite!.Border;
        var unit = 1 / (Sprite.Density * UnitsPerMeter);
        // Borders shrink together when there is no room for them.
        var fit = Math.Min(1, Math.Min(size.X / Math.Max((border.X + border.Z) * unit, 1e-6f), size.Y / Math.Max((border.Y + border.W) * unit, 1e-6f)));
        ReadOnlySpan<float> xs = [0, border.X * unit * fit, size.X - border.Z * unit * fit, size.X];
        ReadOnlySpan<float> ys = [0, border.W * unit * fit, size.Y - border.Y * unit * fit, size.Y];
        var (tex, texture) = (Sprite.TexCoords, Sprite.Texture);
        ReadOnlySpan<float> us = [tex.Min.X, tex.Min.X + border.X / texture.Width, tex.Max.X - border.Z / texture.Width, tex.Max.X];
        ReadOnlySpan<float> vs = [tex.Max.Y, tex.Max.Y - border.W / texture.Height, tex.Min.Y + border.Y / texture.Height, tex.Min.Y];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                if (xs[column + 1] > xs[column] && ys[row + 1] > ys[row])
                    AddQuad(list, place, new(low.X + xs[column], low.Y + ys[row], xs[column + 1] - xs[column], ys[row + 1] - ys[row]),
                        new(us[column], vs[row + 1], us[column + 1] - us[column], vs[row] - vs[row + 1]));
    }

    private void AddTiled(DrawList list, in Matrix4x4 place, Vector2 low, Vector2 size)
    {
        var tile = Vector2.Max(Sprite!.Size / UnitsPerMeter, new(0.01f));
        var tex = Sprite.TexCoords;
        for (var y = 0f; y < size.Y - 1e-4f; y += tile.Y)
            for (var x = 0f; x < size.X - 1e-4f; x += tile.X)
            {
                // The last tiles are cut.
                var part = Vector2.Min(tile, size - new Vector2(x, y));
                var share = part / tile;
                AddQuad(list, place, new(low + new Vector2(x, y), part), new(tex.Min.X, tex.Max.Y - tex.Height * share.Y, tex.Width * share.X, tex.Height * share.Y));
            }
    }

    private void AddQuad(DrawList list, in Matrix4x4 place, Rect at, Rect tex)
    {
        var corners = list.AddQuads(4);
        var (left, right) = FlipX ? (-at.Min.X, -at.Max.X) : (at.Min.X, at.Max.X);
        corners[0] = new(Vector3.Transform(new(left, at.Min.Y, 0), place), new(tex.Min.X, tex.Max.Y), color);
        corners[1] = new(Vector3.Transform(new(left, at.Max.Y, 0), place), tex.Min, color);
        corners[2] = new(Vector3.Transform(new(right, at.Max.Y, 0), place), new(tex.Max.X, tex.Min.Y), color);
        corners[3] = new(Vector3.Transform(new(right, at.Min.Y, 0), place), tex.Max, color);
    }
}
