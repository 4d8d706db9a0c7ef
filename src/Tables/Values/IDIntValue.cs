namespace GameFramework;

/// <summary>An id with a number: an attribute with its value, or an item with its amount.</summary>
public sealed class IDIntValue(int id, int value)
{
    public int id = id;
    public int value = value;

    public IDIntValue() : this(0, 0)
    {
    }
}
