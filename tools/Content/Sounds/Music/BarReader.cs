namespace Zelk.Content.Sounds;

/// <summary>
/// Reads bars separated by `|`. The words of a bar share its time evenly, and words in brackets share the time of one:
/// `c5 [d5 e5] f5 -` is a quarter, two eighths and a half note in a bar of four beats.
/// </summary>
public static class BarReader
{
    public static IEnumerable<Step[]> Read(string text, int beats, bool everyLetter)
    {
        foreach (var bar in text.Trim().Trim('|').Split('|'))
        {
            var words = everyLetter
                ? bar.Where(letter => letter != ' ').Select(letter => letter.ToString()).ToList()
                : [.. bar.Replace("[", " [ ").Replace("]", " ] ").Split(' ', StringSplitOptions.RemoveEmptyEntries)];
            var steps = new List<Step>();
            Place(words, 0, beats, steps);
            yield return [.. steps];
        }
    }

    private static void Place(List<string> words, double start, double length, List<Step> steps)
    {
        var groups = Group(words);
        for (var i = 0; i < groups.Count; i++)
        {
            var (from, share) = (start + length * i / groups.Count, length / groups.Count);
            if (groups[i] is [var word])
                steps.Add(new(from, share, word));
            else
                Place(groups[i][1..^1], from, share, steps);
        }
    }

    private static List<List<string>> Group(List<string> words)
    {
        var groups = new List<List<string>>();
        var depth = 0;
        foreach (var word in words)
        {
            if (depth == 0)
                groups.Add([]);
            groups[^1].Add(word);
            depth += word == "[" ? 1 : word == "]" ? -1 : 0;
            if (depth < 0)
                break;
        }
        return depth == 0 ? groups : throw new FormatException("Brackets do not match: " + string.Join(' ', words));
    }
}
