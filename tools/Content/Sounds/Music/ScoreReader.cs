/*
 * Builds a Score from lines whose first word says what they set. ReadAll strips comments and
 * passes the words to ReadLine, which changes the fields that become the score at the end. Order
 * matters: a part must precede its bars, and a section must be complete before `form` or `like`
 * refers to it. Bars go to the section opened last. Each Read uses a fresh reader, so nothing
 * carries over between scores.
 */
using System.Globalization;

namespace Zelk.Content.Sounds;

/// <summary>Reads a score from its text; docs/content.md describes the form.</summary>
public sealed class ScoreReader
{
    private readonly List<Part> parts = [];
    private readonly List<Section> sections = [];
    private readonly List<Section> form = [];

    /// <summary>Lines written so far in the open section: a second one continues the first, but replaces what `like` brought.</summary>
    private readonly HashSet<string> started = [];

    private double tempo = 120;
    private double swing;
    /// <summary>
    /// Used as bars are read and again for the score's total length, so it must be set before the
    /// first bars and then stay the same.
    /// </summary>
    private int beats = 4;
    private int kit;
    private bool loops;

    public static Score Read(string name, IEnumerable<string> lines) => new ScoreReader().ReadAll(name, lines);

    private Score ReadAll(string name, IEnumerable<string> lines)
    {
        foreach (var line in lines)
        {
            // A comment within a line needs a space on both sides of its `#`, which leaves chords
            // such as `A/C#` whole.
            var words = line.Split(" # ")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#')
                continue;
            try
            {
                ReadLine(words);
            }
            catch (FormatException error)
            {
                // Adds the score's name and the line, which the code that found the error does not
                // know.
                throw new FormatException($"{name}: {error.Message} (line: {line.Trim()})", error);
            }
        }
        return new(name, tempo, beats, swing, kit, loops, parts, form);
    }

    private void ReadLine(string[] words)
    {
        switch (words[0])
        {
            case "tempo": tempo = Number(words[1]); break;
            case "beats": beats = (int)Number(words[1]); break;
            case "swing": swing = Number(words[1]); break;
            case "kit": kit = (int)Number(words[1]); break;
            case "loop": loops = true; break;
            case "part": AddPart(words); break;
            case "section": AddSection(words); break;
            // Sections are looked up now, and a later `chords` line puts a new record in the list,
            // which the form would not see. Several `form` lines add up.
            case "form": form.AddRange(words[1..].Select(FindSection)); break;
            // Any other word is `chords` or a part's name, so a part named like a keyword above
            // could not be given bars.
            default: AddBars(words); break;
        }
    }

    private void AddPart(string[] words)
    {
        var settings = new Settings(string.Join(' ', words), words[3..]);
        var (instrument, isDrum, speakingSeconds) = Instruments.Find(words[2]);
        var floor = settings.Text("floor", "c4");
        if (!Pitch.TryKey(floor, out var floorKey))
            throw new FormatException($"'{floor}' is no note");
        parts.Add(new(words[1], instrument, isDrum, speakingSeconds)
        {
            Level = settings.Number("level", -6),
            Pan = (int)settings.Number("pan", 0),
            Room = (int)settings.Number("room", 40),
            Gate = settings.Number("gate", 0.95),
            Floor = floorKey,
            Voices = (int)settings.Number("voices", 3),
        });
        settings.RefuseUnknown();
    }

    private void AddSection(string[] words)
    {
        var settings = new Settings(string.Join(' ', words), words[2..]);
        var model = settings.Text("like", "") is { Length: > 0 } name ? FindSection(name) : null;
        // The dictionary is copied, so lines set here leave the model's own alone.
        sections.Add(new(
            words[1], settings.Path("loud", model?.Loud ?? [100]), model?.Chords ?? [], new(model?.Lines ?? [])));
        settings.RefuseUnknown();
        // Lines taken from the model do not count as started, so the first line for a part
        // replaces them.
        started.Clear();
    }

    private void AddBars(string[] words)
    {
        var (name, text) = (words[0], string.Join(' ', words[1..]));
        var section = sections[^1];
        // Add returns false for a name already written in this section. After `violin c5 | d5`, a
        // second line `violin e5` makes three bars.
        var continues = !started.Add(name);
        if (name == "chords")
        {
            var read = BarReader.Read(text, beats, everyLetter: false);
            // The new record shares its dictionary of lines with the old one, so parts already
            // written stay.
            sections[^1] = section with { Chords = [.. continues ? section.Chords : [], .. read] };
            return;
        }

        var part = parts.Find(part => part.Name == name) ?? throw new FormatException($"nobody is called '{name}'");
        // `flute as violin` plus a shift stores the source and no bars. For drums, each letter is
        // a step of its own.
        section.Lines[name] = words[1] == "as"
            ? new([], words[2], words[3])
            : new([.. continues ? section.Lines[name].Bars : [], .. BarReader.Read(text, beats, part.IsDrum)]);
    }

    private Section FindSection(string name) =>
        sections.Find(section => section.Name == name) ?? throw new FormatException($"there is no section '{name}'");

    /// <summary>
    /// A decimal point is read the same whatever the machine's language, and a bad number throws
    /// the FormatException that ReadAll extends.
    /// </summary>
    private static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);
}
