using System.Text.RegularExpressions;

namespace GameFramework;

/// <summary>Reads colours written as hexadecimal text.</summary>
public static partial class ColorUtil
{
    /// <returns>The first run of six or eight hexadecimal digits as a colour; black without one.</returns>
    public static Color ToColor(string hexString)
    {
        var match = Pattern().Match(hexString);
        if (match.Success && Color.TryParse(match.Value, out var color)) return color;
        Debug.LogError($"Input: {hexString} is not valid hex color string");
        return Color.Black;
    }

    [GeneratedRegex("#?([0-9a-fA-F]{2})([0-9a-fA-F]{2})([0-9a-fA-F]{2})([0-9a-fA-F]{2})?")]
    private static partial Regex Pattern();
}
