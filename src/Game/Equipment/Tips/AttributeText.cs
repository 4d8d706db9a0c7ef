using System.Globalization;

namespace GameFramework;

/// <summary>Writes attributes as all screens do: percentages with as many decimals as they have, and a plus before the value.</summary>
internal static class AttributeText
{
    private const int PlusText = 1199000;

    extension(AttributeData attribute)
    {
        /// <summary>The value without its name.</summary>
        public string ValueText => attribute.isPercent ? Percent(attribute.percentValue) : attribute.value.ToString();
    }

    /// <summary>A quality's colour, light enough to be read on dark ground.</summary>
    public static Color Readable(Color quality) => Color.Lerp(quality, Color.White, 0.45f);

    /// <summary>The same for mark-up.</summary>
    public static string Readable(string quality)
    {
        var color = Readable(ColorUtil.ToColor(quality)).Packed;
        return $"#{(byte)color:X2}{(byte)(color >> 8):X2}{(byte)(color >> 16):X2}";
    }

    public static string Plus(AttributeData? attribute) => attribute == null ? "" : Plus(attribute.displayName, attribute.ValueText);

    /// <summary>A name with what is added to it, such as "Attack +5"; Chinese sets no space between them.</summary>
    public static string Plus(string name, string value) => TextSystem.Format(PlusText, name, value);

    public static string Percent(float share) => share.ToString("0.##%", CultureInfo.InvariantCulture);
}
