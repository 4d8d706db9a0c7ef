namespace Common.Util;

/// <summary>An entry of a weighted draw that carries a value.</summary>
public class WeightRandomGenericData<T>(T data, int weight) : WeightRandomData(weight)
{
    public T data = data;

    public WeightRandomGenericData() : this(default!, 0)
    {
    }
}
