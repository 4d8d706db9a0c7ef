using Zelk.Assets;

namespace GameFramework;

/// <summary>What Chinese characters sound like, without tones: words that are spelt differently to get past a filter sound the same.</summary>
internal static class ChineseReadings
{
    private static Dictionary<char, string>? readings;

    static ChineseReadings() => Statics.Register(typeof(ChineseReadings), () => readings = null);

    public static string Of(string text)
    {
        readings ??= Load();
        var spoken = new System.Text.StringBuilder();
        foreach (var character in text)
            if (readings.TryGetValue(character, out var reading)) spoken.Append(reading);
            else spoken.Append(character);
        return spoken.ToString();
    }

    // A line for each reading: it, and its characters.
    private static Dictionary<char, string> Load()
    {
        var loaded = new Dictionary<char, string>();
        foreach (var line in (AssetSystem.Load<TextAsset>("Readings")?.Text ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var space = line.IndexOf(' ');
            var reading = line[..space];
            foreach (var character in line.AsSpan(space + 1))
                loaded[character] = reading;
        }
        return loaded;
    }
}
