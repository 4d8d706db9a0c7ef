/*
 * Reads effects and their layers from text, where indentation tells the two apart. Read starts an
 * effect at an unindented line and lets ReadLayer turn each indented one into a layer of the
 * latest effect. Blank lines and those starting with `#` are skipped. Settings left out take the
 * defaults given here, which are passed explicitly and so override those in Layer.
 */
using System.Globalization;

namespace Zelk.Content.Sounds;

/// <summary>Reads effects: a line with the name begins each, the indented lines below it are its layers.</summary>
public static class EffectReader
{
    public static List<Effect> Read(IEnumerable<string> lines)
    {
        var effects = new List<Effect>();
        foreach (var line in lines)
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#')
                continue;
            var settings = new Settings(line.Trim(), words[1..]);
            // A space must be the first character of a layer's line, and an effect must come
            // before it.
            if (line[0] != ' ')
                effects.Add(new(words[0], settings.Number("loud", -20), settings.Number("room", 0), settings.Number("seconds", 0.4), []));
            else
                effects[^1] = effects[^1] with { Layers = [.. effects[^1].Layers, ReadLayer(words[0], settings)] };
            // Stands after both branches, once they have asked for the settings they know.
            settings.RefuseUnknown();
        }
        return effects;
    }

    private static Layer ReadLayer(string timbre, Settings settings)
    {
        // The filter kinds' names in lower case are the setting names, so renaming one changes the
        // text format. The first one present wins, `low` before `band` before `high`; with none,
        // the result is None, the enum's zero value.
        var filter = new[] { FilterKind.Low, FilterKind.Band, FilterKind.High }
            .FirstOrDefault(kind => settings.Text(kind.ToString().ToLowerInvariant(), "").Length > 0);
        return new(Timbre.Find(timbre))
        {
            StartSeconds = settings.Number("at", 0),
            Level = settings.Number("level", 0),
            Pitch = settings.Path("pitch", 440),
            Notes = [.. settings.Text("notes", "0").Split(',').Select(note => double.Parse(note, CultureInfo.InvariantCulture))],
            Rounds = (int)settings.Number("rounds", 1),
            StepSeconds = settings.Number("step", 0.08),
            Scatter = settings.Number("scatter", 0),
            Stray = settings.Number("stray", 0),
            Attack = settings.Number("attack", 0.002),
            Hold = settings.Number("hold", 0),
            Decay = settings.Number("decay", 0.2),
            Sweep = settings.Number("sweep", 0),
            Filter = filter,
            Cutoff = filter == FilterKind.None ? [] : settings.Path(filter.ToString().ToLowerInvariant()),
            Resonance = settings.Number("resonance", 0.7),
            Vibrato = Pair(settings.Path("vibrato", 0, 0)),
            Tremble = Pair(settings.Path("tremble", 0, 0)),
            Modulation = Pair(settings.Path("fm", 0, 0)),
            Drive = settings.Number("drive", 0),
        };
    }

    /// <summary>
    /// Needs at least two values and ignores more; the defaults of 0, 0 satisfy it.
    /// </summary>
    private static (double, double) Pair(double[] values) => (values[0], values[1]);
}
