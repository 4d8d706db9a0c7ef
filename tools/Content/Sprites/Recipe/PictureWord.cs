/*
 * Splits a recipe word into set, name and values, which semicolons part.
 */
namespace Zelk.Content.Sprites;

/// <summary>One picture inside a sprite: "set:name[turn=20;scale=0.8]".</summary>
internal sealed record PictureWord(string Set, string Name, Words Words)
{
    /// <summary>
    /// The colon must stand before the bracket; one among the values doesn't count.
    /// </summary>
    public static bool IsOne(string word) => word.Split('[')[0].Contains(':');

    public static PictureWord Read(string word)
    {
        var parts = word.TrimEnd(']').Split('[', 2);
        var name = parts[0].Split(':', 2);
        return new PictureWord(name[0], name[1], parts.Length > 1 ? Words.Read(parts[1].Split(';')) : Words.None);
    }
}
