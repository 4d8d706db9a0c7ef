namespace Zelk.Assets;

/// <summary>A text file of the content: a design table, a room map, a list of words.</summary>
public sealed record TextAsset(string Name, string Text);
