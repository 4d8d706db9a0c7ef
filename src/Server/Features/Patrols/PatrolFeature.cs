/*
 * Runs boxes that earn keys over time and turn each key into a draw from the box's drop table. No
 * timer runs: Refill works out the keys from the clock when a box is looked at, and keeps count
 * and next due time in PatrolState. Describe, Open and OpenAll ask IsOpen first and then call
 * Refill, so that what they show or spend is up to date. Use spends the keys and relies on that
 * Refill, as it expects the box to be in the state already. Hear pushes a box to the client when
 * the stage it waits for is passed.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Draws;
using Zelk.Server.Features.Stages;
using Zelk.Server.Features.Vip;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Patrols;

/// <summary>The boxes on the world map. Each opens with a cleared sub-stage, then gets a key after every patrol, up to as many as it holds.</summary>
internal sealed class PatrolFeature : Feature
{
    /// <summary>
    /// The factor that leaves a count as it is. Bonuses are added to it, so 12,500 stands for a
    /// quarter more.
    /// </summary>
    private const int Whole = 10_000;

    /// <summary>
    /// Rows with another flag are left out here, so they are neither shown nor opened, and a
    /// request for one is answered as if it didn't exist.
    /// </summary>
    private static IEnumerable<PatrolBoxTableData> Rows => TableDataSystem.GetAllPatrolBoxTableData().Where(static row => row.OpenFlag == 1);

    public override IEnumerable<IMessage> Greet(Player player) => [new PatrolTreasureChestNotify { TreasureChest = { All(player) } }];

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        if (type != ConditionType.PassNormalChapter1021)
            return;
        // Describe asks IsOpen again instead of taking the event's word, and its Refill starts the
        // first period of a box that has just opened.
        foreach (var row in Rows.Where(row => row.OpenConditionType == (int)type && row.OpenConditionNum == parameter))
            player.Push(new PatrolTreasureChestUpdateNotify { TreasureChest = Describe(player, row) });
    }

    [Answers(GameProtocolNumber.CmdPatrolTreasureChestReq)]
    public static Answer Show(Player player) => Answer.With(new PatrolTreasureChestResp { TreasureChest = { All(player) } });

    [Answers(GameProtocolNumber.CmdPatrolTreasureChestOpenReq)]
    public static Answer Open(Player player, PatrolTreasureChestOpenReq request)
    {
        if (Rows.FirstOrDefault(row => row.ID == request.Id) is not { } row)
            return ErrorCode.PatrolTreasureChestNotExists;
        if (!IsOpen(player, row))
            return ErrorCode.PatrolTreasureChestNoActive;
        // The refill has to come before the test, or keys earned since the last look would be
        // refused.
        if (Refill(player, row).Keys < 1)
            return ErrorCode.PatrolTreasureChestKeyNotEnough;
        // The key is spent even when the draw brings nothing; the list is empty then and the reply
        // carries no reward.
        var found = Use(player, row, 1);
        player.GainAndShow([.. found]);
        var reply = new PatrolTreasureChestOpenResp { TreasureChest = Describe(player, row) };
        if (found is [var goods, ..])
            reply.RewardItem = goods.ToItem();
        return Answer.With(reply);
    }

    /// <summary>Uses up all keys of all boxes.</summary>
    [Answers(GameProtocolNumber.CmdPatrolTreasureChestBatchOpenReq, ModuleName.PatrolBox)]
    public static Answer OpenAll(Player player)
    {
        var reply = new PatrolTreasureChestBatchOpenResp();
        var found = new List<Goods>();
        foreach (var row in Rows)
        {
            // The pattern binds the number of keys when there is at least one, so closed and empty
            // boxes are passed over without an error.
            if (!IsOpen(player, row) || Refill(player, row).Keys is not (> 0 and var keys))
                continue;
            found.AddRange(Use(player, row, keys));
            reply.TreasureChest.Add(Describe(player, row));
        }
        // Counts boxes used, not things found: keys that drew nothing still make a successful
        // answer.
        if (reply.TreasureChest.Count == 0)
            return ErrorCode.PatrolTreasureChestKeyNotEnough;
        var all = Goods.Together(found);
        player.GainAndShow(all);
        reply.RewardItem.AddRange(all.Select(static goods => goods.ToItem()));
        return Answer.With(reply);
    }

    private static IEnumerable<PatrolTreasureChest> All(Player player) => Rows.Select(row => Describe(player, row));

    private static PatrolTreasureChest Describe(Player player, PatrolBoxTableData row)
    {
        var chest = new PatrolTreasureChest { Id = row.ID, KeyMaxCount = row.Storage, IsActive = IsOpen(player, row) };
        // A closed box is shown without keys or countdown and, as Refill isn't reached, gets no
        // entry whose time would begin to run.
        if (!chest.IsActive)
            return chest;
        var box = Refill(player, row);
        chest.KeyCount = box.Keys;
        // A full box has no countdown, so the field stays at 0; a running one is kept at 1 ms or
        // more to remain distinct from that.
        if (box.Keys < row.Storage)
            chest.ActiveLeftTime = Math.Max(box.NextKeyMs - player.Clock.NowMs, 1);
        return chest;
    }

    /// <summary>
    /// Condition type 0 asks for nothing; with another type, the number is that of a stage to be
    /// passed.
    /// </summary>
    private static bool IsOpen(Player player, PatrolBoxTableData row) =>
        row.OpenConditionType == 0 || StageFeature.IsPassed(player, row.OpenConditionNum);

    /// <summary>Adds the keys that have come since somebody looked.</summary>
    private static PatrolBox Refill(Player player, PatrolBoxTableData row)
    {
        // The first look at a box creates its entry with a whole period still to wait.
        var (boxes, now, period) = (player.State<PatrolState>().Boxes, player.Clock.NowMs, PeriodOf(row));
        if (!boxes.TryGetValue(row.ID, out var box))
            boxes[row.ID] = box = new PatrolBox { NextKeyMs = now + period };
        // Whoever set the clock back would wait for the time it showed before.
        box.NextKeyMs = Math.Min(box.NextKeyMs, now + period);
        // While the box is full its due time stands still and may lie far in the past; Use sets it
        // anew before taking keys out.
        if (box.Keys >= row.Storage || now < box.NextKeyMs)
            return box;
        // The 1 is for the key due at NextKeyMs itself. With a period of 60,000, a due time of
        // 100,000 and now at 230,000, 130,000 / 60,000 + 1 gives 3 keys, and the next is due at
        // 280,000. Time already spent towards that key is kept.
        var come = (now - box.NextKeyMs) / period + 1;
        box.NextKeyMs += come * period;
        // The sum is capped before the cast, so a very long absence can't overflow the number of
        // keys.
        box.Keys = (int)Math.Min(box.Keys + come, row.Storage);
        return box;
    }

    private static List<Goods> Use(Player player, PatrolBoxTableData row, int keys)
    {
        // Callers must have refilled the box and may ask for no more keys than it holds, since
        // neither is checked here.
        var box = player.State<PatrolState>().Boxes[row.ID];
        // A full box waits for a key to be used before it earns the next.
        if (box.Keys >= row.Storage)
            box.NextKeyMs = player.Clock.NowMs + PeriodOf(row);
        box.Keys -= keys;
        player.Report(ConditionType.PatrolAward1010, row.ID, keys);
        // Worked out once for the batch, while each key below has its own draw and its own
        // rounding.
        var more = Whole + MoreOf(player, row.ID);
        var found = new List<Goods>();
        for (var i = 0; i < keys; i++)
            if (Drops.Draw(player, row.DropID) is { } goods)
                found.Add(goods with { Count = Multiply(player, goods.Count, more) });
        return found;
    }

    // The part of a thing comes as a chance for a whole one: half more of a single purse is every other time a second one.
    private static long Multiply(Player player, long count, int factor)
    {
        // A count of 3 with factor 12,500 makes 37,500: 3 for certain, and the rest of 7,500 is a
        // 75% chance of a fourth.
        var (whole, rest) = Math.DivRem(count * factor, Whole);
        return whole + (rest > 0 && player.Random.Next(Whole) < rest ? 1 : 0);
    }

    /// <summary>By how much month cards and patron ranks fill a box more, in ten-thousandths.</summary>
    private static int MoreOf(Player player, int box)
    {
        // Ranks add up: a player of rank 3 gets the bonuses of ranks 1, 2 and 3 together, and
        // those of active month cards besides.
        var ranks = TableDataSystem.GetAllVipTableData().Where(row => row.Level > 0 && row.Level <= player.Profile.VipLevel);
        return MonthCards.ActiveRows(player).Select(static row => (row.ExpBoxEarn, row.CoinBoxEarn))
            .Concat(ranks.Select(static row => (row.ExpBoxEarn, row.CoinBoxEarn)))
            .Sum(earn => earn.ExpBoxEarn.id == box ? earn.ExpBoxEarn.value : earn.CoinBoxEarn.id == box ? earn.CoinBoxEarn.value : 0);
    }

    /// <summary>
    /// Row.Time is in minutes. At least one is taken, because Refill divides by the result.
    /// </summary>
    private static long PeriodOf(PatrolBoxTableData row) => (long)TimeSpan.FromMinutes(Math.Max(row.Time, 1)).TotalMilliseconds;
}
