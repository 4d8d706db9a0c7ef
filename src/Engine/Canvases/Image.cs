using System.Numerics;
using Zelk.Graphics;
using Zelk.Layouts;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Canvases;

public enum ImageKind { Simple, Sliced, Tiled, Filled }

/// <summary>Shows a sprite, or a plain rectangle of its colour without one.</summary>
public class Image : Graphic, ILayoutSized
{
    [Authored]
    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            MarkStale();
            LayoutSolver.Mark(SceneObject?.Transform as RectTransform);
        }
    }

    /// <summary>A sprite with borders is sliced even when it is called simple.</summary>
    [Authored] public ImageKind Kind { get; set { field = value; MarkStale(); } }

    /// <summary>Keeps the sprite's proportions inside the rectangle.</summary>
    [Authored] public bool KeepAspect { get; set { field = value; MarkStale(); } }

    [Authored] public FillMethod FillMethod { get; set { field = value; MarkStale(); } }

    /// <summary>The side or corner a fill begins at; see <see cref="FillMethod"/>.</summary>
    [Authored] public int FillOrigin { get; set { field = value; MarkStale(); } }

    [Authored] public bool FillClockwise { get; set { field = value; MarkStale(); } } = true;

    /// <summary>How much a filled image shows, 0 to 1.</summary>
    [Authored]
    public float FillAmount
    {
        get;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (field == value) return;
            field = value;
            MarkStale();
        }
    } = 1;

    public int LayoutPriority => -1;

    /// <summary>Gives the rectangle the sprite's own size.</summary>
    public void SetNativeSize()
    {
        if (Sprite is not { } sprite) return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.SizeOffset = sprite.Size;
    }

    public LayoutSize GetLayoutSize(bool isVertical) =>
        Sprite is { } sprite ? new(0, isVertical ? sprite.Size.Y : sprite.Size.X) : LayoutSize.None;

    protected override void BuildMesh(GraphicMesh mesh)
    {
        var place = Rect.Rect;
        var color = Color.Packed;
        if (Sprite is not { } sprite)
        {
            mesh.Use(Texture.White);
            if (Kind == ImageKind.Filled) FillShape.Build(mesh, place, new(0, 0, 1, 1), color, FillMethod, FillOrigin, FillClockwise, FillAmount);
            else mesh.AddQuad(place, new(0, 0, 1, 1), color);
            return;
        }
        mesh.Use(sprite.Texture);
        if (KeepAspect) place = Inside(place, sprite.Size);
        switch (Kind)
        {
            case ImageKind.Filled:
                FillShape.Build(mesh, place, sprite.TexCoords, color, FillMethod, FillOrigin, FillClockwise, FillAmount);
                break;
            case ImageKind.Tiled:
                BuildTiles(mesh, place, sprite, color);
                break;
            default:
                if (sprite.HasBorder) BuildSlices(mesh, place, sprite, color);
                else mesh.AddQuad(place, sprite.TexCoords, color);
                break;
        }
    }

    private static Rect Inside(Rect place, Vector2 size)
    {
        var scale = Math.Min(place.Width / size.X, place.Height / size.Y);
        var shown = size * scale;
        return new(place.Center - shown / 2, shown);
    }

    private static void BuildSlices(GraphicMesh mesh, Rect place, Sprite sprite, uint color)
    {
        var border = sprite.Border / sprite.Density;
        // A rectangle smaller than its borders shrinks them.
        var scale = Math.Min(1, Math.Min(place.Width / Math.Max(1e-3f, border.X + border.Z), place.Height / Math.Max(1e-3f, border.Y + border.W)));
        border *= scale;
        Span<float> x = [place.Min.X, place.Min.X + border.X, place.Max.X - border.Z, place.Max.X];
        Span<float> y = [place.Max.Y, place.Max.Y - border.Y, place.Min.Y + border.W, place.Min.Y];
        var tex = sprite.TexCoords;
        var cut = sprite.Border / new Vector4(sprite.Texture.Width, sprite.Texture.Height, sprite.Texture.Width, sprite.Texture.Height);
        Span<float> u = [tex.Min.X, tex.Min.X + cut.X, tex.Max.X - cut.Z, tex.Max.X];
        Span<float> v = [tex.Min.Y, tex.Min.Y + cut.Y, tex.Max.Y - cut.W, tex.Max.Y];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                if (x[column + 1] > x[column] && y[row] > y[row + 1])
                    mesh.AddQuad(
                        new(x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]),
                        new(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), color);
    }

    private static void BuildTiles(GraphicMesh mesh, Rect place, Sprite sprite, uint color)
    {
        var size = Vector2.Max(sprite.Size, Vector2.One);
        var tex = sprite.TexCoords;
        for (var top = place.Max.Y; top > place.Min.Y; top -= size.Y)
            for (var left = place.Min.X; left < place.Max.X; left += size.X)
            {
                var shown = Vector2.Min(size, new(place.Max.X - left, top - place.Min.Y));
                mesh.AddQuad(new(left, top - shown.Y, shown.X, shown.Y), new(tex.Min, tex.Size * (shown / size)), color);
            }
    }
}
