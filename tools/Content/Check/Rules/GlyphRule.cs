using SkiaSharp;
using Zelk.Content.Rows;

namespace Zelk.Content.Checks;

/// <summary>The fonts have every letter of the texts. One that they lack would leave a gap.</summary>
public sealed class GlyphRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content)
    {
        var folder = Path.Combine(content.Root, "fonts");
        if (!Directory.Exists(folder)) return [];
        // Each line is a font, then the files it takes its letters from, some of them with a scale.
        var families = File.ReadLines(Path.Combine(folder, "fonts.txt")).Select(line => line.Split(' ')).ToDictionary(
            words => words[0],
            words => words.Skip(1).Select(face => new SKFont(SKTypeface.FromFile(Path.Combine(folder, face.Split(':')[0] + ".ttf")))).ToList());
        return
        [
            .. from text in content.Texts
               from words in text.Value
               from family in families
               let lacking = words.Value.Where(letter => letter != '\n' && !family.Value.Exists(face => face.ContainsGlyph(letter))).Distinct().ToArray()
               where lacking.Length > 0
               select new Finding(TableFiles.Texts, text.Key, words.Key, $"the font {family.Key} lacks \"{new string(lacking)}\""),
        ];
    }
}
