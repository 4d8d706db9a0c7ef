using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The chest that turns a touch into gold: what it costs, and how often it was touched today.</summary>
public static class GoldTouchModel
{
    static GoldTouchModel() => Statics.Register(typeof(GoldTouchModel), static () => (TouchCount, LeftFreeCount, OnceMinGetCount) = (0, 0, 0), isOfAccount: true);

    /// <summary>The day's count has changed.</summary>
    public static event Action? Event_CountChanged;

    public static int OnceMinGetCount { get; private set; }

    public static int MaxFreeCount => TableDataSystem.GetConstant(Constant.FreeGoldTouches);

    public static int MaxTouchCount => TableDataSystem.GetConstant(Constant.GoldTouches);

    /// <summary>One touch in diamonds.</summary>
    public static IDIntValue CostCurrency => TableDataSystem.GetConstantRow(Constant.GoldTouchPrice)?.IDValueArray is [var first, ..] ? first : new();

    /// <summary>The item that pays for a touch instead.</summary>
    public static int CostProps => TableDataSystem.GetConstant(Constant.GoldTouchPrice);

    public static int TouchCount { get; private set; }

    public static int LeftFreeCount { get; private set; }

    public static void Initalize(CoinDoubleInfoNotify message)
    {
        (TouchCount, LeftFreeCount) = (message.Count, Math.Max(MaxFreeCount - message.FreeCount, 0));
        RedDotManager.SetValid(RedDotDefine.FreeGold, LeftFreeCount > 0, false);
        Event_CountChanged.Raise();
    }

    private static Coin_Double? Row => TableDataSystem.GetCoin_DoubleByLv(UserInfoModel.Level);

    /// <summary>Whether the day still allows so many touches.</summary>
    public static bool IsLeft(int times) => TouchCount + times <= MaxTouchCount;

    /// <returns>The gold that a touch brings at the player's level at least.</returns>
    public static int GetOnceMinGetCount() => OnceMinGetCount = Row?.CoinNum ?? 0;

    /// <returns>By what a touch may multiply that, in hundredths, and how often of a hundred times.</returns>
    public static IEnumerable<(int Factor, float Share)> GetFactors()
    {
        var factors = TableDataSystem.GetFactors(Row);
        var sum = Math.Max(factors.Sum(static entry => entry.Weight), 1);
        return factors.Select(entry => (entry.Factor, entry.Weight * 100f / sum));
    }
}
