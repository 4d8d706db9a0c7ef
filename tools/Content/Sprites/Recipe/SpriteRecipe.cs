using System.Globalization;

namespace Zelk.Content.Sprites;

/// <summary>One sprite as its line in a recipe describes it: "name WIDTHxHEIGHT style", then values and pictures.</summary>
/// <param name="Width">In design units.</param>
/// <param name="Text">All of the line but the name: equal texts give equal pictures.</param>
internal sealed record SpriteRecipe(
    string Name, float Width, float Height, string Style, Words Words, IReadOnlyList<PictureWord> Pictures, string Text)
{
    /// <summary>Reads an atlas's recipe. Empty lines and those that begin with # are skipped.</summary>
    public static IReadOnlyList<SpriteRecipe> ReadFile(string path)
    {
        var sprites = new List<SpriteRecipe>();
        var number = 0;
        foreach (var line in File.ReadLines(path))
        {
            number++;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            try
            {
                sprites.Add(Read(words));
            }
            catch (Exception problem) when (problem is FormatException or IndexOutOfRangeException or ArgumentException)
            {
                throw new FormatException($"{path}({number}): {problem.Message}", problem);
            }
        }
        return sprites;
    }

    private static SpriteRecipe Read(string[] words)
    {
        var size = words[1].Split('x').Select(text => float.Parse(text, CultureInfo.InvariantCulture)).ToArray();
        var rest = words[3..];
        return new SpriteRecipe(words[0], size[0], size[^1], words[2],
            Words.Read(rest.Where(word => !PictureWord.IsOne(word))),
            [.. rest.Where(PictureWord.IsOne).Select(PictureWord.Read)], string.Join(' ', words[1..]));
    }
}
