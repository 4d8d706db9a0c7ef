/*
 * Builds the label's mesh from the arranged text. BuildMesh arranges first, as AddLetters reads
 * the layout's items and lines, then adds up to three passes: shadow, outline and the letters
 * themselves. AddLetters places sprites and fetches letter pictures from GlyphAtlas, and AddLetter
 * colours and slants each quad.
 */
using System.Numerics;
using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Maths;
using Zelk.Platform;

namespace Zelk.Texts;

public partial class Label
{
    protected override void BuildMesh(GraphicMesh mesh)
    {
        if (text.Length == 0) return;
        var size = Arrange();
        // The shadow is as wide as the outline and fades with the label's own alpha. Y is negated
        // because the mesh's y runs upward, so a positive offset drops the shadow.
        if (ShadowOffset != default) AddLetters(mesh, size, OutlineWidth, ShadowColor with { A = ShadowColor.A * Color.A }, new(ShadowOffset.X, -ShadowOffset.Y));
        if (OutlineWidth > 0) AddLetters(mesh, size, OutlineWidth, OutlineColor with { A = OutlineColor.A * Color.A }, default);
        AddLetters(mesh, size, 0, null, default);
    }

    /// <summary>Adds a quad for each letter.</summary>
    /// <param name="mesh">What is built.</param>
    /// <param name="size">Of the whole text.</param>
    /// <param name="outline">How far the letters reach beyond themselves.</param>
    /// <param name="even">One colour for all; none gives each its own, and shows the pictures.</param>
    /// <param name="offset">Moves all.</param>
    private void AddLetters(GraphicMesh mesh, Vector2 size, float outline, Color? even, Vector2 offset)
    {
        var scale = Display.Scale;
        // The atlas counts in quarters of a pixel: an outline of 1.5 at scale 2 is 12 steps. At
        // least 2, so a thin outline keeps half a pixel.
        var outlineSteps = outline > 0 ? Math.Max(2, (int)MathF.Round(outline * scale * 4)) : 0;
        var items = Layout.Items;
        // A negative count shows everything. Sprites and blanks count as characters too.
        var shown = VisibleCharacters < 0 ? items.Length : Math.Min(VisibleCharacters, items.Length);
        var (line, left, middle) = (-1, 0f, 0f);
        for (var i = 0; i < shown; i++)
        {
            ref readonly var item = ref items[i];
            // Starting at -1 makes the first item fetch its line's position; later items reuse it
            // until the line changes.
            if (item.Line != line)
            {
                line = item.Line;
                (left, middle) = (LeftOf(Layout.Lines[line]), MiddleOf(line, size));
            }
            if (item.Sprite is { } sprite)
            {
                if (even != null) continue;
                mesh.Use(sprite.Texture);
                var height = item.Size * 1.15f;
                mesh.AddQuad(new(left + item.X + offset.X, middle - height / 2 + offset.Y, item.Advance, height), sprite.TexCoords, (Color.White with { A = Color.A }).Packed);
                continue;
            }
            if (item.Font == null || item.IsBlank) continue;
            var pixels = PixelsFor(item.Size * scale);
            var picture = GlyphAtlas.Get(item.Font, item.Glyph, pixels, outlineSteps);
            if (picture.Texture == null) continue;

            // Letters stand on whole pixels; only then are they sharp.
            var unit = item.Size / pixels;
            // The pen is snapped before the picture's own bearing and the offset are added, so all
            // passes share one pen position. Unit turns atlas pixels back into label units: size
            // 13 at scale 1.1 is drawn at 14 pixels, so unit is 13/14.
            var baseline = Snap(middle - item.TextSize * TextLayout.MiddleAboveBaseline, scale);
            var x = Snap(left + item.X, scale) + picture.Left * unit + offset.X;
            var y = baseline + (picture.Top - picture.Height) * unit + offset.Y;
            mesh.Use(picture.Texture);
            AddLetter(mesh, new(x, y, picture.Width * unit, picture.Height * unit), picture.TexCoords, item, even);
        }
    }

    private void AddLetter(GraphicMesh mesh, Rect place, Rect tex, in TextItem item, Color? even)
    {
        // The pass's even colour comes first, then the letter's own, then the label's. Corner
        // colours apply just to letters without a colour of their own.
        var color = even?.Packed ?? (item.Color is { } own ? WithAlpha(own) : Color.Packed);
        var (lowerLeft, upperLeft, upperRight, lowerRight) = (color, color, color, color);
        if (even == null && item.Color == null && UseCornerColors)
            (lowerLeft, upperLeft, upperRight, lowerRight) =
                ((BottomLeftColor * Color).Packed, (TopLeftColor * Color).Packed, (TopRightColor * Color).Packed, (BottomRightColor * Color).Packed);
        var slant = item.IsItalic ? place.Height * 0.2f : 0;
        var (min, max, texMin, texMax) = (place.Min, place.Max, tex.Min, tex.Max);
        // The texture's y runs down while the mesh's runs up, so lower corners take texMax.Y.
        // Slant moves the upper corners alone.
        mesh.AddQuad(
            new(new(min, 0), new(texMin.X, texMax.Y), lowerLeft),
            new(new(min.X + slant, max.Y, 0), texMin, upperLeft),
            new(new(max.X + slant, max.Y, 0), new(texMax.X, texMin.Y), upperRight),
            new(new(max.X, min.Y, 0), texMax, lowerRight));
    }

    /// <summary>
    /// Alpha is the top byte; 0.5 rounds it. An alpha of 255 at half opacity becomes 128.
    /// </summary>
    private uint WithAlpha(uint color) => color & 0xFFFFFF | (uint)((color >> 24) * Color.A + 0.5f) << 24;

    // Large letters are drawn at few sizes: a growing number would fill the atlas otherwise.
    private static int PixelsFor(float pixels) => pixels <= 48 ? Math.Max(6, (int)MathF.Round(pixels)) : (int)MathF.Round(pixels / 4) * 4;

    /// <summary>
    /// Rounds in screen pixels: 10.3 at scale 2 becomes 21 pixels, so 10.5.
    /// </summary>
    private static float Snap(float value, float scale) => MathF.Round(value * scale) / scale;
}
