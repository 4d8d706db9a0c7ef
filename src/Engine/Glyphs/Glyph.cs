namespace Zelk.Glyphs;

/// <summary>One character's shape in a font.</summary>
/// <param name="Scale">Brings its face's letters to the height of the font's others.</param>
/// <param name="Advance">How far the next character lies, as a fraction of the font size.</param>
internal sealed record Glyph(FontFace Face, int Index, float Scale, float Advance);
