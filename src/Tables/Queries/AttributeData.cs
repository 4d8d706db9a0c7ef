using System.Globalization;

namespace Zelk.Tables;

/// <summary>An attribute with its value, as tables, items, skills and screens pass it around.</summary>
public sealed class AttributeData
{
    /// <summary>The value of a percent attribute that stands for 100 %.</summary>
    public const float PERCENT_BASE = 10000f;

    public const int PERCENT_BASE_INTEGER = 10000;

    private const int NameTextOffset = 1190000;

    public int id;

    /// <summary>The attribute's key in battle, such as "Attack%".</summary>
    public string name = "";

    public bool isPercent;

    /// <summary>In 1/10000 for a percent attribute.</summary>
    public long value;

    public long battlePower;

    /// <summary>None for an attribute that was read from a text.</summary>
    public AttributeTableData? tableData;

    public AttributeTableData? TableData => tableData;

    public long BattlePower => battlePower;

    /// <summary>The attribute's name in the player's language.</summary>
    public string displayName => TableDataSystem.Host.GetText(id + NameTextOffset);

    /// <summary>The value of a percent attribute as a fraction, 0 for others.</summary>
    public float percentValue => isPercent ? value / PERCENT_BASE : 0f;

    public long Value
    {
        get => value;
        set
        {
            if (this.value == value)
                return;
            this.value = value;
            RefreshBattlePower();
        }
    }

    /// <returns>None for id 0, which stands for no attribute.</returns>
    public static AttributeData? GetOne(int id, long value)
    {
        if (id == 0)
            return null;
        var data = Create(id, value);
        data.RefreshBattlePower();
        return data;
    }

    /// <summary>Takes the value rounded up to a whole number.</summary>
    /// <returns>None for id 0, which stands for no attribute.</returns>
    public static AttributeData? GetOne(int id, float value)
    {
        if (id == 0)
            return null;
        var data = Create(id, (long)MathF.Ceiling(value));
        data.battlePower = (long)MathF.Ceiling((data.tableData?.Power ?? 0) * value);
        return data;
    }

    public void RefreshBattlePower()
    {
        if (tableData is { Power: not 0 })
            battlePower = value * tableData.Power;
    }

    /// <returns>The line that screens show, such as "Attack +5.0%".</returns>
    public override string ToString()
    {
        var sign = value >= 0 ? '+' : '-';
        return isPercent
            ? string.Create(CultureInfo.InvariantCulture, $"{displayName} {sign}{Math.Abs(percentValue) * 100:0.0}%")
            : $"{displayName} {sign}{Math.Abs(value)}";
    }

    private static AttributeData Create(int id, long value)
    {
        var row = TableDataSystem.GetSingleAttributeTableData(id);
        if (row == null)
            TableDataSystem.Host.LogError($"AttributeTableData lacks the row {id}.");
        var name = row?.Name ?? "";
        return new AttributeData { id = id, name = name, isPercent = name.Contains('%'), value = value, tableData = row };
    }
}
