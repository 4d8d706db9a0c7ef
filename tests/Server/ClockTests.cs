/*
 * Moves the date and time zone of the server back and forth and checks that a player loses nothing
 * by it: passes, letters, gifts, friends' energy and daily rewards. Tests about restarts use Play,
 * which starts a server on the shared folder, plays one visit and closes it, so that what was
 * saved is what the next visit finds. Others keep one server running through Player while the
 * clock jumps. The clock is shared by all servers of a test, and a shift that stands for a mistake
 * must be taken back by the same amount.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

/// <summary>One start with a wrong date or in another time zone, and then all is right again.</summary>
public class ClockTests : ServerTest
{
    private const int Diamond = 2;
    private const int Feather = 20;
    private const int Coin = 25;
    private const int Lantern = 4201;

    private static readonly TimeSpan twoYears = TimeSpan.FromDays(730);

    /// <summary>
    /// Set by an initializer, which in C# runs before the constructor of the base class, so Options
    /// has its folder even if it is read there.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// Keeps the data in one folder for the whole test; without it a new start would not find the
    /// old player.
    /// </summary>
    private protected override LocalServerOptions Options => base.Options with { DataFolder = folder };

    [Theory]
    [InlineData(730, 0)]
    [InlineData(40, 0)]
    [InlineData(-40, 0)]
    [InlineData(-22000, 0)]
    [InlineData(0, -10)]
    [InlineData(0, 14)]
    public async Task One_start_with_a_wrong_clock_costs_nothing(int days, int zone)
    {
        // The first hour of a season, in which it is still the last one further west.
        clock.Pass(-TimeSpan.FromHours(11.5));
        // Does all that could be lost and keeps a picture of it, taken while the date is still
        // right.
        var first = await Play(async player =>
        {
            await player.Gain((Coin, 980), (Diamond, 100), (Feather, 130));
            await player.Ask(new GMCommandReq { Command = "chapter openNextChapter 1" });
            Assert.Equal(ErrorCode.NoError, (ErrorCode)(await player.Ask(GameProtocolNumber.CmdBattlePassBuyReq)).responseCode);
            Assert.Equal(ErrorCode.NoError, await player.Code(new ZeroGiftBuyReq { Id = 1 }));
            // What is done brings its feathers, now or when its time is over.
            foreach (var id in (int[])[101, 102])
                Assert.Equal(ErrorCode.NoError, await player.Code(new BattlePassQuestRewardReq { Id = id }));
            // Look reads lists that are pushed on entering, so a new entry is needed for them to
            // show what was just done.
            await player.EnterGame();
            return await Look(player);
        });

        clock.Pass(TimeSpan.FromDays(days));
        // Half past midnight with a zone of -10 is still the afternoon of the day before, and with
        // 14 the afternoon of the same day.
        clock.Zone = TimeSpan.FromHours(zone);
        // The one start with the wrong clock. What it shows does not matter, only what it leaves
        // behind.
        await Play(Look);
        clock.Pass(TimeSpan.FromDays(-days));
        clock.Zone = TimeSpan.Zero;

        Assert.Equal(first, await Play(Look));
        clock.Pass(TimeSpan.FromHours(1));
        // The gift bought before the wrong start must still be known, or this would be refused.
        Assert.Equal(ErrorCode.NoError, await Play(player => player.Code(new ZeroGiftBackReq { Id = 1 })));
    }

    /// <summary>
    /// Puts all into one string, so that a single comparison covers it and a failure shows which
    /// part differs. The pass is asked for; the rest comes from the pushes of the last entry.
    /// </summary>
    private static async Task<string> Look(TestClient player)
    {
        var pass = await player.Ask<BattlePassInitResp>(GameProtocolNumber.CmdBattlePassInitReq);
        var welcome = player.Pushed<MailInitNotify>().MailHeader.Count(letter => letter.Title == "${101}");
        var week = player.Pushed<SevenGoalListNotify>().SevenGoalOpenTimeMs;
        var gifts = player.Pushed<RedPackInfoNotify>().MyRedInfos.Count(gift => gift.RedInsId % 1000 == 1);
        return $"season {pass.BattlePassOrder}, bought {pass.HasBuy}, level {pass.Lv} and {pass.Exp}; {welcome} welcome; first week from {week}; {gifts} to share";
    }

    [Fact]
    public async Task A_letter_with_a_gift_goes_when_two_starts_find_its_month_over()
    {
        await Play(Look);
        clock.Pass(TimeSpan.FromDays(31));
        // The first start after 31 days still shows the letter and the second no longer does. One
        // start alone might have a wrong date, so it must not throw anything away.
        Assert.Single(await Play(Welcomes));
        Assert.Empty(await Play(Welcomes));

        static Task<List<MailHeader>> Welcomes(TestClient player) =>
            Task.FromResult(player.Pushed<MailInitNotify>().MailHeader.Where(letter => letter.Title == "${101}").ToList());
    }

    // A computer with an empty battery begins years back, and learns the date a little later.
    [Theory]
    [InlineData(-3800)]
    [InlineData(-100)]
    public async Task What_comes_before_the_date_is_set_right_still_waits_for_the_player(int days)
    {
        await Play(player => player.Ask(new GMCommandReq { Command = "chapter openNextChapter 1" }));
        // Here the date goes to 1 + days and below it goes back by days, so it ends one day after
        // the first visit: with -100, 99 days back and then 100 forward.
        clock.Pass(TimeSpan.FromDays(1 + days));
        var (letter, gift) = await Play(async player =>
        {
            var leftovers = player.Pushed<MailInitNotify>().MailHeader.Single(static letter => letter.Title == "${109}");
            await player.Gain((Lantern, 1));
            clock.Pass(TimeSpan.FromDays(-days));
            // The answer is not needed. It is a request made after the date was set right and
            // before this start ends.
            await player.Bag();
            return (leftovers.MailId, player.Pushed<RedPackAddNotify>().RedInfos.Single().RedInsId);
        });
        // Three starts, because an expired letter goes only at the second, and a single look would
        // not notice the loss.
        for (var start = 0; start < 3; start++)
            await Play(player =>
            {
                Assert.Contains(player.Pushed<MailInitNotify>().MailHeader, waiting => waiting.MailId == letter);
                Assert.Contains(player.Pushed<RedPackInfoNotify>().MyRedInfos, waiting => waiting.RedInsId == gift);
                return Task.FromResult(true);
            });
    }

    [Fact]
    public async Task Whoever_begins_years_back_has_a_months_card_letters_and_gifts_when_the_date_is_right()
    {
        // Five times 730 days, about ten years back, so anything dated now has long run out when
        // the clock is set right.
        clock.Pass(-5 * twoYears);
        var player = await Player();
        await player.Ask(new GMCommandReq { Command = "chapter openNextChapter 1" });
        await player.Gain((Coin, 983), (Lantern, 1));
        Assert.Equal(ErrorCode.NoError, await player.Code(new CardBuyReq { CardTypeId = 1000 }));
        Assert.Equal(ErrorCode.NoError, (ErrorCode)(await player.Ask(GameProtocolNumber.CmdBattlePassBuyReq)).responseCode);
        clock.Pass(5 * twoYears);
        Assert.True((await player.Ask<BattlePassInitResp>(GameProtocolNumber.CmdBattlePassInitReq)).HasBuy);
        Assert.Equal(ErrorCode.NoError, await player.Code(new CardFreeRewardReq { CardTypeId = 1 }));
        await player.EnterGame();
        // All letters must run for 30 full days from the right date, to the millisecond, and not
        // from the wrong date on which they came.
        var month = clock.GetUtcNow().AddDays(30).ToUnixTimeMilliseconds();
        Assert.All(player.Pushed<MailInitNotify>().MailHeader, letter => Assert.Equal(month, letter.ExpiredTimeMs));
        Assert.Contains(player.Pushed<RedPackInfoNotify>().MyRedInfos, gift => gift.ExpiredTimeMs == month);
    }

    [Fact]
    public async Task Energy_that_a_friend_sent_years_back_still_waits_when_the_date_is_right()
    {
        clock.Pass(-5 * twoYears);
        await Play(async player =>
        {
            // Joins the same server as the player and leaves with this visit. The two must be
            // friends before energy can be sent, so applying and accepting come first.
            using var friend = await TestClient.Playing(player.Server, "friend");
            await friend.Ask(new FriendApplyReq { PlayerRoleId = player.RoleId });
            await player.Ask(new FriendAcceptApplyReq { PlayerRoleId = friend.RoleId, Accept = true });
            return await friend.Code(new FriendGiftEnergyReq { PlayerRoleId = player.RoleId });
        });
        clock.Pass(5 * twoYears);
        // The same unreceived gift must be there on three days in a row, which also shows that the
        // sending above worked.
        for (var day = 0; day < 3; day++)
        {
            var gifts = await Play(player => player.Ask<FriendGiftEnergyInfoListResp>(GameProtocolNumber.CmdFriendGiftEnergyInfoListReq));
            Assert.False(Assert.Single(gifts.GiftEnergies).IsReceived);
            clock.Pass(TimeSpan.FromDays(1));
        }
    }

    [Fact]
    public async Task A_free_box_is_free_again_for_who_comes_back_after_the_date_was_years_ahead()
    {
        var player = await Player();
        await player.Ask(new GMCommandReq { Command = "chapter openNextChapter 1" });
        clock.Pass(twoYears);
        // Opened two years ahead. If the wait for the next free box ran from that date, it would
        // last two years after the correction.
        Assert.Equal(ErrorCode.NoError, await player.Code(new OpenEquipBoxReq { Id = 1000 }));
        clock.Pass(-twoYears);
        await player.EnterGame();
        clock.Pass(TimeSpan.FromHours(1));
        Assert.Equal(ErrorCode.NoError, await player.Code(new OpenEquipBoxReq { Id = 1000 }));
    }

    [Fact]
    public async Task A_request_at_midnight_counts_for_one_day()
    {
        var player = await Player();
        for (var looks = 1; looks < 10; looks++)
        {
            // Midnight strikes at another look each time, and the new day's sign-in is counted all the same.
            clock.Pass(TimeSpan.FromDays(1) - clock.GetUtcNow().TimeOfDay - TimeSpan.FromSeconds(looks));
            // From here each look at the clock moves it on by a second. With looks at 3 it starts
            // three seconds before midnight, so the day changes in the middle of the bag request
            // if that looks often enough.
            clock.Pace = TimeSpan.FromSeconds(1);
            await player.Bag();
            clock.Pace = TimeSpan.Zero;
            clock.Pass(TimeSpan.FromMinutes(1));
            // The number of looks stands on both sides only so that a failure tells which round it
            // was.
            Assert.Equal((looks, ErrorCode.NoError), (looks, await player.Code(new TaskReceiveAwardReq { Id = 1 })));
        }
    }

    [Fact]
    public async Task Whoever_begins_with_a_wrong_date_has_the_first_week_when_it_is_right()
    {
        clock.Pass(twoYears);
        await Play(Look);
        clock.Pass(-twoYears);
        await Play(Look);
        clock.Pass(TimeSpan.FromDays(1));
        // The gift of the second day can be had one day after the correction, so the week no
        // longer counts from the date two years ahead.
        Assert.Equal(ErrorCode.NoError, await Play(player => player.Code(new SevenLoginGiftReceiveReq { SevenLoginGiftId = 2 })));
    }

    [Fact]
    public async Task Minutes_towards_an_online_gift_survive_a_new_line()
    {
        await Player();
        for (var minutes = 1; minutes < 4; minutes++)
        {
            clock.Pass(TimeSpan.FromMinutes(1));
            // The server has not missed the old line yet.
            var player = await Player();
            // The minutes add up to 1, 2 and 3 over new lines, though the old ones were not closed
            // by the test.
            Assert.Equal(minutes, TimeSpan.FromMilliseconds(player.Pushed<OnlineGiftInfoNotify>().OnlineTimeMs).TotalMinutes);
        }
    }

    [Fact]
    public async Task An_online_gift_comes_in_time_when_the_date_is_set_back_meanwhile()
    {
        var player = await Player();
        clock.Pass(TimeSpan.FromHours(-3));
        // The date is now 2 hours and 55 minutes before the entry, yet five minutes were spent
        // online and must count.
        clock.PassInSilence(TimeSpan.FromMinutes(5));
        Assert.Equal(ErrorCode.NoError, await player.Code(new OnlineGiftWatchReq { ReceiveCount = 1 }));
    }

    public override void Dispose()
    {
        // First the base, so that what it runs has ended before the folder is deleted.
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// One visit of the same player, known by the same name each time. The client is closed before
    /// the server, as usings end in reverse order, and both are closed before the result is
    /// returned.
    /// </summary>
    private async Task<T> Play<T>(Func<TestClient, Task<T>> play)
    {
        using var server = LocalServer.Start(Options);
        using var player = await TestClient.Playing(server.Address, "|||a|b|");
        return await play(player);
    }
}
