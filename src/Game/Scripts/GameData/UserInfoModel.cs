namespace GameFramework;

/// <summary>The player's profile and wallet.</summary>
public static partial class UserInfoModel
{
    private static readonly Dictionary<Currency, long> wallet = [];

    static UserInfoModel() => Statics.Register(typeof(UserInfoModel), wallet.Clear, isOfAccount: true);

    /// <summary>After each change of an amount.</summary>
    public static event Action<Currency>? Event_CurrencyChanged;

    public static long GetCurrency(Currency currency) => wallet.GetValueOrDefault(currency);

    public static bool IsCurrencySufficient(Currency currency, long count) => GetCurrency(currency) >= count;

    public static void SetCurrency(Currency currency, long count)
    {
        if (wallet.TryGetValue(currency, out var old) && old == count) return;
        wallet[currency] = count;
        Event_CurrencyChanged?.Invoke(currency);
    }
}
