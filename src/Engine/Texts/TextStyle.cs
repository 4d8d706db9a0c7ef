namespace Zelk.Texts;

/// <summary>How a stretch of text differs from its label.</summary>
/// <param name="Size">The font size, in design units.</param>
/// <param name="Color">A colour of its own, packed; null for the label's.</param>
internal readonly record struct TextStyle(float Size, uint? Color = null, bool IsBold = false, bool IsItalic = false);
