namespace Zelk.Content.Sprites;

/// <summary>A finished sprite on its way into an atlas.</summary>
/// <param name="Border">Left, top, right and bottom edges that keep their size, in design units; empty for pictures that don't stretch.</param>
internal sealed record AtlasSprite(string Name, Pixels Pixels, float[] Border);
