using System.Numerics;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Canvases;

public enum ImageKind { Simple, Sliced, Tiled, Filled }

/// <summary>Shows a sprite, or a plain rectangle of its colour without one.</summary>
public class Image : Graphic
{
    // Along each side.
    private const int MostTiles = 100;

    private static readonly Rect Whole = new(0, 0, 1, 1);

    [Authored] public Sprite? Sprite { get; set => Set(ref field, value); }

    /// <summary>A sprite with borders is sliced even when it is called simple.</summary>
    [Authored] public ImageKind Kind { get; set => Set(ref field, value); }

    /// <summary>Keeps the sprite's proportions inside the rectangle.</summary>
    [Authored] public bool KeepAspect { get; set => Set(ref field, value); }

    [Authored] public FillMethod FillMethod { get; set => Set(ref field, value); }

    /// <summary>The side or corner a fill begins at; see <see cref="FillMethod"/>.</summary>
    [Authored] public int FillOrigin { get; set => Set(ref field, value); }

    [Authored] public bool FillClockwise { get; set => Set(ref field, value); } = true;

    /// <summary>How much a filled image shows, 0 to 1.</summary>
    [Authored] public float FillAmount { get; set => Set(ref field, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); } = 1;

    public override Vector2 NativeSize => Sprite?.Size ?? default;

    protected override void BuildMesh(GraphicMesh mesh)
    {
        var place = Rect.Rect;
        if (place.Width <= 0 || place.Height <= 0) return;
        var color = Color.Packed;
        mesh.Use(Sprite?.Texture ?? Texture.White);
        if (KeepAspect && Sprite != null) place = Inside(place, Sprite.Size);
        // A bar keeps its ends and is cut off where the fill ends.
        if (Kind == ImageKind.Filled && Sprite is { HasBorder: true } && FillMethod is (FillMethod.Horizontal or FillMethod.Vertical))
            BuildSlices(mesh, place, Sprite, color, FillShape.Straight(place, FillMethod, FillOrigin, FillAmount));
        else if (Kind == ImageKind.Filled) FillShape.Build(mesh, place, Sprite?.TexCoords ?? Whole, color, FillMethod, FillOrigin, FillClockwise, FillAmount);
        else if (Sprite == null) mesh.AddQuad(place, Whole, color);
        else if (Kind == ImageKind.Tiled) BuildTiles(mesh, place, Sprite, color);
        else if (Sprite.HasBorder) BuildSlices(mesh, place, Sprite, color, place);
        else mesh.AddQuad(place, Sprite.TexCoords, color);
    }

    // The pivot's side stays where it is.
    private Rect Inside(Rect place, Vector2 size)
    {
        var shown = size * Math.Min(place.Width / size.X, place.Height / size.Y);
        return new(place.Min + (place.Size - shown) * Rect.Pivot, shown);
    }

    private static void BuildSlices(GraphicMesh mesh, Rect place, Sprite sprite, uint color, Rect shown)
    {
        var border = sprite.Border / sprite.Density;
        // A rectangle smaller than its borders shrinks them.
        border *= Math.Min(1, Math.Min(place.Width / Math.Max(1e-3f, border.X + border.Z), place.Height / Math.Max(1e-3f, border.Y + border.W)));
        Span<float> x = [place.Min.X, place.Min.X + border.X, place.Max.X - border.Z, place.Max.X];
        Span<float> y = [place.Max.Y, place.Max.Y - border.Y, place.Min.Y + border.W, place.Min.Y];
        var tex = sprite.TexCoords;
        var cut = sprite.Border / new Vector4(sprite.Texture.Width, sprite.Texture.Height, sprite.Texture.Width, sprite.Texture.Height);
        Span<float> u = [tex.Min.X, tex.Min.X + cut.X, tex.Max.X - cut.Z, tex.Max.X];
        Span<float> v = [tex.Min.Y, tex.Min.Y + cut.Y, tex.Max.Y - cut.W, tex.Max.Y];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                AddPart(mesh, new(x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]),
                    new(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), color, shown);
    }

    /// <summary>Adds what is shown of a part, with its share of the picture.</summary>
    private static void AddPart(GraphicMesh mesh, Rect part, Rect tex, uint color, Rect shown)
    {
        var seen = part.Intersect(shown);
        if (seen.Width <= 0 || seen.Height <= 0) return;
        var start = new Vector2(seen.Min.X - part.Min.X, part.Max.Y - seen.Max.Y) / part.Size;
        mesh.AddQuad(seen, new(tex.Min + start * tex.Size, tex.Size * (seen.Size / part.Size)), color);
    }

    private static void BuildTiles(GraphicMesh mesh, Rect place, Sprite sprite, uint color)
    {
        var tex = sprite.TexCoords;
        // Tiny tiles on a wide ground are enlarged before there are too many of them.
        var size = Vector2.Max(sprite.Size, place.Size / MostTiles);
        for (var top = place.Max.Y; top > place.Min.Y; top -= size.Y)
            for (var left = place.Min.X; left < place.Max.X; left += size.X)
            {
                var shown = Vector2.Min(size, new(place.Max.X - left, top - place.Min.Y));
                mesh.AddQuad(new(left, top - shown.Y, shown.X, shown.Y), new(tex.Min, tex.Size * (shown / size)), color);
            }
    }
}
