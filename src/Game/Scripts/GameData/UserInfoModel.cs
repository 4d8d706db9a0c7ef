/*
 * Holds the account's identity, level and name, and a wallet of amounts by currency. Initialize
 * takes both from the login message, and every amount passes through SetCurrency, which stores it
 * before telling listeners such as TextSystem's price labels.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's profile and wallet.</summary>
public static partial class UserInfoModel
{
    /// <summary>
    /// A currency that the server hasn't mentioned has no entry and counts as 0.
    /// </summary>
    private static readonly Dictionary<Currency, long> wallet = [];

    static UserInfoModel() => Statics.Register(typeof(UserInfoModel), () =>
    {
        wallet.Clear();
        (UUID, RoleID, Level, Name, Password, RechargeToken) = (0, 0, 0, "", "", "");
    }, isOfAccount: true);

    /// <summary>After each change of an amount.</summary>
    public static event Action<Currency>? Event_CurrencyChanged;

    public static long UUID { get; private set; }

    public static long RoleID { get; private set; }

    public static int Level { get; private set; }

    public static string Name { get; private set; } = "";

    /// <summary>The account's password, which binding it to a store needs. Never shown, logged or stored.</summary>
    public static string Password { get; private set; } = "";

    public static string RechargeToken { get; private set; } = "";

    public static void SetID(long uuid, long roleID) => (UUID, RoleID) = (uuid, roleID);

    public static void SetPasswordAndRechargeToken(string password, string rechargeToken) => (Password, RechargeToken) = (password, rechargeToken);

    /// <summary>Takes over what the server says at login.</summary>
    public static void Initialize(UserDataNotify message)
    {
        UpdateCurrency(message.CurrencyInfo);
        // A message without user info leaves level and name as they were.
        if (message.UserInfo is { } info) (Level, Name) = (info.Level, info.Name);
    }

    public static long GetCurrency(Currency currency) => wallet.GetValueOrDefault(currency);

    public static bool IsCurrencySufficient(Currency currency, long count) => GetCurrency(currency) >= count;

    /// <summary>
    /// The counts are new totals, not differences, and currencies that aren't listed keep theirs.
    /// Listeners are told entry by entry, so during the first event the later amounts are still
    /// old.
    /// </summary>
    public static void UpdateCurrency(IEnumerable<CurrencyProtocol> currencies)
    {
        foreach (var entry in currencies)
            SetCurrency((Currency)entry.CurrencyId, entry.Count);
    }

    private static void SetCurrency(Currency currency, long count)
    {
        // An unchanged amount raises no event, but the first report of a currency does, even with
        // a count of 0.
        if (wallet.TryGetValue(currency, out var old) && old == count) return;
        wallet[currency] = count;
        Event_CurrencyChanged?.Invoke(currency);
    }
}
