/*
 * Keeps a count, its bonus and the finished Value together. Each update or init recomputes Value,
 * so reading it costs nothing, but a Value set directly lasts only until the next one.
 */
namespace GameFramework;

/// <summary>A whole number with a bonus in percent.</summary>
public struct ValueBase
{
    public ValueBase(long count, long percent = 0)
    {
        (ValueCount, ValuePercent) = (count, percent);
        Update();
    }

    /// <summary>Before the bonus.</summary>
    public long ValueCount { get; private set; }

    /// <summary>In ten-thousandths.</summary>
    public long ValuePercent { get; private set; }

    public long Value { get; set; }

    public readonly long ValueLong => Value;

    public readonly bool Enable => Value > 0;

    public void UpdateValueCount(long count)
    {
        ValueCount += count;
        Update();
    }

    public void UpdateValuePercent(long percent)
    {
        ValuePercent += percent;
        Update();
    }

    /// <summary>Begins anew without a bonus.</summary>
    public void InitValueCount(long count) => this = new(count);

    /// <summary>
    /// Cuts fractions off: 5 with 5000 gives 7. Without a bonus the count skips the floating-point
    /// step and stays exact.
    /// </summary>
    private void Update() => Value = ValuePercent == 0 ? ValueCount : (long)((ValuePercent / AttributeData.PERCENT_BASE + 1) * ValueCount);
}
