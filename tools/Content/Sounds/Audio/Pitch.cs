using System.Globalization;

namespace Zelk.Content.Sounds;

/// <summary>Reads notes written as letter, sharp or flat, and octave: `c4` is middle C, `bb3` the B flat below it.</summary>
public static class Pitch
{
    private static readonly int[] Steps = [9, 11, 0, 2, 4, 5, 7];

    /// <summary>The key number, 60 for middle C; false when the word is no note.</summary>
    public static bool TryKey(string word, out int key)
    {
        key = 0;
        var letters = word.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');
        if (letters.Length == word.Length || !TryTone(letters, out var tone))
            return false;
        key = 12 + 12 * int.Parse(word.AsSpan(letters.Length), CultureInfo.InvariantCulture) + tone;
        return true;
    }

    /// <summary>Half-tones above C of a name without an octave; -1 for C flat.</summary>
    public static bool TryTone(string name, out int tone)
    {
        tone = 0;
        if (name.Length is 0 or > 2 || char.ToLowerInvariant(name[0]) is < 'a' or > 'g')
            return false;
        tone = Steps[char.ToLowerInvariant(name[0]) - 'a'];
        if (name.Length == 1)
            return true;
        tone += name[1] == '#' ? 1 : -1;
        return name[1] is '#' or 'b';
    }

    public static double ToFrequency(double key) => 440 * Math.Pow(2, (key - 69) / 12);
}
