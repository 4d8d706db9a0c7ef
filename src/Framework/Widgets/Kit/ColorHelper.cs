using Zelk.Texts;

namespace Kit.UI.Comp;

public static class ColorHelper
{
    /// <returns>The colour of "#" with hexadecimal digits, or of a name such as "red"; white for anything else.</returns>
    public static Color RgbToColor(string text) => ColorNames.TryParse(text, out var color) ? color : Color.White;
}
