using System.Text.RegularExpressions;

namespace GameFramework;

/// <summary>What makes a message an advertisement.</summary>
public sealed class ValidateRule
{
    public double similarityThreshold;
    public List<SingleRule> singleRule = [];
    public List<CombineRule> combineRule = [];
}

/// <summary>Several signs of which some must come together.</summary>
public sealed class CombineRule
{
    public int minMatchCount;
    public List<SingleRule> rules = [];
}

/// <summary>Words, or patterns, of which one is enough.</summary>
public sealed class SingleRule
{
    // The patterns come from outside; none may hold the game up.
    private static readonly TimeSpan MostTime = TimeSpan.FromMilliseconds(50);

    /// <summary>The words stand for what the message sounds like.</summary>
    public bool matchPinYin;
    public bool useRegex;
    public List<string> wordList = [];

    /// <returns>The word that was found, if any.</returns>
    public string? Match(string text)
    {
        foreach (var word in wordList)
            if (useRegex ? IsMatch(text, word) : text.Contains(word, StringComparison.Ordinal))
                return word;
        return null;
    }

    private static bool IsMatch(string text, string pattern)
    {
        try
        {
            return Regex.IsMatch(text, pattern, RegexOptions.None, MostTime);
        }
        catch (Exception exception) when (exception is RegexMatchTimeoutException or ArgumentException)
        {
            Debug.LogError($"The rule \"{pattern}\" cannot be used: {exception.Message}");
            return false;
        }
    }
}
