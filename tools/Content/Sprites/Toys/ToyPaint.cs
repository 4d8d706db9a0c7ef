using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>What a toy's part is painted with: a colour, and after a slash how it shines: "gold/metal", "red/gloss", "ice/glow".</summary>
internal sealed record ToyPaint(Ramp Colours, string Finish)
{
    public static ToyPaint Read(string text)
    {
        var parts = text.Split('/');
        return new ToyPaint(Ramp.Painted(Find(parts[0])), parts.Length > 1 ? parts[1] : "");
    }

    private static SKColor Find(string name) => name switch
    {
        "skin" => new(0xFF, 0xC9, 0x9C),
        "tan" => new(0xE0, 0x9A, 0x68),
        "leather" => new(0x9A, 0x5A, 0x34),
        "leaf" => new(0x5F, 0xC2, 0x3E),
        "moss" => new(0x3E, 0x93, 0x48),
        "stone" => new(0xA3, 0xA6, 0xC4),
        "bark" => new(0x96, 0x62, 0x42),
        "bone" => new(0xF4, 0xE8, 0xD0),
        "black" => new(0x2A, 0x1C, 0x48),
        "blush" => new(0xFF, 0x97, 0x8C),
        _ => Palette.Find(name),
    };
}
