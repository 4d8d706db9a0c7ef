/*
 * Checks how written scores become notes, by reading a small score, arranging it and comparing the
 * result as text of the form key@start+length, counted in beats.
 */
using Zelk.Content.Sounds;

namespace Zelk.Content.Tests.Sounds;

public class ScoreTests
{
    /// <summary>
    /// Brackets share one beat, a dash lengthens what came before, even a rest, and a dot is
    /// silent. Digits count chord notes upwards from the floor: with c3 (48) as floor, 1 2 3 4 over
    /// C give 48 52 55 60.
    /// </summary>
    [Theory]
    [InlineData("c4 [d4 e4] f4 - | .", "60@0+1 62@1+0.5 64@1.5+0.5 65@2+2")]
    [InlineData("c4 . . . | - - e4! -", "60@0+1 64@6+2")]
    [InlineData("c4 - - - | - - . .", "60@0+6")]
    [InlineData("B . F . | B", "48@0+1 55@2+1 47@4+4")]
    [InlineData("1 2 3 4 | 0+1", "48@0+1 52@1+1 55@2+1 60@3+1 47@4+4 50@4+4")]
    [InlineData("*", "48@0+4 52@0+4 55@0+4 50@4+4 55@4+4 59@4+4")]
    public void Bars_become_the_notes_they_show(string bars, string expected)
    {
        var score = ScoreReader.Read("test",
        [
            "part tune flute floor=" + (bars[0] == 'B' ? "b2" : "c3"),
            "section A",
            "  chords C | G/B",
            "  tune " + bars,
            "form A",
        ]);

        Assert.Equal(expected, Written(Arranger.Arrange(score)));
    }

    [Fact]
    public void A_second_voice_follows_a_melody_inside_the_chord()
    {
        var score = ScoreReader.Read("test",
        [
            "part low flute", "part second flute", "part tune flute",
            "section A", "  chords C | G", "  tune g4 - e5 - | d5 - - -", "  second as tune below", "  low as second -12",
            "form A",
        ]);

        var notes = Arranger.Arrange(score).ToLookup(note => note.Part.Name);

        // The second voice takes the next chord note below the tune: under g4 (67) in C that is
        // 64.
        Assert.Equal("64@0+2 72@2+2 71@4+4", Written(notes["second"]));
        Assert.Equal("52@0+2 60@2+2 59@4+4", Written(notes["low"]));
    }

    private static string Written(IEnumerable<Note> notes) =>
        string.Join(' ', notes.Select(note => FormattableString.Invariant($"{note.Key}@{note.Start}+{note.Length}")));
}
