namespace GameFramework;


/// <summary>A whole number with a bonus in percent.</summary>
public class ValueBase
{
    public long ValueCount { get; private set; }

    public long ValuePercent { get; private set; }

    public long Value { get; set; }

    public void UpdateValueCount(long count) { }

    public void UpdateValuePercent(long percent) { }

    public void InitValueCount(long count) { }
}

/// <summary>A rate, kept in ten-thousandths.</summary>
public class ValueFloatBase
{
    public float Value { get; set; }

    public long ValueLong => 0;

    public void UpdateValueCount(long count) { }

    public void UpdateValuePercent(long percent) { }

    public void InitValueCount(long count) { }

    public void InitValuePercent(long percent) { }
}

/// <summary>A chance that stacks as independent chances.</summary>
public sealed class ValueReduce
{
    public float Value { get; set; }

    public void UpdateValue(long value) { }
}

/// <summary>A product of factors.</summary>
public sealed class ValueMult
{
    public float Value => 1;

    public void UpdateValue(long value) { }
}

/// <summary>How often something may happen: a number drawn anew each time.</summary>
public sealed class ValueRange
{
    public int Count { get; private set; }

    public bool Enable => Count > 0;

    public int Value => 0;
}
