/*
 * Compares the stored list of signs with one made anew from the content, then looks for letters
 * that a font family lacks.
 */
using Zelk.Content.Sprites;

namespace Zelk.Content.Checks;

/// <summary>The fonts have every letter of the texts. One that they lack would leave a gap.</summary>
public sealed class GlyphRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content)
    {
        // Without a folder of fonts there is nothing to compare, so this is no finding.
        if (!Directory.Exists(Path.Combine(content.Root, "fonts"))) return [];
        var families = SignList.FacesOf(content.Root);
        var list = SignList.FileOf(content.Root);
        // A missing list counts like an outdated one. A letter is lacking only if no face of the
        // family has it; line breaks need no glyph, and each letter is named once for each text,
        // language and family.
        return
        [
            .. File.Exists(list) && File.ReadAllText(list) == SignList.Of(content.Root)
                ? Array.Empty<Finding>()
                : [new Finding("Signs", 0, "", "is not what the fonts have: run the verb fonts")],
            .. from text in content.Texts
               from words in text.Value
               from family in families
               let lacking = words.Value.Where(letter => letter != '\n' && !family.Value.Exists(face => face.ContainsGlyph(letter))).Distinct().ToArray()
               where lacking.Length > 0
               select new Finding(TableFiles.Texts, text.Key, words.Key, $"the font {family.Key} lacks \"{new string(lacking)}\""),
        ];
    }
}
