/*
 * Adds the quads of one label's text to a mesh, in up to three passes over the same lines.
 * PaintBelow lays down the shadow and then the outline, and PaintLetters has to follow it for the
 * letters to lie on top. Each pass runs through Paint, which takes a line's start from StartOf,
 * moves a pen along the line and hands the items to AddLetter or AddSprite. PlaceOf uses the same
 * StartOf, so a cursor lines up with the letters. Positions are in design units with y growing
 * upward; only AddLetter turns them into atlas pixels and back.
 */
using System.Numerics;
using Zelk.Canvases;
using Zelk.Glyphs;
using Zelk.Maths;

namespace Zelk.Texts;

/// <summary>Turns a laid out text into quads, one a letter, cut from the glyph atlas pixel by pixel.</summary>
internal readonly ref struct TextPainter
{
    private const float Slant = 0.2f;
    private const float BoldGrowth = 0.02f;

    // The height of letters that a gradient spans, as fractions of the font size from the baseline.
    private const float GradientBottom = -0.08f;
    private const float GradientTop = 0.84f;

    // Below this size in pixels the distance of Latin letters looks uneven unless they move by parts of a pixel.
    private const int LargestShifted = 48;

    private readonly Label label;
    private readonly TextLayout layout;
    private readonly Rect room;
    private readonly float scale;
    /// <summary>
    /// Atlas pixels to one design unit. AddLetter multiplies by it to choose an image size and
    /// divides by it to get back.
    /// </summary>
    private readonly float density;

    /// <param name="scale">What a text that is shrunk to fit is multiplied with.</param>
    public TextPainter(Label label, TextLayout layout, Rect room, float scale)
    {
        this.label = label;
        this.layout = layout;
        this.scale = scale;
        this.room = room;
        density = GlyphAtlas.Density * label.Magnification;
    }

    /// <summary>The shadow and the outline, which lie below all letters.</summary>
    public void PaintBelow(GraphicMesh mesh)
    {
        // The y part is negated because y grows upward here, so a positive offset drops the
        // shadow. The shadow is widened like the outline, so it keeps the shape of an outlined
        // letter.
        if (label.ShadowOffset != default) Paint(mesh, label.ShadowOffset * new Vector2(1, -1), label.OutlineWidth, label.ShadowColor);
        if (label.OutlineWidth > 0) Paint(mesh, default, label.OutlineWidth, label.OutlineColor);
    }

    public void PaintLetters(GraphicMesh mesh) => Paint(mesh, default, 0, null);

    /// <summary>Where a cursor before a character stands: the middle of its line.</summary>
    public Vector2 PlaceOf(int character)
    {
        var lines = layout.Lines;
        if (lines.IsEmpty) return StartOf(default);
        var at = 0;
        while (at < lines.Length - 1 && character >= lines[at].End) at++;
        ref readonly var line = ref lines[at];
        var last = Math.Min(character, line.End) - 1;
        // Behind the last item the cursor stands at that item's far end, and in a line without
        // items at 0. If the last line holds items 5 to 7, character 8 gets the place of item 7
        // plus its advance.
        var place = character < line.End ? layout.Items[character].Place : last >= line.First ? layout.Items[last].Place + layout.Items[last].Advance : 0;
        var start = StartOf(line);
        // A row starts at its baseline, so the cursor is lifted to the middle: top 0, height 20
        // and baseline 15 give 5 above the baseline. A column's start is in its middle already,
        // and places count downward from it.
        return label.IsColumn
            ? start with { Y = start.Y - place * scale }
            : new(start.X + place * scale, start.Y + (line.Baseline - line.Top - line.Height / 2) * scale);
    }

    /// <param name="silhouette">One colour for all, without inline sprites.</param>
    private void Paint(GraphicMesh mesh, Vector2 offset, float outline, Color? silhouette)
    {
        var alpha = label.Color.A;
        // What lies below fades faster, or it would darken letters that are half transparent.
        var tint = silhouette is { } plain ? (plain with { A = plain.A * alpha * alpha }).Packed : label.Color.Packed;
        // A negative count shows everything. Otherwise it is compared with the item's index in the
        // whole text, not in its line.
        var shown = label.VisibleCharacters < 0 ? int.MaxValue : label.VisibleCharacters;
        foreach (ref readonly var line in layout.Lines)
        {
            var start = StartOf(line);
            for (var i = line.First; i < line.End && i < shown; i++)
            {
                ref readonly var item = ref layout.Items[i];
                var pen = offset + (label.IsColumn ? PenInColumn(start, item) : start with { X = start.X + item.Place * scale });
                if (item.Glyph != null)
                    AddLetter(mesh, item, pen, outline, silhouette == null && item.Style.Color is { } own ? Color.Fade(own, alpha) : tint, silhouette == null && label.UseCornerColors && item.Style.Color == null);
                else if (item.Sprite != null && silhouette == null)
                    AddSprite(mesh, item, pen, alpha);
            }
        }
    }

    /// <summary>Where a line starts and its baseline lies; of a column, the upper end and the middle.</summary>
    private Vector2 StartOf(in TextLine line)
    {
        // A value of 1 becomes 0.5, which leaves half of the free space before the text. If the
        // text is larger than the room, the free space is negative and the overhang is shared out
        // in the same way.
        var across = (int)label.Align / 2f;
        var downward = (int)label.VerticalAlign / 2f;
        var (length, depth) = (line.Width * scale, layout.Size.Y * scale);
        return label.IsColumn
            ? new(room.Min.X + (room.Width - depth) * across + (line.Top + line.Height / 2) * scale, room.Max.Y - (room.Height - length) * downward)
            : new(room.Min.X + (room.Width - length) * across, room.Max.Y - (room.Height - depth) * downward - line.Baseline * scale);
    }

    private Vector2 PenInColumn(Vector2 start, in TextItem item)
    {
        var size = item.Style.Size * scale;
        // In a column the item's advance runs downward, so a letter's width comes from its glyph
        // instead. A sprite takes its advance here because AddSprite adds half of it again, which
        // centres the sprite on the column.
        var width = item.Glyph != null ? item.Glyph.Advance * size : item.Advance * scale;
        return new(start.X - width / 2, start.Y - (item.Place + item.Advance / 2) * scale - layout.Middle * size);
    }

    private void AddLetter(GraphicMesh mesh, in TextItem item, Vector2 pen, float outline, uint color, bool isShaded)
    {
        var wanted = item.Style.Size * item.Glyph!.Scale * scale * density;
        var pixels = Math.Clamp((int)MathF.Round(wanted), 1, GlyphAtlas.LargestSize);
        // Design units to one image pixel. A letter wanted at twice the largest atlas size gets
        // the largest image with its pixels stretched to 2 / density.
        var unit = wanted > GlyphAtlas.LargestSize ? wanted / pixels / density : 1 / density;
        // The outline in image pixels, in proportion to the letter's own size; bold adds 2% of the
        // pixel size, so 0.8 at 40 pixels.
        var growth = outline * item.Style.Size / label.FontSize * scale / unit + (item.Style.IsBold ? pixels * BoldGrowth : 0);
        // The pen in quarter pixels: 10.3 pixels become 41, which splits into whole pixel 10 and
        // an image drawn for a shift of 1 quarter. The shift and the mask split negative places
        // correctly too.
        var quarters = (int)MathF.Round(pen.X / unit * 4);
        // Rounds to whole pixels, so that large and wide letters need only the unshifted image: 41
        // becomes 40, and 42 becomes 44.
        if (pixels > LargestShifted || LineBreaks.IsWide(item.Rune)) quarters = (quarters + 2) & ~3;
        var image = GlyphAtlas.Get(item.Glyph, pixels, quarters & 3, (int)MathF.Round(growth * 4));
        if (image.Texture == null) return;

        var at = new Vector2(quarters >> 2, MathF.Round(pen.Y / unit));
        var min = (at + image.Min) * unit;
        var max = (at + image.Max) * unit;
        // Shears about the baseline by height: edges 5 below and 20 above it move by -1 and 4, so
        // the letter's foot stays at the pen.
        var (lean, rise) = item.Style.IsItalic ? (image.Min.Y * unit * Slant, image.Max.Y * unit * Slant) : (0, 0);
        var (lowerLeft, upperLeft, upperRight, lowerRight) = (color, color, color, color);
        if (isShaded)
        {
            var size = item.Style.Size * scale;
            // Measures the image's edges against the gradient's span, not the image's own height,
            // so that low and tall letters shade alike. An edge at 0.38 of the size gives (0.38 +
            // 0.08) / 0.92 = 0.5.
            var low = Math.Clamp((image.Min.Y * unit / size - GradientBottom) / (GradientTop - GradientBottom), 0, 1);
            var high = Math.Clamp((image.Max.Y * unit / size - GradientBottom) / (GradientTop - GradientBottom), 0, 1);
            var own = Color.FromPacked(color);
            lowerLeft = (own * Color.Lerp(label.BottomLeftColor, label.TopLeftColor, low)).Packed;
            upperLeft = (own * Color.Lerp(label.BottomLeftColor, label.TopLeftColor, high)).Packed;
            upperRight = (own * Color.Lerp(label.BottomRightColor, label.TopRightColor, high)).Packed;
            lowerRight = (own * Color.Lerp(label.BottomRightColor, label.TopRightColor, low)).Packed;
        }
        mesh.Use(image.Texture);
        mesh.AddQuad(
            new(new(min.X + lean, min.Y, 0), new(image.TexMin.X, image.TexMax.Y), lowerLeft),
            new(new(min.X + rise, max.Y, 0), image.TexMin, upperLeft),
            new(new(max.X + rise, max.Y, 0), new(image.TexMax.X, image.TexMin.Y), upperRight),
            new(new(max.X + lean, min.Y, 0), image.TexMax, lowerRight));
    }

    private void AddSprite(GraphicMesh mesh, in TextItem item, Vector2 pen, float alpha)
    {
        var size = item.Style.Size * scale;
        var height = TextLayout.SpriteHeight * size;
        var width = height * item.Sprite!.Size.X / item.Sprite.Size.Y;
        // Undoes the pen's distance from the middle, so that the sprite is centred within its
        // advance and at the height that the layout calls the middle.
        var middle = pen + new Vector2(item.Advance * scale / 2, layout.Middle * size);
        mesh.Use(item.Sprite.Texture);
        mesh.AddQuad(new Rect(middle - new Vector2(width, height) / 2, new(width, height)), item.Sprite.TexCoords, Color.Fade(uint.MaxValue, alpha));
    }
}
