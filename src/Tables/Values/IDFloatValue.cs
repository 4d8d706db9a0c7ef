namespace GameFramework;

/// <summary>An id with a real number.</summary>
public sealed class IDFloatValue(int id, float value)
{
    public int id = id;
    public float value = value;

    public IDFloatValue() : this(0, 0)
    {
    }
}
