namespace Zelk.Assets;

/// <summary>A text file of the content: a design table, a room map, a list of words.</summary>
public sealed record TextAsset(string Name, string Text)
{
    /// <summary>A table that lies in several files becomes one array of all their rows.</summary>
    internal static TextAsset Read(AssetPlace place)
    {
        string[] texts = [.. place.Parts.Select(static part => part.Text)];
        if (texts.Length == 1) return new(place.Name, texts[0]);
        var rows = texts.Select(static text => text.Trim()[1..^1].Trim()).Where(static rows => rows.Length > 0);
        return new(place.Name, $"[\n{string.Join(",\n", rows)}\n]\n");
    }
}
