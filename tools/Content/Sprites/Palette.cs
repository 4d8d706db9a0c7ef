/*
 * Turns colour words into SKColor values, while drawing code also takes fixed colours straight
 * from the fields. Find tries three forms in order: a leading "#" goes to SKColor.Parse, a leading
 * "quality" picks from Qualities by the last digit, and the rest is looked up in a table made from
 * this class's own fields. A new public SKColor field therefore becomes a word without further
 * code, while an unknown word throws a FormatException.
 */
using System.Reflection;
using SkiaSharp;

namespace Zelk.Content.Sprites;

/// <summary>The game's colours. Every sprite takes its own from here, so that all seem painted by one hand.</summary>
internal static class Palette
{
    /// <summary>Outlines and the darkest shade: never black.</summary>
    public static readonly SKColor Ink = new(0x1F, 0x12, 0x3F);

    public static readonly SKColor Night = new(0x2A, 0x1D, 0x5C);
    public static readonly SKColor Violet = new(0x43, 0x32, 0x8C);
    public static readonly SKColor Iris = new(0x6A, 0x55, 0xC8);
    public static readonly SKColor Mist = new(0xC9, 0xBE, 0xFF);
    public static readonly SKColor Cream = new(0xFF, 0xF3, 0xD6);

    public static readonly SKColor Gold = new(0xFF, 0xC2, 0x2E);
    public static readonly SKColor Green = new(0x55, 0xCC, 0x3F);
    public static readonly SKColor Blue = new(0x2F, 0xA4, 0xFF);
    public static readonly SKColor Red = new(0xFF, 0x55, 0x50);

    public static readonly SKColor Fire = new(0xFF, 0x7A, 0x2B);
    public static readonly SKColor Ice = new(0x5A, 0xD2, 0xFF);
    public static readonly SKColor Thunder = new(0xFF, 0xD8, 0x3D);
    public static readonly SKColor Poison = new(0x8F, 0xDB, 0x3A);
    public static readonly SKColor Wind = new(0x4F, 0xE3, 0xB5);
    public static readonly SKColor Steel = new(0xB9, 0xC6, 0xE4);
    public static readonly SKColor Wood = new(0xB8, 0x74, 0x3E);
    public static readonly SKColor Pink = new(0xFF, 0x7E, 0xC4);
    public static readonly SKColor Purple = new(0xB2, 0x5C, 0xFF);
    public static readonly SKColor White = new(0xFF, 0xFF, 0xFF);

    /// <summary>By quality 1 to 7.</summary>
    public static readonly SKColor[] Qualities =
    [
        new(0xA9, 0xB4, 0xCF), new(0x4F, 0xC7, 0x4C), new(0x35, 0x9B, 0xF7), new(0xA4, 0x56, 0xF0),
        new(0xFF, 0xB0, 0x20), new(0xF4, 0x4B, 0x45), new(0xFF, 0x6F, 0xC9),
    ];

    /// <summary>
    /// Static fields are filled from top to bottom, so this must stay below the colours: one
    /// declared later would still be all zero when GetValue reads it. Qualities is left out because
    /// its type is an array. Keys are lower case and compared exactly, so Ink is found as "ink" but
    /// not as "Ink".
    /// </summary>
    private static readonly Dictionary<string, SKColor> Named = typeof(Palette).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(field => field.FieldType == typeof(SKColor))
        .ToDictionary(field => field.Name.ToLowerInvariant(), field => (SKColor)field.GetValue(null)!);

    /// <summary>A colour by its name in lower case, "quality3", or "#RRGGBB".</summary>
    public static SKColor Find(string text) =>
        text.StartsWith('#') ? SKColor.Parse(text)
        : text.StartsWith("quality") ? Qualities[text[^1] - '1']
        : Named.TryGetValue(text, out var colour) ? colour
        : throw new FormatException("There is no colour " + text);
}
