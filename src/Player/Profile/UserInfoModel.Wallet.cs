/*
 * Keeps the amount of each currency in one dictionary, where a missing one counts as 0. Server
 * pushes and local changes mostly go through Change, which stores the amount before Tell raises
 * the currency's own event and then the general one. Player experience isn't kept here but handed
 * to ChangeExp. Action points also have a count of those granted but not yet arrived, so that none
 * is added twice.
 */
using Com.Zelk.Protocol;
using Currency = Zelk.Tables.Currency;

namespace GameFramework;

/// <summary>The wallet. What a battle adds before the server's answer lasts until the next push.</summary>
public static partial class UserInfoModel
{
    private static readonly Dictionary<Currency, long> wallet = [];
    private static long actionPointRecoverTimestamp;
    /// <summary>
    /// Raised by AwaitActionPoints and lowered as points arrive. Any amount from UpdateCurrency or
    /// ChangeActionPoint sets it to 0, since that amount replaces the local count.
    /// </summary>
    private static int actionPointsUnderWay;

    /// <summary>After each change of an amount, and after the event of that currency.</summary>
    public static event Action<Currency>? Event_CurrencyChanged;

    public static event Action? Event_GoldChanged;

    public static event Action? Event_DiamondChanged;

    public static event Action? Event_CoinChanged;

    public static event Action? Event_LifeCoinChanged;

    public static event Action? Event_MowTalentChanged;

    public static event Action? Event_ActionPointChanged;

    public static event Action? Event_BuyActionPointLeftCountChanged;

    /// <summary>Says how many cups were won, or lost.</summary>
    public static event Action<long>? Event_CupChanged;

    public static long Gold => AmountOf(Currency.Gold);

    public static long Diamond => AmountOf(Currency.Diamond);

    public static long Coin => AmountOf(Currency.Coin);

    public static long LifeCoin => AmountOf(Currency.LifeCoin);

    public static long Cup => AmountOf(Currency.Cup);

    public static long MowTalentPoint => AmountOf(Currency.MowTalentPoint);

    public static long ActionPoint => AmountOf(Currency.ActionPoint);

    public static bool IsActionPointFull => ActionPoint >= GameConfig.MaxActionPoint;

    /// <summary>Action points bought today, for diamonds and for videos.</summary>
    public static int DiamondBuyAPCount { get; private set; }

    public static int ADBuyAPCount { get; private set; }

    public static void UpdateCurrency(IEnumerable<CurrencyProtocol> currencies)
    {
        foreach (var entry in currencies)
        {
            var currency = (Currency)entry.CurrencyId;
            // Done even if the amount turns out equal, where Change would return early; points
            // still on their way would otherwise be added on top.
            if (currency == Currency.ActionPoint) actionPointsUnderWay = 0;
            // Clamped because ChangeExp takes an int: a negative count becomes 0, and a huge one
            // can't wrap around in the cast.
            if (currency == Currency.PlayerExp) ChangeExp((int)Math.Clamp(entry.Count, 0, int.MaxValue));
            else if (IsKept(currency)) Change(currency, entry.Count);
        }
    }

    public static void ChangeGold(long newValue) => Change(Currency.Gold, newValue);

    public static void ChangeDiamond(long newValue) => Change(Currency.Diamond, newValue);

    public static void ChangeCoin(long newValue) => Change(Currency.Coin, newValue);

    public static void ChangeLifeCoin(long newValue) => Change(Currency.LifeCoin, newValue);

    public static void ChangeCup(long newValue) => Change(Currency.Cup, newValue);

    public static void ChangeMowTalentPoint(long newValue) => Change(Currency.MowTalentPoint, newValue);

    /// <summary>Points were granted and are shown on their way to the counter.</summary>
    public static void AwaitActionPoints(int points) => actionPointsUnderWay += points;

    /// <summary>Counts points that have arrived, unless the server has told the new amount meanwhile: they are in it.</summary>
    public static void CountActionPoints(int points)
    {
        // With 5 under way, an arrival of 3 adds 3 and leaves 2. If a push then sets the count to
        // 0, the last 2 add nothing and no event is raised.
        var counted = Math.Min(points, actionPointsUnderWay);
        actionPointsUnderWay -= counted;
        Change(Currency.ActionPoint, ActionPoint + counted);
    }

