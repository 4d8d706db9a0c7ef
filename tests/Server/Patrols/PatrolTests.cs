/*
 * Watches patrol boxes gather keys while the clock moves, and counts the gold that comes out. A
 * box is inactive until the first chapter is opened by a GM command, so both tests depend on that
 * step before a box can pay. Read and Hours put a box's state into a tuple that can be compared at
 * once.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class PatrolTests : ServerTest
{
    private const int Gold = 1;
    private const int PatronPoints = 23;

    [Fact]
    public async Task A_patrol_box_opens_with_its_stage_fills_over_time_and_pays_a_gift_for_each_key()
    {
        var player = await Player();
        Assert.Equal([(1, false), (2, false)], player.Pushed<PatrolTreasureChestNotify>().TreasureChest.Select(chest => (chest.Id, chest.IsActive)));
        Assert.Equal(ErrorCode.PatrolTreasureChestNoActive, await Open(1));
        Assert.Equal(ErrorCode.PatrolTreasureChestNotExists, await Open(3));

        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openNextChapter 1" });
        Assert.Equal((1, true, 0, Hours(1)), Read(player.Pushed<PatrolTreasureChestUpdateNotify>().TreasureChest));
        Assert.Equal(ErrorCode.PatrolTreasureChestKeyNotEnough, await Open(1));

        clock.Pass(TimeSpan.FromMinutes(90));
        var opened = await player.Ask<PatrolTreasureChestOpenResp>(new PatrolTreasureChestOpenReq { Id = 1 });
        Assert.Equal((Gold, 100), (opened.RewardItem.ItemId, opened.RewardItem.ItemCount));
        // After 90 minutes one key came at 60, and 30 minutes already count towards the next.
        // Opening spends the key but keeps that half hour.
        Assert.Equal((1, true, 0, Hours(0.5)), Read(opened.TreasureChest));

        // A full box rests until it is opened.
        clock.Pass(TimeSpan.FromDays(2));
        var all = await player.Ask<PatrolTreasureChestResp>(GameProtocolNumber.CmdPatrolTreasureChestReq);
        Assert.Equal((1, true, 3, 0), Read(all.TreasureChest[0]));
        var gold = player.Amount(Gold);
        var emptied = await player.Ask<PatrolTreasureChestBatchOpenResp>(GameProtocolNumber.CmdPatrolTreasureChestBatchOpenReq);
        // The box stopped at 3 keys, so a full hour starts with the emptying. Had it gone on
        // counting through the two days, half an hour would be left.
        Assert.Equal((1, true, 0, Hours(1)), Read(Assert.Single(emptied.TreasureChest)));
        Assert.Equal(gold + 300, player.Amount(Gold));
        Assert.Equal(ErrorCode.PatrolTreasureChestKeyNotEnough, (ErrorCode)(await player.Ask(GameProtocolNumber.CmdPatrolTreasureChestBatchOpenReq)).responseCode);

        Task<ErrorCode> Open(int id) => player.Code(new PatrolTreasureChestOpenReq { Id = id });
    }

    [Fact]
    public async Task Half_a_coin_more_for_a_patron_is_a_whole_one_every_other_time()
    {
        var player = await Player();
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openNextChapter 1" });
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = $"item gain {PatronPoints} 10" });

        const int Openings = 40;
        var found = new List<long>();
        for (var i = 0; i < Openings; i++)
        {
            // A key takes an hour, so without this step the box would have none to open.
            clock.Pass(TimeSpan.FromHours(1));
            found.Add((await player.Ask<PatrolTreasureChestOpenResp>(new PatrolTreasureChestOpenReq { Id = 1 })).RewardItem.ItemCount);
        }

        Assert.All(found, static gold => Assert.InRange(gold, 100, 101));
        // Rounding always down would give none of 101 and rounding always up would give 40. Half a
        // coin more means about 20, and the bounds of 10 and 30 leave room for chance.
        Assert.InRange(found.Count(static gold => gold == 101), Openings / 4, Openings * 3 / 4);
    }

    private static (int, bool, int, long) Read(PatrolTreasureChest chest) => (chest.Id, chest.IsActive, chest.KeyCount, chest.ActiveLeftTime);

    /// <summary>
    /// The time left is sent in milliseconds, so half an hour is 1,800,000.
    /// </summary>
    private static long Hours(double hours) => (long)TimeSpan.FromHours(hours).TotalMilliseconds;
}
