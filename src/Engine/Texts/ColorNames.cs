/*
 * Reads a colour written with "#" through Color.TryParse and otherwise by its exact lower-case
 * name.
 */
using Zelk.Maths;

namespace Zelk.Texts;

/// <summary>Colours as mark-up writes them: by number or by name.</summary>
public static class ColorNames
{
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        if (text.StartsWith('#')) return Color.TryParse(text, out color);
        var bits = text switch
        {
            "white" => 0xFFFFFF,
            "black" => 0x000000,
            "red" => 0xFF0000,
            "green" => 0x00FF00,
            "blue" => 0x0000FF,
            "yellow" => 0xFFFF00,
            "orange" => 0xFF8000,
            "purple" => 0xA020F0,
            "cyan" => 0x00FFFF,
            "magenta" => 0xFF00FF,
            "grey" or "gray" => 0x808080,
            _ => -1,
        };
        // Takes the bytes apart: orange, 0xFF8000, gives 1, 128/255, 0. An unknown name is -1,
        // whose set bits give full channels along with the result false.
        color = new((bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return bits >= 0;
    }
}
