/*
 * Holds the options of one recipe line and remembers which names were asked for. A caller first
 * reads what it knows through Text, Number and Path, then calls RefuseUnknown, which throws for a
 * name left over. Called earlier, it would refuse names that are yet to be read.
 */
using System.Globalization;

namespace Zelk.Content.Sounds;

/// <summary>The `name=value` words of one recipe line. Names that nobody asked for are mistakes and are reported.</summary>
public sealed class Settings
{
    private readonly Dictionary<string, string> values = [];
    private readonly HashSet<string> asked = [];
    private readonly string line;

    public Settings(string line, IEnumerable<string> words)
    {
        this.line = line;
        foreach (var word in words)
        {
            // An empty name is refused, an empty value is not. The first = parts the word, and a
            // repeated name keeps its last value.
            var split = word.IndexOf('=');
            if (split <= 0)
                throw new FormatException($"'{word}' is no name=value in: {line}");
            values[word[..split]] = word[(split + 1)..];
        }
    }

    public string Text(string name, string fallback)
    {
        asked.Add(name);
        return values.GetValueOrDefault(name, fallback);
    }

    /// <summary>
    /// An empty value counts as absent here and gives the fallback.
    /// </summary>
    public double Number(string name, double fallback) =>
        Text(name, "") is { Length: > 0 } text ? ToNumber(text) : fallback;

    /// <summary>Values that follow each other, written `a>b>c`.</summary>
    public double[] Path(string name, params double[] fallback) =>
        Text(name, "") is { Length: > 0 } text ? [.. text.Split('>').Select(ToNumber)] : fallback;

    public void RefuseUnknown()
    {
        if (values.Keys.FirstOrDefault(name => !asked.Contains(name)) is { } unknown)
            throw new FormatException($"'{unknown}' means nothing in: {line}");
    }

    private double ToNumber(string text)
    {
        // Notes come first: a4 gives 440 Hz, while 440 has no letter and goes on to the plain
        // parse.
        if (Pitch.TryKey(text, out var key))
            return Pitch.ToFrequency(key);
        return double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"'{text}' is no number in: {line}");
    }
}
