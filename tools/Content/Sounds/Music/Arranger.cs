/*
 * Plays a score in two passes over its form. Play turns the words of a part's own lines into
 * notes, section by section; PlayFollowers then adds the lines that copy another part, which needs
 * the first pass's notes to be there. Both add to one list, with starts counted in beats from the
 * beginning of the piece. The random source has a fixed seed, so the order in which steps are
 * played also decides their velocities.
 */
using System.Globalization;

namespace Zelk.Content.Sounds;

/// <summary>Turns a score's words into notes, played with the small unevenness of living players.</summary>
public sealed class Arranger
{
    private const int PlainVelocity = 80;

    private readonly Score score;
    private readonly List<Note> notes = [];
    private readonly Random mood = new(1);

    private Arranger(Score score) => this.score = score;

    public static List<Note> Arrange(Score score)
    {
        var arranger = new Arranger(score);
        foreach (var part in score.Parts)
            arranger.Play(part);
        arranger.PlayFollowers();
        return arranger.notes;
    }

    private void Play(Part part)
    {
        var begin = 0.0;
        var held = new List<int>();
        foreach (var section in score.Form)
        {
            var length = section.Chords.Count * score.Beats;
            // A section in which the part is absent or follows another ends the hold, so a later
            // hold can't stretch a note across it. A line shorter than the section repeats.
            if (!section.Lines.TryGetValue(part.Name, out var line) || line.Source != null)
                held.Clear();
            else
                for (var bar = 0; bar < section.Chords.Count; bar++)
                    foreach (var step in line.Bars[bar % line.Bars.Count])
                        PlayStep(part, section, begin, bar, step, held);
            begin += length;
        }
    }

    /// <param name="held">Positions in the list of notes that a hold prolongs.</param>
    private void PlayStep(Part part, Section section, double begin, int bar, Step step, List<int> held)
    {
        var start = begin + bar * score.Beats + step.Start;
        if (step.Word == "-")
        {
            // The length runs from the note's start to this step's end: a note at beat 2, held by
            // a step at beat 3 of length 2, becomes 5 - 2 = 3 long. The positions stay in held, so
            // the next hold can go on, even in another bar.
            foreach (var index in held)
                notes[index] = notes[index] with { Length = start + step.Length - notes[index].Start };
            return;
        }
        held.Clear();
        if (step.Word == ".")
            return;

        var word = step.Word.TrimEnd('!', '?');
        // Taken once for the step, so the keys of a chord share it. It needs the untrimmed word,
        // whose last sign sets the accent.
        var velocity = Velocity(part, section, bar * score.Beats + step.Start, step.Word);
        foreach (var key in Keys(part, word, ChordAt(section, bar, step.Start)))
        {
            held.Add(notes.Count);
            notes.Add(new(part, key, velocity, start, step.Length));
        }
    }

    private static IEnumerable<int> Keys(Part part, string word, Chord chord)
    {
        if (part.IsDrum)
            return [part.Instrument];
        if (word == "*")
            return Enumerable.Range(1, part.Voices).Select(number => chord.Tone(number, part.Floor));
        // A name with an octave is a fixed key and a bare number a tone of the current chord, so
        // 3+c4 sounds one of each.
        return word.Split('+').Select(note => note switch
        {
            "B" => chord.Bass(part.Floor),
            "B'" => chord.Bass(part.Floor) + 12,
            "F" => chord.Fifth(part.Floor),
            _ when Pitch.TryKey(note, out var key) => key,
            _ when int.TryParse(note, CultureInfo.InvariantCulture, out var number) => chord.Tone(number, part.Floor),
            _ => throw new FormatException($"{part.Name}: '{note}' is no note"),
        });
    }

    private static Chord ChordAt(Section section, int bar, double beat)
    {
        // Searches backwards for the latest chord that has begun. After the first turn the beat is
        // as large as can be, so the last chord of an earlier bar counts, whatever its start.
        for (; bar >= 0; bar--, beat = double.MaxValue)
            foreach (var step in section.Chords[bar].Reverse())
                if (step.Start <= beat + 0.001 && step.Word != "-")
                    return new Chord(step.Word);
        throw new FormatException($"section {section.Name} begins without a chord");
    }

    private void PlayFollowers()
    {
        var begin = 0.0;
        foreach (var section in score.Form)
        {
            var end = begin + section.Chords.Count * score.Beats;
            // Who follows a follower comes after it.
            foreach (var part in score.Parts.Where(part => Leaders(section, part.Name) > 0).OrderBy(part => Leaders(section, part.Name)))
                Follow(part, section.Lines[part.Name], section, begin, end);
            begin = end;
        }
    }

    /// <summary>
    /// Depth in the chain: 0 for an absent line or one with its own words, 1 for a follower of such
    /// a line, 2 for who follows that one. The count ends because a chain has to lead to a line
    /// without a source.
    /// </summary>
    private static int Leaders(Section section, string name) =>
        section.Lines.TryGetValue(name, out var line) && line.Source != null ? 1 + Leaders(section, line.Source) : 0;

    /// <summary>Another part's line in this section, moved by half-tones or to the chord's next tone below.</summary>
    private void Follow(Part part, Line line, Section section, double begin, double end)
    {
        // Copied to a list first, because the loop adds to notes. The tolerance keeps a note that
        // rounding moved slightly off a section's border in the right section.
        foreach (var note in notes.Where(note => note.Part.Name == line.Source && note.Start >= begin - 0.001 && note.Start < end - 0.001).ToList())
        {
            var beat = note.Start - begin;
            var chord = ChordAt(section, (int)(beat / score.Beats), beat % score.Beats);
            // Third and sixth sound full beside a melody; closer tones rub.
            var key = line.Shift == "below" ? chord.Tone(0, note.Key - 2) : note.Key + int.Parse(line.Shift, CultureInfo.InvariantCulture);
            notes.Add(note with { Part = part, Key = key });
        }
    }

    private int Velocity(Part part, Section section, double beat, string word)
    {
        // The values of Loud are spread evenly over the section: with 3 values and 16 beats, beat
        // 4 gives 4 / 16 * 2 = 0.5, halfway between the first two.
        var progress = beat / (section.Chords.Count * score.Beats) * (section.Loud.Length - 1);
        var from = section.Loud[(int)progress];
        var to = section.Loud[Math.Min((int)progress + 1, section.Loud.Length - 1)];
        var loud = (from + (to - from) * (progress % 1)) / 100;

        // The bar's first beat stands out most. There, at loud 100, a word without an accent gives
        // 80 + 6 and a chance of -3 to 3, so 83 to 89.
        var accent = beat % score.Beats == 0 ? 6 : beat % 1 == 0 ? 2 : -4;
        accent += word[^1] switch { '!' or 'X' => 18, '?' or 'o' => -24, _ => 0 };
        return Math.Clamp((int)((PlainVelocity + accent + mood.Next(-3, 4)) * loud), 1, 127);
    }
}
