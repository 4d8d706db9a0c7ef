using Zelk.Graphics;

namespace Zelk.Texts;

/// <summary>One character of a text, or a picture in its place, with the looks that the mark-up around it gives.</summary>
internal struct TextItem
{
    public int Character;
    public Sprite? Sprite;
    public Font? Font;
    public int Glyph;

    /// <summary>The em size of its font, in design units.</summary>
    public float Size;

    /// <summary>The size the text has here, in design units.</summary>
    public float TextSize;

    public float Advance;

    /// <summary>None takes the label's own colours.</summary>
    public uint? Color;

    public bool IsItalic;

    /// <summary>Where the pen stands, from the text's left edge and the middle of its line; set by the layout.</summary>
    public float X;
    public int Line;

    public readonly bool IsLineEnd => Character == '\n';

    public readonly bool IsBlank => Character is ' ' or '\t' or 0x3000;
}
