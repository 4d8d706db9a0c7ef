/*
 * Builds curves and drop pickers by id at their first request and keeps them in concurrent caches.
 * A fallback is cached like a real result, so a missing curve isn't loaded again at each call.
 */
using System.Collections.Concurrent;
using Common.Util;

namespace Zelk.Tables;

public static partial class TableDataSystem
{
    private const int SinCurve = 200002;

    private static readonly ConcurrentDictionary<int, ICurve> CurveCacheDict = [];
    private static readonly ConcurrentDictionary<int, WeightRandomIDCount> DropWeightRandomCacheDict = [];

    /// <returns>The curve, or a straight line when it is missing.</returns>
    public static ICurve GetCurve(int id) =>
        CurveCacheDict.GetOrAdd(id, static id => Host.LoadCurve($"AnimationCurve_{id}") ?? new StraightLine());

    public static ICurve GetSin() => GetCurve(SinCurve);

    /// <returns>The row's picker, shared by all: ask <see cref="WeightRandom{T}.DoProbCheck"/> first, then draw.</returns>
    public static WeightRandomIDCount GetDropWeightRandom(int id) => DropWeightRandomCacheDict.GetOrAdd(id, MakeDropPicker);

    private static WeightRandomIDCount MakeDropPicker(int id)
    {
        var picker = new WeightRandomIDCount();
        if (GetSingleDrop_NewDrop(id) is not { } row)
        {
            Host.LogError($"Drop_NewDrop lacks the row {id}.");
            // A missing row gives a picker without entries and with a chance below zero. It is
            // cached too, so the error is logged when the picker is built, not at each request.
            picker.SetProb(-1f);
            return picker;
        }

        if (row.Num.Length != row.Item.Length || row.Weight.Length != row.Item.Length)
            Host.LogError($"Drop_NewDrop id {id} 数据表错误: Item/Num/Weight数量不一致");
        // Zip stops at the shortest list: 3 items with 2 weights give 2 entries.
        foreach (var ((item, count), weight) in row.Item.Zip(row.Num).Zip(row.Weight))
            picker.Add(item, count, weight);
        picker.SetProb(row.Prob / AttributeData.PERCENT_BASE);
        return picker;
    }
}
