namespace GameFramework;

/// <summary>A product of factors, kept in ten-thousandths.</summary>
public struct ValueMult()
{
    public long ValueLong { get; private set; } = AttributeData.PERCENT_BASE_INTEGER;

    public readonly float Value => ValueLong / AttributeData.PERCENT_BASE;

    /// <param name="value">What comes on top of 1; a negative one takes an equal factor away.</param>
    public void UpdateValue(long value) => ValueLong = value > 0
        ? (long)((value + AttributeData.PERCENT_BASE) * ValueLong / AttributeData.PERCENT_BASE)
        : (long)(ValueLong / ((AttributeData.PERCENT_BASE - value) / AttributeData.PERCENT_BASE));
}
