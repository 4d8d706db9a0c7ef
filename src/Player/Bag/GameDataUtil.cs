using Currency = Zelk.Tables.Currency;

namespace GameFramework;

/// <summary>How much the player has of something, wherever it is kept, and how long something still takes.</summary>
public static class GameDataUtil
{
    public static long GetPropsCountByID(int id) => (Currency)id switch
    {
        Currency.Gold => UserInfoModel.Gold,
        Currency.Diamond => UserInfoModel.Diamond,
        Currency.MowTalentPoint => UserInfoModel.MowTalentPoint,
        Currency.Coin => UserInfoModel.Coin,
        Currency.LifeCoin => UserInfoModel.LifeCoin,
        _ => BagModel.GetPropsCountByID(id),
    };

    public static bool CheckPropsIsEnough(int id, long needCount) => GetPropsCountByID(id) >= needCount;

    /// <returns>The time that a timer still runs.</returns>
    public static string GetDownTimeString(int timerID, bool isColon) =>
        TimerSystem.GetTimerData(timerID) is { } timer ? GetDownTimeString(timer.RemainTimeToMillsecond, isColon) : "0";

    /// <returns>The two or three largest parts: days to minutes, hours to seconds, and so on.</returns>
    public static string GetDownTimeString(long millseconds, bool isColon)
    {
        var seconds = Math.Max(millseconds / 1000, 0);
        var (days, hours, minutes) = (seconds / TimerSystem.DayOfSecond, seconds / TimerSystem.HourOfSecond, seconds / TimerSystem.MinuteOfSecond);
        if (days > 0) return Join(1000402, days, hours % 24, minutes % 60);
        if (hours > 0) return Join(1000403, hours, minutes % 60, seconds % 60);
        // A whole minute still reads as 60 seconds.
        if (seconds > TimerSystem.MinuteOfSecond) return Join(1000406, minutes, seconds % 60);
        return isColon ? TimeUtil.TwoDigits(seconds) + "s" : TextSystem.Format(1000407, TimeUtil.TwoDigits(seconds));

        string Join(int textID, params ReadOnlySpan<long> parts)
        {
            var texts = new string[parts.Length];
            for (var i = 0; i < parts.Length; i++)
                texts[i] = TimeUtil.TwoDigits(parts[i]);
            return isColon ? string.Join(':', texts) : TextSystem.Format(textID, texts);
        }
    }
}
