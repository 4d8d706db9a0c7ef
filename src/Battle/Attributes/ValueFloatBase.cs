namespace GameFramework;

/// <summary>
/// A rate, kept in ten-thousandths. One that began with a count is multiplied by later bonuses; one that began with a percentage adds them up.
/// </summary>
public struct ValueFloatBase
{
    private long countInit;
    private long count;
    private long percent;

    public float Value { get; set; }

    /// <summary>The value in ten-thousandths.</summary>
    public readonly long ValueLong => IsCounted ? count * (percent + AttributeData.PERCENT_BASE_INTEGER) / AttributeData.PERCENT_BASE_INTEGER : percent;

    public readonly long ValuePercent => percent;

    private readonly bool IsCounted => countInit != 0 || count != 0;

    public static ValueFloatBase OfCount(long count) => Of(count, 0);

    public static ValueFloatBase OfPercent(long percent) => Of(0, percent);

    public void UpdateValueCount(long added)
    {
        count += added;
        Update();
    }

    public void UpdateValuePercent(long added)
    {
        percent += added;
        Update();
    }

    public void InitValueCount(long value) => this = OfCount(value);

    public void InitValuePercent(long value) => this = OfPercent(value);

    private static ValueFloatBase Of(long count, long percent)
    {
        var made = new ValueFloatBase { countInit = count, count = count, percent = percent };
        made.Update();
        return made;
    }

    private void Update() => Value = IsCounted
        ? (percent + AttributeData.PERCENT_BASE) * count / (AttributeData.PERCENT_BASE * AttributeData.PERCENT_BASE)
        : percent / AttributeData.PERCENT_BASE;
}
