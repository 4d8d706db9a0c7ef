using System.Numerics;
using Zelk.Glyphs;

namespace Zelk.Texts;

/// <summary>Breaks a text into lines. It works in design units, so that text breaks and measures the same at every window size.</summary>
/// <remarks>Its buffers serve one label after the other.</remarks>
internal sealed class TextLayout
{
    /// <summary>Inline sprites, as a fraction of the font size.</summary>
    public const float SpriteHeight = 1.1f;

    /// <summary>The height of a line, as a fraction of the font size.</summary>
    private const float LineHeight = 1.25f;

    private const float SpriteMargin = 0.05f;
    private const float BoldAdvance = 0.03f;

    // Rounding must not break a line that was given exactly the width it asked for.
    private const float Tolerance = 0.05f;

    private readonly MarkupReader reader = new();
    private TextItem[] items = new TextItem[64];
    private TextLine[] lines = new TextLine[8];
    private int itemCount;
    private int lineCount;
    private Font font = null!;
    private float fontSize;
    private bool isColumn;

    public ReadOnlySpan<TextItem> Items => items.AsSpan(0, itemCount);

    public ReadOnlySpan<TextLine> Lines => lines.AsSpan(0, lineCount);

    /// <summary>How far the middle of a line's letters lies above their baseline, as a fraction of the font size.</summary>
    public float Middle => font.Middle;

    /// <summary>The longest line, and the height of all lines.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>A word was longer than its line and had to be cut.</summary>
    public bool HasCutWord { get; private set; }

    /// <summary>Reads the text's letters, sprites and styles.</summary>
    /// <param name="isColumn">Lines run from top to bottom: every letter takes the same room along them.</param>
    public void Read(ReadOnlySpan<char> text, Markup markup, Font font, float fontSize, float letterSpacing, bool isColumn)
    {
        this.font = font;
        this.fontSize = fontSize;
        this.isColumn = isColumn;
        itemCount = 0;
        reader.Start(new(fontSize), markup);
        while (reader.Read(text))
        {
            if (itemCount == items.Length) Array.Resize(ref items, itemCount * 2);
            ref var item = ref items[itemCount];
            item = Measure(reader.Rune, reader.Style);
            item.Source = reader.Source;
            if (reader.Sprite is { } sprite)
            {
                item.Sprite = sprite;
                item.Advance = (isColumn ? SpriteHeight : SpriteHeight * sprite.Size.X / sprite.Size.Y + 2 * SpriteMargin) * item.Style.Size;
            }
            item.Advance += letterSpacing;
            if (itemCount > 0) Kern(ref items[itemCount - 1], item);
            itemCount++;
        }
    }

    /// <summary>Breaks what was read into lines of a width; infinity keeps lines whole.</summary>
    public void Break(float width, float lineSpacing)
    {
        lineCount = 0;
        HasCutWord = false;
        for (var first = 0; first < itemCount; first = lines[lineCount - 1].End)
            AddLine(first, width + Tolerance, lineSpacing);
        if (itemCount > 0 && items[itemCount - 1].Rune == '\n') AddLine(itemCount, width, lineSpacing);
        MeasureLines();
    }

    /// <summary>Leaves out what lies beyond a size and puts dots in its place.</summary>
    public void Cut(Vector2 size)
    {
        var kept = lineCount;
        while (kept > 1 && lines[kept - 1].Top + lines[kept - 1].Height > size.Y + Tolerance) kept--;
        for (var i = 0; i < kept; i++)
            if (lines[i].Width > size.X + Tolerance || (i == kept - 1 && kept < lineCount))
                EndWithDots(ref lines[i], size.X + Tolerance);
        lineCount = kept;
        MeasureLines();
    }

    private TextItem Measure(int rune, TextStyle style)
    {
        var item = new TextItem { Rune = rune, Style = style };
        if (rune is '\n' or MarkupReader.SpriteRune) return item;
        item.Glyph = font.Find(rune == '\t' ? ' ' : rune);
        var advance = item.Glyph?.Advance ?? 0.5f;
        if (style.IsBold) advance += BoldAdvance;
        if (isColumn && !item.IsBlank) advance = 1;
        item.Advance = advance * style.Size;
        return item;
    }

    private void Kern(ref TextItem left, in TextItem right)
    {
        if (isColumn || left.Glyph == null || right.Glyph == null || left.Glyph.Face != right.Glyph.Face) return;
        if (left.Style.Size != right.Style.Size || LineBreaks.IsWide(left.Rune) || LineBreaks.IsWide(right.Rune)) return;
        left.Advance += left.Glyph.Face.Kerning(left.Glyph, right.Glyph) * left.Glyph.Scale * left.Style.Size;
    }

    private void AddLine(int first, float width, float lineSpacing)
    {
        var end = first;
        var place = 0f;
        var lastChance = first;
        while (end < itemCount)
        {
            ref var item = ref items[end];
            if (end > first && !item.IsBlank && place + item.Advance > width)
            {
                HasCutWord |= lastChance == first;
                if (lastChance > first) end = lastChance;
                break;
            }
            item.Place = place;
            place += item.Advance;
            end++;
            if (item.Rune == '\n') break;
            if (end < itemCount && LineBreaks.IsAllowed(item.Rune, items[end].Rune)) lastChance = end;
        }
        if (lineCount == lines.Length) Array.Resize(ref lines, lineCount * 2);
        var top = lineCount == 0 ? 0 : lines[lineCount - 1].Top + lines[lineCount - 1].Height * lineSpacing;
        lines[lineCount++] = MeasureLine(first, end, top);
    }

    private TextLine MeasureLine(int first, int end, float top)
    {
        var size = 0f;
        var inked = end;
        while (inked > first && items[inked - 1].IsBlank) inked--;
        for (var i = first; i < end; i++)
            size = Math.Max(size, items[i].Style.Size);
        if (size == 0) size = fontSize;
        return new()
        {
            First = first,
            End = end,
            Width = inked > first ? items[inked - 1].Place + items[inked - 1].Advance : 0,
            Top = top,
            Height = size * LineHeight,
            Baseline = top + size * (LineHeight / 2 + font.Middle),
        };
    }

    private void EndWithDots(ref TextLine line, float width)
    {
        var dots = Measure('…', new(fontSize));
        var end = line.End;
        while (end > line.First && (items[end - 1].IsBlank || items[end - 1].Place + items[end - 1].Advance + dots.Advance > width)) end--;
        if (end > line.First)
        {
            var last = items[end - 1];
            dots = Measure('…', last.Style);
            dots.Place = last.Place + last.Advance;
        }
        dots.Source = items[end].Source;
        items[end] = dots;
        line = MeasureLine(line.First, end + 1, line.Top);
    }

    private void MeasureLines()
    {
        var size = Vector2.Zero;
        foreach (var line in Lines)
            size = new(Math.Max(size.X, line.Width), line.Top + line.Height);
        Size = size;
    }
}
