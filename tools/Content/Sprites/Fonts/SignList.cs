using System.Text;
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>The signs that all fonts of the game have, as a text: names may hold no others, or players would look alike.</summary>
public static class SignList
{
    private const int Line = 64;

    public static string FileOf(string root) => Path.Combine(root, "texts", "Signs.txt");

    /// <returns>The text that belongs to the fonts of a content folder.</returns>
    public static string Of(string root)
    {
        var fonts = FacesOf(root).Values;
        var signs = Enumerable.Range(' ', char.MaxValue - ' ').Select(static code => (char)code)
            .Where(sign => !char.IsControl(sign) && !char.IsSurrogate(sign) && fonts.All(faces => faces.Exists(face => face.ContainsGlyph(sign))));
        return string.Concat(signs.Chunk(Line).Select(static line => new string(line) + "\n"));
    }

    /// <returns>The files that each font takes its letters from.</returns>
    public static Dictionary<string, List<SKFont>> FacesOf(string root)
    {
        var folder = Path.Combine(root, "fonts");
        // Each line is a font, then its files, some of them with a scale.
        return File.ReadLines(Path.Combine(folder, "fonts.txt")).Select(static line => line.Split(' ')).ToDictionary(
            static words => words[0],
            words => words.Skip(1).Select(face => new SKFont(SKTypeface.FromFile(Path.Combine(folder, face.Split(':')[0] + ".ttf")))).ToList());
    }

    public static void Write(string root) => File.WriteAllText(FileOf(root), Of(root), new UTF8Encoding(false));
}
