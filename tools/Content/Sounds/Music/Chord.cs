/*
 * Parses a chord name once, in the constructor, then finds keys near a floor the caller gives. The
 * constructor leaves twelve flags, indexed by key modulo 12, and the numbers of the bass and the
 * fifth. Tone walks the keys by the flags, while Bass and Fifth work theirs out through Above.
 */
namespace Zelk.Content.Sounds;

/// <summary>A chord as written over a tune: `D`, `Bm7`, `A/C#`.</summary>
public sealed class Chord
{
    /// <summary>
    /// Steps in half-tones above the root. A kind needs a step from 6 to 8, or the search for its
    /// fifth throws.
    /// </summary>
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["5"] = [0, 7], ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7],
        ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["7sus4"] = [0, 5, 7, 10], ["add9"] = [0, 2, 4, 7], ["madd9"] = [0, 2, 3, 7],
        ["dim"] = [0, 3, 6], ["dim7"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10], ["aug"] = [0, 4, 8],
    };

    private readonly int bass;
    private readonly int fifth;
    private readonly bool[] belongs = new bool[12];

    public Chord(string name)
    {
        var slash = name.IndexOf('/');
        var upper = slash < 0 ? name : name[..slash];
        var rootLength = upper.Length > 1 && upper[1] is '#' or 'b' ? 2 : 1;
        if (!Pitch.TryTone(upper[..rootLength], out var root) || !Kinds.TryGetValue(upper[rootLength..], out var kind))
            throw new FormatException($"'{name}' is no chord");
        // The root is the bass unless a slash names another, which does not join the tones in
        // `belongs`.
        bass = root;
        if (slash >= 0 && !Pitch.TryTone(name[(slash + 1)..], out bass))
            throw new FormatException($"'{name}' has no such bass");
        fifth = root + kind.Last(step => step is >= 6 and <= 8);
        foreach (var step in kind)
            belongs[(root + step + 12) % 12] = true;
    }

    /// <summary>The chord's tone with this number, counted upwards from the floor; 1 is the first, 0 the one below.</summary>
    public int Tone(int number, int floor)
    {
        // With flags 0, 4 and 7 and floor 60, numbers 1, 2, 3 give 60, 64, 67, and 0 gives 55. The
        // second loop steps once past its find, hence the `key + 1` below.
        var key = floor - 1;
        for (var found = 0; found < number;)
            found += belongs[++key % 12] ? 1 : 0;
        for (var found = 1; found > number;)
            found -= belongs[key-- % 12] ? 1 : 0;
        return number > 0 ? key : key + 1;
    }

    public int Bass(int floor) => Above(floor, bass);

    public int Fifth(int floor) => Above(Bass(floor), fifth);

    /// <summary>
    /// The double remainder keeps the distance within 0 to 11 even if the tone lies below the
    /// floor: floor 60 and tone 9 give 69.
    /// </summary>
    private static int Above(int floor, int tone) => floor + ((tone - floor) % 12 + 12) % 12;
}
