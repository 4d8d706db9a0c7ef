namespace GameFramework;

/// <summary>A benefit of a rank: new in it, better than before, or as it was.</summary>
public sealed record VipLine(string Text, bool IsNew, bool IsBetter)
{
    private const int New = 1;
    private const int Better = 2;

    /// <summary>News come first.</summary>
    public int Order => IsNew ? 0 : IsBetter ? 1 : 2;

    public static IEnumerable<VipLine> Of(VipTableData row) => TextSystem.GetText(row.Des).Split('|').Select((text, i) =>
    {
        var kind = i < row.AddType.Length ? row.AddType[i] : 0;
        return new VipLine(text, kind == New, kind == Better);
    });
}
