namespace Zelk.Tables;

/// <summary>The colours of the qualities 1 to 7, as screens write them into texts.</summary>
public static class QualityColors
{
    public static IReadOnlyDictionary<int, string> Texts { get; } = new Dictionary<int, string>
    {
        [1] = "#D7D7D7",
        [2] = "#1FD9A2",
        [3] = "#1F84D9",
        [4] = "#AB1FD9",
        [5] = "#B3B516",
        [6] = "#C01A35",
        [7] = "#C01A35",
    };
}
