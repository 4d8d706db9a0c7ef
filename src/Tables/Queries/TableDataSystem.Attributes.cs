using System.Globalization;
using System.Runtime.CompilerServices;

namespace Zelk.Tables;

public static partial class TableDataSystem
{
    // By row and not by its id, which another load of the tables may give other values.
    private static readonly ConditionalWeakTable<Equip_Upgrade, AttributeData?> EquipUpgradeAttributeDataDict = [];

    /// <returns>The base attribute of equipment or a gem, none when it has none.</returns>
    public static AttributeData? GetEquipBasicAttributeData(Props_Props tableData) =>
        AttributeData.GetOne(tableData.BasicAttribute.id, tableData.BasicAttribute.value);

    /// <returns>One entry for each quality attribute, in order; an entry without an attribute is none.</returns>
    public static List<AttributeData?> GetEquipQualityAttributeData(Props_Props tableData) =>
        [.. (tableData.QualityAttributes ?? []).Select(entry => AttributeData.GetOne(entry.id, entry.value))];

    /// <returns>One shared object for each row: read it, never change it.</returns>
    public static AttributeData? GetEquipUpgradeAttributeData(Equip_Upgrade tableData) =>
        EquipUpgradeAttributeDataDict.GetValue(tableData, static row => AttributeData.GetOne(row.AttriType1, row.AttriNum1));

    /// <summary>Reads an attribute as skills and buffs write it: "9:500", or in the older form "Attack% + 5".</summary>
    public static AttributeData ParseAttributeData(string str)
    {
        if (str.Contains('+') || str.Contains(' '))
            return ParseAttributeDataOld(str);
        if (str.Length == 0)
            return new AttributeData();

        // Every bullet reads its attributes, so this makes no strings.
        var text = str.AsSpan();
        Span<Range> parts = stackalloc Range[3];
        var count = text.Split(parts, ':');
        int.TryParse(text[parts[0]], CultureInfo.InvariantCulture, out var id);
        var name = GetSingleAttributeTableData(id)?.Name;
        if (name == null || count < 2)
            Host.LogError($"\"{str}\" is no attribute.");
        return new AttributeData
        {
            id = id,
            name = name ?? "",
            isPercent = name != null && name.Contains('%'),
            Value = count < 2 ? 0 : (long)Number(text[parts[1]]),
        };
    }

    /// <summary>Reads "Attack% + 5": name, sign and number, where the number of a percent attribute is in percent.</summary>
    public static AttributeData ParseAttributeDataOld(string str)
    {
        if (str.Length == 0)
            return new AttributeData();

        var parts = str.Split(' ');
        if (parts.Length < 3)
            Host.LogError($"\"{str}\" is no attribute.");
        var isPercent = parts[0].Contains('%');
        var number = Number(parts.ElementAtOrDefault(2)) * (isPercent ? 100 : 1);
        return new AttributeData
        {
            name = parts[0],
            isPercent = isPercent,
            Value = (long)number * GetSymbol(parts.ElementAtOrDefault(1)),
        };
    }

    public static int GetSymbol(string? s) => s switch
    {
        "+" => 1,
        "-" => -1,
        _ => 0,
    };

    // Decimal, so that 1.15 % is 115 and not 114.
    private static decimal Number(ReadOnlySpan<char> text) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