    /// <summary>Also when nothing changed, the screens hear of the new recovery time.</summary>
    public static void ChangeActionPoint(long newValue, long nextRecoverTimestamp)
    {
        // Written directly, since Change stays silent on an equal amount. All three fields are set
        // before Tell, so handlers read the new amount and recovery time together.
        wallet[Currency.ActionPoint] = newValue;
        actionPointsUnderWay = 0;
        actionPointRecoverTimestamp = nextRecoverTimestamp;
        Tell(Currency.ActionPoint, 0);
    }

    public static void AddGold(long value) => ChangeGold(Gold + value);

    public static void AddDiamond(long value) => ChangeDiamond(Diamond + value);

    public static void AddCup(long value) => ChangeCup(Cup + value);

    /// <summary>
    /// Stops at 0: taking 50 from 30 leaves 0 and reports no shortage, so ask IsCurrencySufficient
    /// first where that matters.
    /// </summary>
    public static void MinusGold(long value) => ChangeGold(Math.Max(Gold - value, 0));

    public static void MinusDiamond(long value) => ChangeDiamond(Math.Max(Diamond - value, 0));

    public static bool IsCurrencySufficient(Currency currency, long count) => AmountOf(currency) >= count;

    public static void RefreshBuyAPLeftCount(int diamondBuyCount, int adBuyCount)
    {
        (DiamondBuyAPCount, ADBuyAPCount) = (diamondBuyCount, adBuyCount);
        Event_BuyActionPointLeftCountChanged.Raise();
    }

    /// <returns>How long the next action point still takes.</returns>
    public static string GetActionPointRecoverTimeText() =>
        TimeUtil.MillisecondsToHMSTimeText(actionPointRecoverTimestamp - TimerSystem.TimestampMillisecond, false);

    public static long AmountOf(Currency currency) => wallet.GetValueOrDefault(currency);

    /// <summary>
    /// Currencies that UpdateCurrency stores; others in a push are skipped, apart from player
    /// experience. A new one has to be listed here, and in Tell if it gets its own event.
    /// </summary>
    private static bool IsKept(Currency currency) => currency is Currency.Gold or Currency.Diamond or Currency.ActionPoint
        or Currency.MowTalentPoint or Currency.Coin or Currency.LifeCoin or Currency.Cup;

    /// <summary>
    /// An equal amount raises nothing. The new one is stored first, so handlers that read the
    /// wallet already see it: from 100 to 80, they read 80 and the change is -20.
    /// </summary>
    private static void Change(Currency currency, long newValue)
    {
        var old = AmountOf(currency);
        if (old == newValue) return;
        wallet[currency] = newValue;
        Tell(currency, newValue - old);
    }

    /// <summary>
    /// The change reaches only the cup event; the others carry no amount, which is why
    /// ChangeActionPoint can pass 0.
    /// </summary>
    private static void Tell(Currency currency, long change)
    {
        // Cups are left to the null case because their event has another signature and is raised
        // separately below.
        var changed = currency switch
        {
            Currency.Gold => Event_GoldChanged,
            Currency.Diamond => Event_DiamondChanged,
            Currency.Coin => Event_CoinChanged,
            Currency.LifeCoin => Event_LifeCoinChanged,
            Currency.MowTalentPoint => Event_MowTalentChanged,
            Currency.ActionPoint => Event_ActionPointChanged,
            _ => null,
        };
        changed?.Invoke();
        if (currency == Currency.Cup) Event_CupChanged.Raise(change);
        Event_CurrencyChanged.Raise(currency);
    }

    /// <summary>
    /// Raises no events, so screens that are still listening keep their old numbers until the next
    /// change.
    /// </summary>
    private static void ClearWallet()
    {
        wallet.Clear();
        (actionPointRecoverTimestamp, actionPointsUnderWay, DiamondBuyAPCount, ADBuyAPCount) = (0, 0, 0, 0);
    }
}
