/*
 * Holds a colour as four floats and converts it to and from packed bytes and hex text. Parts are
 * not clamped until ToByte turns them into bytes for Packed or ToString, so sums and products may
 * leave 0 to 1 on the way.
 */
using System.Globalization;
using System.Numerics;

namespace Zelk.Maths;

/// <summary>A colour with opacity, each part 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Four bytes, red lowest, as vertices carry them.</summary>
    public uint Packed => ToByte(R) | ToByte(G) << 8 | ToByte(B) << 16 | ToByte(A) << 24;

    public static Color FromPacked(uint packed) =>
        new((packed & 255) / 255f, (packed >> 8 & 255) / 255f, (packed >> 16 & 255) / 255f, (packed >> 24) / 255f);

    /// <summary>A packed colour with its opacity multiplied.</summary>
    public static uint Fade(uint packed, float alpha) => packed & 0xFFFFFF | (uint)((packed >> 24) * alpha + 0.5f) << 24;

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// The step is not clamped: below 0 or above 1 it runs past the two colours.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) =>
        new(from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t, from.B + (to.B - from.B) * t, from.A + (to.A - from.A) * t);

    public static implicit operator Vector4(Color color) => new(color.R, color.G, color.B, color.A);

    /// <summary>Reads "#RGB", "#RRGGBB" or "#RRGGBBAA"; the sign in front may be missing.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // Callers get white along with false when the text can't be read.
        color = White;
        text = text.Trim().TrimStart('#');
        if (!uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var bits)) return false;
        switch (text.Length)
        {
            case 3:
                // Dividing a single digit by 15 equals doubling it: 8 gives 8/15, the same as 88
                // in the long form.
                color = new((bits >> 8 & 15) / 15f, (bits >> 4 & 15) / 15f, (bits & 15) / 15f);
                return true;
            case 6:
                color = new((bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
                return true;
            case 8:
                // Text has red highest and opacity lowest, the reverse of Packed, so FromPacked
                // would not fit here.
                color = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Opacity is left out from 1 upward, which TryParse reads back as opaque.
    /// </summary>
    public override string ToString() =>
        $"#{(int)ToByte(R):X2}{(int)ToByte(G):X2}{(int)ToByte(B):X2}{(A < 1 ? ((int)ToByte(A)).ToString("X2") : "")}";

    /// <summary>
    /// The cast cuts off decimals, so the added half rounds to the nearest: 0.5 becomes 128.
    /// </summary>
    private static uint ToByte(float part) => (uint)(Math.Clamp(part, 0f, 1f) * 255f + 0.5f);
}
