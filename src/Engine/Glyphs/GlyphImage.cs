using System.Numerics;
using Zelk.Graphics;

namespace Zelk.Glyphs;

/// <summary>Where a glyph's picture lies in the atlas and where it is drawn, in pixels from the pen on the baseline, y up.</summary>
/// <param name="Texture">Null for blanks.</param>
internal sealed record GlyphImage(Texture? Texture, Vector2 Min, Vector2 Max, Vector2 TexMin, Vector2 TexMax);
