using Zelk.Glyphs;
using Zelk.Graphics;

namespace Zelk.Texts;

/// <summary>One letter, blank, line break or inline sprite of a text that is being laid out.</summary>
internal struct TextItem
{
    /// <summary>Null for sprites and line breaks.</summary>
    public Glyph? Glyph;

    public Sprite? Sprite;
    public int Rune;

    /// <summary>Where it begins in the source text.</summary>
    public int Source;

    public TextStyle Style;

    /// <summary>The way to the next item along the line, and the own place in the line; in design units.</summary>
    public float Advance;

    public float Place;

    public readonly bool IsBlank => Rune == '\n' || LineBreaks.IsBlank(Rune);
}

/// <summary>A line of laid out text, measured in design units from the upper edge of the text.</summary>
internal struct TextLine
{
    public int First;
    public int End;

    /// <summary>Without blanks at the end.</summary>
    public float Width;

    public float Top;
    public float Height;
    public float Baseline;
}
