/*
 * Rebuilds the packs whenever a FirstRechargeNotify comes, joining each table row with the
 * server's state by id. Build makes one pack, and StatusOf decides for each of its days whether
 * the reward is closed, claimable or taken. The red dot and Event_Changed come last, when the new
 * packs are in place. Packs are new objects after each message, so a screen must fetch them again.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The three packs of the first recharge.</summary>
public static class FirstRechargeModel
{
    /// <summary>In the order in which they are offered.</summary>
    public static readonly IReadOnlyList<int> FirstRechargeIDs = [1000, 2000, 3000];

    static FirstRechargeModel() => Statics.Register(typeof(FirstRechargeModel), FirstRechageGameDatas.Clear, static () =>
        ModuleUnlockSystem.ModuleUnlockedEvent += static module =>
        {
            if (module == ModuleName.FirstRecharge) RefreshFristRechargeRedDot();
        }, isOfAccount: true);

    /// <summary>The server has said the packs anew.</summary>
    public static event Action? Event_Changed;

    public static Dictionary<int, FirstRechageGameData> FirstRechageGameDatas { get; } = [];

    /// <summary>One of the packs can still be bought.</summary>
    public static bool HasOffer => FirstRechageGameDatas.Values.Any(static pack => pack.IsOffered);

    /// <summary>Something is left to be bought or to be claimed, today or later.</summary>
    public static bool HasFirstRechargeReward => FirstRechageGameDatas.Values.Any(static pack =>
        pack.IsOffered || (pack.IsUnlock && pack.DayOfRewardDatas.Any(static day => day.ReceiveAwardStatus != ReceiveAwardStatus.Received)));

    public static void InitFirstRechage(FirstRechargeNotify message)
    {
        FirstRechageGameDatas.Clear();
        foreach (var row in TableDataSystem.GetAllFirst_Gift())
            FirstRechageGameDatas[row.ID] = Build(row, message.State.FirstOrDefault(state => state.GiftId == row.ID));
        RefreshFristRechargeRedDot();
        Event_Changed.Raise();
    }

    public static void RefreshFristRechargeRedDot()
    {
        // While the module is locked the dot is left as it is; the unlock handler calls this
        // again.
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.FirstRecharge))
            RedDotManager.SetValid(RedDotDefine.FirstRecharge, FirstRechageGameDatas.Values.Any(static pack =>
                pack.DayOfRewardDatas.Any(static day => day.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive)), false);
    }

    private static FirstRechageGameData Build(First_Gift row, GiftPackBuyStateProtocol? state)
    {
        var pack = new FirstRechageGameData(row, state?.IsUnlock ?? false);
        // Counts calendar dates, not spans of 24 hours: unlocked at 23:00 and read at 01:00 the
        // next day gives 1.
        var days = state == null ? 0 : DateOf(TimerSystem.TimestampMillisecond).DayNumber - DateOf(state.UnlockTimeMs).DayNumber;
        for (var i = 0; i < row.Rewards.Length; i++)
            pack.AddDayAwardData(new(row.Rewards[i], StatusOf(state, i, days)));
        // Marks the day after the last one that is open or taken. With days 0 and 1 of three open,
        // last is 1 and day 2 is marked; with none open last is -1, and nothing is marked.
        var last = pack.DayOfRewardDatas.ToList().FindLastIndex(static day => day.ReceiveAwardStatus != ReceiveAwardStatus.Init);
        if (last >= 0 && last + 1 < pack.DayOfRewardDatas.Count) pack.DayOfRewardDatas[last + 1].SetNext(true);
        return pack;
    }

    private static ReceiveAwardStatus StatusOf(GiftPackBuyStateProtocol? state, int day, int daysPassed)
    {
        if (state is not { IsUnlock: true }) return ReceiveAwardStatus.Init;
        // The server's entry goes before the calendar. DayId counts from 1 and day from 0, so
        // DayId 1 belongs to day 0.
        if (state.GiftPackGetState.FirstOrDefault(entry => entry.DayId == day + 1) is { } listed)
            return listed.IsReceive ? ReceiveAwardStatus.Received : ReceiveAwardStatus.CanReceive;
        // Without an entry the dates decide: two days after the unlock, days 0 to 2 can be claimed
        // and day 3 stays Init.
        return daysPassed >= day ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Init;
    }

    /// <summary>
    /// BaseUtcOffset leaves out daylight saving, so the border between days doesn't move with the
    /// season.
    /// </summary>
    private static DateOnly DateOf(long timeMs) =>
        DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeMilliseconds(timeMs).ToOffset(TimerSystem.CurrentTimeZoneInfo.BaseUtcOffset).DateTime);
}
