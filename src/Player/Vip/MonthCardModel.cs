/*
 * Keeps the latest state of the two month cards and derives from it whether each is active, its
 * remaining days, its bonuses and its red dot. UpdateMonthCardData stores what the server sends,
 * then refreshes both dots and raises the event. Activity is worked out against TimerSystem at
 * each read, so a stored card may already have expired and a non-null card is no proof of an
 * active one. Unlocking a module refreshes its dot again, because a refresh does nothing while the
 * module is locked.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's month cards. A card ends by the server's clock, without a word from the server.</summary>
public static class MonthCardModel
{
    private const int MonthCardType = 1;
    private const int SuperMonthCardType = 2;
    private const int MonthCardRow = 1000;
    private const int SuperMonthCardRow = 2000;

    static MonthCardModel() => Statics.Register(typeof(MonthCardModel), () => (monthCard, superMonthCard) = (null, null),
        static () => ModuleUnlockSystem.ModuleUnlockedEvent += OnModuleUnlockedEvent, isOfAccount: true);

    public static event Action? Event_MonthCardDataUpdate;

    public static CardProtocol? monthCard { get; private set; }

    public static CardProtocol? superMonthCard { get; private set; }

    public static MonthCardTableData? monthCardTableData => TableDataSystem.GetSingleMonthCardTableData(MonthCardRow);

    public static MonthCardTableData? superMonthCardTableData => TableDataSystem.GetSingleMonthCardTableData(SuperMonthCardRow);

    public static bool IsHasMonthCard => IsActive(monthCard);

    public static bool IsHasSuperMonthCard => IsActive(superMonthCard);

    /// <summary>0 on the last day, when the hours are shown instead.</summary>
    public static int MonthCardLastDays => LastDays(monthCard);

    /// <inheritdoc cref="MonthCardLastDays"/>
    public static int SuperMonthCardLastDays => LastDays(superMonthCard);

    /// <summary>Takes over the cards that the server names; the others stay.</summary>
    public static void UpdateMonthCardData(CardNotify data)
    {
        foreach (var card in data.Card)
        {
            // A card of neither type is ignored, and if a type occurs twice in one message the
            // later entry wins.
            if (card.CardTypeId == MonthCardType) monthCard = card;
            else if (card.CardTypeId == SuperMonthCardType) superMonthCard = card;
        }
        // Both dots and the event come after the whole loop, so listeners read the new state of
        // both cards.
        RefreshMonthRedDot();
        RefreshSuperMonthRedDot();
        Event_MonthCardDataUpdate.Raise();
    }

    public static void OnCardFreeRewardRequest(int cardTypeId) =>
        NetworkSystem.Send(new CardFreeRewardReq { CardTypeId = cardTypeId });

    /// <returns>By how much the super card raises the most action points.</returns>
    public static int GetPowerBuffAdditionValue() => IsHasSuperMonthCard ? superMonthCardTableData?.PowerMax ?? 0 : 0;

    /// <returns>How many sweeps a day the cards bring.</returns>
    public static int GetSweepAdditionValue() =>
        (IsHasMonthCard ? monthCardTableData?.Sweep ?? 0 : 0) + (IsHasSuperMonthCard ? superMonthCardTableData?.Sweep ?? 0 : 0);

    public static void RefreshMonthRedDot() => RefreshRedDot(ModuleName.MonthCard, RedDotDefine.MonthCard, monthCard);

    public static void RefreshSuperMonthRedDot() => RefreshRedDot(ModuleName.SuperMonthCard, RedDotDefine.SuperMonthCard, superMonthCard);

    /// <summary>
    /// The dot is lit only for an active card whose reward is still unclaimed; a null card puts it
    /// out. Expiry is judged at the moment of this call.
    /// </summary>
    private static void RefreshRedDot(ModuleName module, string key, CardProtocol? card)
    {
        if (ModuleUnlockSystem.IsModuleUnlocked(module)) RedDotManager.SetValid(key, card is { ReceiveReward: false } && IsActive(card), false);
    }

    /// <summary>
    /// The comparison is strict: a card whose expiry equals the current millisecond is no longer
    /// active.
    /// </summary>
    private static bool IsActive(CardProtocol? card) => card != null && card.ExpiredTimeMs > TimerSystem.TimestampMillisecond;

    private static int LastDays(CardProtocol? card)
    {
        // Milliseconds become whole seconds first. With a day of 86400 seconds, 86400 left gives
        // 0, while 90000 left gives 90000 / 86400 = 1, plus 1, so 2. A missing or expired card
        // also ends at 0, as its seconds are zero or negative.
        var seconds = card == null ? 0 : (card.ExpiredTimeMs - TimerSystem.TimestampMillisecond) / 1000;
        return seconds <= TimeUtil.DayToSecond ? 0 : (int)(seconds / TimeUtil.DayToSecond) + 1;
    }

    private static void OnModuleUnlockedEvent(ModuleName module)
    {
        if (module == ModuleName.MonthCard) RefreshMonthRedDot();
        else if (module == ModuleName.SuperMonthCard) RefreshSuperMonthRedDot();
    }
}
