namespace Zelk.Tables;

/// <summary>A washed attribute of a piece of equipment: the percentage the server rolled, joined with its row.</summary>
public sealed class EquipWashGameData
{
    public EquipWashGameData(Equip_Wash tableData, long washValue)
    {
        TableData = tableData;
        WashPercentValue = washValue;
        AttributeData = AttributeData.GetOne(
            tableData.Type, (AttributeData.PERCENT_BASE + washValue) * tableData.Num / AttributeData.PERCENT_BASE);
        AttrColor = GetWashAttrColor(Array.FindIndex(
            tableData.Random, band => band.range.min <= washValue && washValue <= band.range.max));
    }

    /// <summary>Tells how lucky the roll was, as "#D7D7D7".</summary>
    public string AttrColor { get; }

    public Equip_Wash TableData { get; }

    /// <summary>In 1/10000 of the row's base value.</summary>
    public long WashPercentValue { get; }

    public AttributeData? AttributeData { get; }

    /// <param name="index">The band of the rolled value, from 0; the nearest colour serves where there is none.</param>
    public static string GetWashAttrColor(int index) => QualityColors.Texts[Math.Clamp(index + 1, 1, QualityColors.Texts.Count)];
}
