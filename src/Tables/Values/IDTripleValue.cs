namespace GameFramework;

/// <summary>A key with an id and its number, such as a draw count with the item it earns.</summary>
public sealed class IDTripleValue(int id, IDIntValue value)
{
    public int id = id;
    public IDIntValue value = value;

    public IDTripleValue() : this(0, null!)
    {
    }
}
