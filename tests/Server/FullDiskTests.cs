/*
 * Shows how the server behaves while its database refuses to write. A trigger named full, put into
 * server.db beside the running server, aborts the chosen statements, and dropping it makes room
 * again. Two tests also use it to stand in for a killed server: once the trigger is set, an
 * orderly shutdown can no longer save a state, so the next start finds only what was written
 * before.
 */
using System.Collections.Concurrent;
using System.Net.WebSockets;
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

/// <summary>What players find when the server's disk takes nothing more for a while.</summary>
public class FullDiskTests : StorageTest
{
    /// <summary>
    /// Aborts inserts into states alone; other tables still take rows. The name is fixed, so the
    /// trigger has to be dropped before it can be created again in the same file.
    /// </summary>
    private const string Full = "CREATE TRIGGER full BEFORE INSERT ON states BEGIN SELECT RAISE(ABORT, 'The disk is full.'); END";
    /// <summary>
    /// Drops by name, so it also lifts the narrower triggers that some tests create under the same
    /// name.
    /// </summary>
    private const string Free = "DROP TRIGGER full";

    [Fact]
    public async Task A_login_that_cannot_be_kept_ends_the_line()
    {
        using var server = LocalServer.Start(Options with { DataFolder = folder });
        using var player = await TestClient.Playing(server.Address, "|||a|b|");
        // Set only after the player is in, so that the first login is kept and the next one is the
        // one that fails.
        Run(Path.Combine(folder, "server.db"), Full);

        await Assert.ThrowsAsync<WebSocketException>(() => player.EnterGame());
        // The player is told why.
        Assert.NotEqual(0, player.LastRefusal);
    }

    [Fact]
    public async Task A_gift_that_meets_a_full_disk_comes_once_there_is_room()
    {
        const int item = 12;
        var file = Path.Combine(folder, "server.db");
        using var server = LocalServer.Start(Options with { DataFolder = folder });
        using var giver = await TestClient.Playing(server.Address, "|||a|b|");
        using var receiver = await TestClient.Playing(server.Address, "|||c|d|");
        // Here the parcel can be written but not removed. If the gift were handed over now, its
        // parcel would stay behind and could bring it a second time.
        Run(file, "CREATE TRIGGER full BEFORE DELETE ON parcels BEGIN SELECT RAISE(ABORT, 'The disk is full.'); END");
        await giver.Ask<GMCommandResp>(new GMCommandReq { Command = $"item send {receiver.RoleId} {item} 1" });
        Assert.Empty((await receiver.Bag()).Stuffs);

        Run(file, Free);
        // Asking for the bag again is enough: the waiting parcel arrives without a new login or a
        // new gift, and as a single stack.
        Assert.Equal(item, Assert.Single((await receiver.Bag()).Stuffs).ItemId);
    }

    [Fact]
    public async Task A_killed_server_has_kept_the_minutes_towards_the_next_gift()
    {
        var file = Path.Combine(folder, "server.db");
        for (var start = 0; start < 3; start++)
        {
            using (var server = LocalServer.Start(Options with { DataFolder = folder }))
            using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
            {
                // The starts expect 0, 3 and 6 minutes. The hour between two runs must not count,
                // or the second start would show 63.
                Assert.Equal(3 * start, TimeSpan.FromMilliseconds(player.Pushed<OnlineGiftInfoNotify>().OnlineTimeMs).TotalMinutes);
                clock.Pass(TimeSpan.FromMinutes(3));
                // The last request before the trigger is the last chance to write the three
                // minutes.
                await player.Bag();
                // Nothing more is written, as by a server that is dead.
                Run(file, Full);
            }
            Run(file, Free);
            clock.Pass(TimeSpan.FromHours(1));
        }
    }

    [Fact]
    public async Task Friends_see_until_when_somebody_played_whose_server_was_killed()
    {
        var file = Path.Combine(folder, "server.db");
        long id;
        using (var server = LocalServer.Start(Options with { DataFolder = folder }))
        using (var player = await TestClient.Playing(server.Address, "|||a|b|"))
        {
            id = player.RoleId;
            clock.Pass(TimeSpan.FromHours(3));
            await player.Bag();
            Run(file, Full);
        }
        Run(file, Free);
        // Taken before the hour passes, so it equals the time of the last request, neither that of
        // the login nor that of the restart.
        var leftMs = clock.GetUtcNow().ToUnixTimeMilliseconds();
        clock.Pass(TimeSpan.FromHours(1));
        using (var server = LocalServer.Start(Options with { DataFolder = folder }))
        using (var other = await TestClient.Playing(server.Address, "|||c|d|"))
            Assert.Equal(leftMs, Assert.Single((await other.Ask<FriendSearchOtherPlayerResp>(new FriendSearchOtherPlayerReq { PlayerCharacteristic = $"{id}" })).PlayerShowInfo).LogoutTimeMs);
    }

    [Fact]
    public async Task A_full_disk_is_logged_once_and_once_more_when_there_is_room()
    {
        var file = Path.Combine(folder, "server.db");
        var log = new ConcurrentQueue<string>();
        using var server = LocalServer.Start(Options with { DataFolder = folder, Log = log.Enqueue });
        using var unlucky = await TestClient.Playing(server.Address, "|||a|b|");
        using var other = await TestClient.Playing(server.Address, "|||c|d|");
        // Only the states of one player are refused, so the other one goes on being served and can
        // show that time passes.
        Run(file, $"CREATE TRIGGER full BEFORE INSERT ON states WHEN NEW.roleId = {unlucky.RoleId} BEGIN SELECT RAISE(ABORT, 'The disk is full.'); END");
        await BePassed(until: 1);
        Run(file, Free);
        await BePassed(until: 2);
        // Exactly two lines may come, although the failing write had many more chances to be
        // logged.
        Assert.Collection(log, static line => Assert.Contains("The disk is full.", line), static line => Assert.Contains("can be kept again", line));

        // The server looks after everybody once a second; on a new day, it has something to tell.
        // One look sends up to four such pushes, so a fifth one tells that it has looked again.
        async Task BePassed(int until)
        {
            // Counting down starts with the look that finds the awaited line, and four more
            // follow, which would bring out a repeated line. The 50 tries keep a missing line from
            // hanging the test; the check of the log then fails instead.
            var more = 5;
            for (var tries = 0; tries < 50 && more > 0; tries++)
            {
                // Without this, a push from an earlier day would be taken for the new one.
                other.Pushes.Clear();
                clock.Pass(TimeSpan.FromDays(1));
                await other.Hear<GiftInfoUpdateNotify>();
                if (log.Count >= until) more--;
            }
        }
    }
}
