/*
 * Joins type, symbol and value into one text, without iconname.
 */
namespace GameFramework;

/// <summary>Goods in words.</summary>
public sealed record GoodShowData(string goodType, string iconname, string symbol, string value)
{
    public override string ToString() => $"{goodType} {symbol} {value}";
}
