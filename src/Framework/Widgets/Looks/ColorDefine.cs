namespace GameFramework;

/// <summary>Colours that many screens share.</summary>
public static class ColorDefine
{
    /// <summary>For the tags of rich text.</summary>
    public const string PropsCountNotEnough = "#FF4D4D";

    public static readonly Color InsufficientCurrency = ColorUtil.ToColor("E3574D");
    public static readonly Color EquipRingLevelColor = ColorUtil.ToColor("#1FD7A1");
    public static readonly Color EquipRingDefaultColor = ColorUtil.ToColor("#405373");
    public static readonly Color ButtonTextColorBlue = ColorUtil.ToColor("#2A2E53");
    public static readonly Color ButtonTextColorYellow = ColorUtil.ToColor("#522C16");
    public static readonly Color ButtonTextColorGreen = ColorUtil.ToColor("#14421A");
    public static readonly Color ButtonTextColorRed = ColorUtil.ToColor("#561218");
    public static readonly Color CommonDarkGray = ColorUtil.ToColor("#7B7B7B");

    /// <summary>By quality, as texts for the tags of rich text.</summary>
    public static IReadOnlyDictionary<int, string> QualityColorsString => Zelk.Tables.QualityColors.Texts;

    public static readonly IReadOnlyDictionary<int, Color> QualityColors =
        QualityColorsString.ToDictionary(pair => pair.Key, pair => ColorUtil.ToColor(pair.Value));

    /// <returns>What the player has or has to pay, for rich text: red when it is not enough.</returns>
    public static string Amount(object amount, bool isEnough) => isEnough ? $"{amount}" : $"<color={PropsCountNotEnough}>{amount}</color>";

    /// <summary>What captions have on a button of that colour.</summary>
    public static Color ButtonTextColor(ButtonStyleType style) => style switch
    {
        ButtonStyleType.eGreen => ButtonTextColorGreen,
        ButtonStyleType.eBlue => ButtonTextColorBlue,
        ButtonStyleType.eRed => ButtonTextColorRed,
        _ => ButtonTextColorYellow,
    };
}
