/*
 * Checks when the server's days, weeks and months end and how timers ring, restart, close each
 * other and pause. Time stands still until a test raises passed, which TimerSystem reads as its
 * monotonic clock, and nothing rings before the next call of Update. Set fixes the server's time
 * at the start of a test, and At turns a written time into a timestamp on the server's clock.
 */
using GameFramework;

namespace Zelk.Framework.Tests.Clocks;

public sealed class ServerClockTests : GameTest
{
    private long passed;

    /// <summary>
    /// Weeks end as Monday begins. In the last case both the day and the week end on 28 February;
    /// 2028 is a leap year, so the day after ends on the 29th and the month not before 1 March.
    /// </summary>
    [Theory]
    [InlineData("2026-12-31T23:59:59", "2027-01-01", "2027-01-04", "2027-01-01", "2027-01-02", "2027-01-04", "2027-02-01")]
    [InlineData("2026-03-28T23:59:59", "2026-03-29", "2026-03-30", "2026-04-01", "2026-03-30", "2026-03-30", "2026-04-01")]
    [InlineData("2028-02-27T23:59:59", "2028-02-28", "2028-02-28", "2028-03-01", "2028-02-29", "2028-03-06", "2028-03-01")]
    public void Days_weeks_and_months_end_at_midnight(
        string now, string day, string week, string month, string nextDay, string nextWeek, string nextMonth)
    {
        Set(now);
        Assert.Equal([At(day), At(week), At(month)], Ends());

        // One second leads exactly to midnight, which already belongs to the new day, so all ends
        // that were reached have to move on.
        passed += 1000;
        TimerSystem.Update();
        Assert.Equal([At(nextDay), At(nextWeek), At(nextMonth)], Ends());

        static long[] Ends() =>
            [TimerSystem.EndOfDayTimestampMillsecond, TimerSystem.EndOfWeekTimestampMillsecond, TimerSystem.EndOfMonthTimestampMillisecond];
    }

    [Fact]
    public void A_timer_that_starts_itself_anew_at_the_days_end_finds_the_next_one()
    {
        Set("2026-12-31T23:59:59");
        var ends = 0;
        Start();

        // The ends lie one second, 24 hours and 48 hours and a second after the start, so steps of
        // an hour pass them at 1, 25 and 49 hours: three in all.
        for (var hour = 0; hour < 49; hour++)
        {
            passed += 3_600_000;
            TimerSystem.Update();
        }
        Assert.Equal(3, ends);

        // Inside the callback the day's end must already be the next one. With the old end the
        // timer would be due at once, or be refused, which the 0 stands for here.
        void Start() => Assert.NotEqual(0, TimerSystem.StartTimerWithTimestamp(TimerSystem.EndOfDayTimestampMillsecond, _ =>
        {
            ends++;
            Start();
        }));
    }

    [Fact]
    public void Timers_close_each_other_in_their_callbacks()
    {
        Set("2026-06-01T12:00:00");
        var rung = new List<string>();
        var second = 0;
        TimerSystem.StartTimerWithTimeInterval(1, _ =>
        {
            rung.Add("first");
            // The variable is captured, not its value, so the callback sees the number given to
            // the second timer after this one was started. Both are due in the same Update, and
            // the closed one must still keep silent.
            TimerSystem.Close(second);
        });
        second = TimerSystem.StartTimerWithTimeInterval(1, _ => rung.Add("second"));
        TimerSystem.StartTimerWithTimeInterval(1, _ => rung.Add("third"));

        passed += 1000;
        TimerSystem.Update();
        Assert.Equal(["first", "third"], rung);
    }

    [Fact]
    public void A_second_pause_does_not_count_as_time()
    {
        Set("2026-06-01T12:00:00");
        var rung = 0;
        TimerSystem.StartTimerWithTimeInterval(10, _ => rung++);
        TimerSystem.Pause();
        passed += 8000;
        // The first pause holds the timer at its full 10 seconds. If this second call counted the
        // 8 seconds in between, the timer would ring within the next 9.
        TimerSystem.Pause();
        TimerSystem.Continue();

        passed += 9000;
        TimerSystem.Update();
        Assert.Equal(0, rung);
        passed += 1000;
        TimerSystem.Update();
        Assert.Equal(1, rung);
    }

    private void Set(string time)
    {
        TimerSystem.MonotonicMilliseconds = () => passed;
        // The 3600 seconds are the same hour that At uses; if the two differed, midnight would
        // fall elsewhere for the timers than for the expected values.
        TimerSystem.ResetSeverTimestamp(At(time), 3600);
    }

    // The server's day begins an hour before that of the world's clock.
    private static long At(string time) => new DateTimeOffset(DateTime.Parse(time), TimeSpan.FromHours(1)).ToUnixTimeMilliseconds();
}
