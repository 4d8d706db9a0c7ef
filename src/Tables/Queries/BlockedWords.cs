namespace Zelk.Tables;

/// <summary>Words that players may not write, in whatever case, as a tree by character: one walk over a text finds them all.</summary>
public sealed class BlockedWords
{
    private const string Cover = "***";
    private const char WholeMark = '=';

    private readonly Node root = new();

    /// <param name="words">A "=" before one spares the words that contain it: "=admin" lets people play badminton.</param>
    public BlockedWords(IEnumerable<string> words)
    {
        foreach (var word in words)
        {
            var node = root;
            foreach (var character in word.TrimStart(WholeMark))
            {
                if (!node.Next.TryGetValue(Plain(character), out var next)) node.Next[Plain(character)] = next = new();
                node = next;
            }
            node.IsEnd = word.Length > 0;
            node.IsWhole = word.StartsWith(WholeMark);
        }
    }

    /// <returns>The words of a file, one a line.</returns>
    public static string[] Read(string text) => text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Covers every blocked word; of two that begin alike the shorter one counts.</summary>
    /// <returns>The text itself when there was none.</returns>
    public string Cut(string text)
    {
        System.Text.StringBuilder? cut = null;
        var kept = 0;
        for (var start = 0; start < text.Length;)
        {
            var length = Match(text, start);
            if (length == 0)
            {
                start++;
                continue;
            }
            (cut ??= new()).Append(text, kept, start - kept).Append(Cover);
            kept = start += length;
        }
        return cut?.Append(text, kept, text.Length - kept).ToString() ?? text;
    }

    /// <summary>What a letter or a digit in its place is read as: capitals, wide letters and "1d10t" say the same.</summary>
    private static char Plain(char character)
    {
        const char FirstWide = '\uFF01';
        const char LastWide = '\uFF5E';
        var narrow = character is >= FirstWide and <= LastWide ? (char)(character - FirstWide + '!') : character;
        return narrow switch
        {
            '0' => 'o',
            '1' or '!' or '|' => 'i',
            '3' => 'e',
            '4' or '@' => 'a',
            '5' or '$' => 's',
            _ => char.ToLowerInvariant(narrow),
        };
    }

    private int Match(string text, int start)
    {
        var node = root;
        for (var i = start; i < text.Length && node.Next.TryGetValue(Plain(text[i]), out var next); i++)
        {
            node = next;
            if (node.IsEnd && (!node.IsWhole || StandsAlone(text, start, i + 1))) return i - start + 1;
        }
        return 0;
    }

    private static bool StandsAlone(string text, int start, int end) =>
        (start == 0 || !char.IsAsciiLetter(text[start - 1])) && (end == text.Length || !char.IsAsciiLetter(text[end]));

    private sealed class Node
    {
        public Dictionary<char, Node> Next { get; } = [];

        public bool IsEnd { get; set; }

        public bool IsWhole { get; set; }
    }
}
