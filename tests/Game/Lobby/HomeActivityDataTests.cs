/*
 * Puts a player of a given level, event time and purchases before HomeActivityData and compares
 * the status of all its offers, joined in enum order, with one expected line.
 */
using Com.Zelk.Protocol;
using GameFramework;

namespace Zelk.Game.Tests.Lobby;

public sealed class HomeActivityDataTests : LobbyTest
{
    private const long Hour = 3_600_000;

    // The rune box opens at level 5, the ring box at 7, the festival and the month card at 2; only the festival hides its lock.
    [Theory]
    [InlineData(1, 0, false, false, "Lock Lock Hide Lock")]
    [InlineData(5, 0, false, false, "Unlock* Lock Hide Unlock*")]
    [InlineData(7, 1, false, false, "Unlock* Unlock* Unlock* Unlock*")]
    [InlineData(7, -1, true, false, "Unlock* Unlock* Unlock Unlock*")]
    [InlineData(7, -1, false, true, "Unlock* Unlock* Hide Hide")]
    public void Offers_come_and_go_with_level_time_and_purchases(int level, int eventHours, bool hasReward, bool hasCard, string expected)
    {
        SamplePlayer.Begin(level);
        // The end is counted from the server clock. With 0 hours the event is over at once and
        // hides even at level 5; with -1 it ended an hour ago and stays, without a count-down,
        // only while a reward is left.
        HomeActivityData.SevenDayEvent = () => (TimerSystem.TimestampMillisecond + eventHours * Hour, hasReward);
        if (hasCard)
        {
            var cards = new CardNotify();
            // The card runs for another hour, which makes its offer hide although level 7 would
            // unlock it.
            cards.Card.Add(new CardProtocol { CardTypeId = 2, ExpiredTimeMs = TimerSystem.TimestampMillisecond + Hour });
            MonthCardModel.UpdateMonthCardData(cards);
        }
        var offers = new HomeActivityData();
        offers.UpdateActivityStatus();
        // A repeated update, with count-downs already running, must leave the same statuses and
        // timers.
        offers.UpdateActivityStatus();
        // A star for a count-down.
        Assert.Equal(expected, string.Join(' ', Enum.GetValues<HomeActivityData.Activity>().Select(offers.GetActivity)
            .Select(offer => offer!.Status + (offer.TimerId != 0 ? "*" : ""))));
    }
}
