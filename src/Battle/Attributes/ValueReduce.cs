namespace GameFramework;

/// <summary>A chance that stacks as independent chances: 20 % and 50 % make 60 %.</summary>
public sealed class ValueReduce
{
    private readonly List<long> parts = [];

    public float Value { get; private set; }

    /// <param name="value">In ten-thousandths; a negative one takes an equal part away.</param>
    public void UpdateValue(long value)
    {
        if (value > 0) parts.Add(value);
        else parts.Remove(-value);
        Update();
    }

    public void CopyFrom(ValueReduce other)
    {
        parts.Clear();
        parts.AddRange(other.parts);
        Value = other.Value;
    }

    public void Clear()
    {
        parts.Clear();
        Value = 0;
    }

    private void Update()
    {
        var left = 1f;
        foreach (var part in parts)
            left *= 1 - part / AttributeData.PERCENT_BASE;
        Value = 1 - left;
    }
}
