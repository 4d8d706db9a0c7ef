using GameFramework;

namespace Common.Util;

/// <summary>Draws one of its ranges by weight.</summary>
public sealed class WeightRandomRange : WeightRandom<WeightRandomRangeData>
{
    public void Add(int min, int max, int weight) => Add(new WeightRandomRangeData { data = new RangeRandom { min = min, max = max }, weight = weight });
}

/// <summary>A range in a draw.</summary>
public sealed class WeightRandomRangeData : WeightRandomGenericData<RangeRandom>;
