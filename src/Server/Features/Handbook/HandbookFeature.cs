/*
 * Counts deeds towards handbook entries and pays a reward for each completed round. Two lists are
 * kept: monster groups, which climb through table rows star by star, and deeds, whose single row
 * yields an endless series of growing goals. Hear raises the progress of both from reported
 * conditions, and the two TakeReward handlers compare it with the goal and move the entry on. The
 * monster count runs on through the stars, whereas a deed's goal is subtracted when its reward is
 * taken.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Handbook;

/// <summary>What a player has defeated, with a reward for each round of an entry. Everything counts from the first day on.</summary>
internal sealed class HandbookFeature : Feature
{
    public override void Prepare(Player player)
    {
        var monsters = player.State<AdvHandbookNotify>().AdvHandbooks;
        // The table has a row for each star of a group, but the player gets one entry per group,
        // hence Distinct. It starts at star 1, where RowOf looks for its first goal.
        foreach (var group in TableDataSystem.GetAllAdvHandbookTableData().Select(row => row.Group).Distinct())
            if (monsters.All(entry => entry.Group != group))
                monsters.Add(new AdvHandbookGroupProtocal { Group = group, StarLv = 1 });
        var deeds = player.State<MowHandbookNotify>().MowHandbooks;
        foreach (var row in TableDataSystem.GetAllMowHandbookTableData())
            if (deeds.All(entry => entry.Id != row.ID))
                deeds.Add(new MowHandbookProtocal { Id = row.ID });
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<AdvHandbookNotify>(), player.State<MowHandbookNotify>()];

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        // A group counts by the row of its current star alone; rows of its other stars find no
        // entry and are skipped. Finished groups stop counting.
        foreach (var row in TableDataSystem.GetAllAdvHandbookTableData())
        {
            // Most reports concern no row at all.
            if (row.Condition != (int)type || row.Num.id != parameter
                || player.State<AdvHandbookNotify>().AdvHandbooks.FirstOrDefault(entry => entry.Group == row.Group && entry.StarLv == row.Star) is not { HasFinished: false } entry)
                continue;
            entry.Progress = Sum(entry.Progress, amount);
            player.Push(new AdvHandbookUpdateNotify { AdvHandbook = entry });
        }
        foreach (var entry in player.State<MowHandbookNotify>().MowHandbooks)
        {
            // An id of 0 in DefaultNum accepts any parameter; another id must match the reported
            // one. Entries whose row is gone from the table are passed over.
            if (TableDataSystem.GetSingleMowHandbookTableData(entry.Id) is not { } row || row.Condition != (int)type || (row.DefaultNum.id != 0 && row.DefaultNum.id != parameter))
                continue;
            entry.Progress = Sum(entry.Progress, amount);
            player.Push(new MowHandbookUpdateNotify { MowHandbook = entry });
        }
    }

    [Answers(GameProtocolNumber.CmdAdvHandbookRewardReq, ModuleName.MonsterBook)]
    public static Answer TakeReward(Player player, AdvHandbookRewardReq request)
    {
        var entry = player.State<AdvHandbookNotify>().AdvHandbooks.FirstOrDefault(entry => entry.Group == request.GroupId);
        if (entry == null || RowOf(entry) is not { } row)
            return ErrorCode.NoConfig;
        // Progress may run beyond the goal while a reward waits. It is not reduced on taking, so
        // with goals of 10 and 30, a count of 35 lets both rewards be taken one after the other.
        if (entry.HasFinished || entry.Progress < row.Num.value)
            return ErrorCode.CannotReceiveAward;
        player.GainAndShow(row.Reward);
        entry.StarLv++;
        // Finished means that no row exists for the next star. With rows for 1 to 3, taking the
        // third raises StarLv to 4, RowOf finds nothing, and the star goes back to 3.
        entry.HasFinished = RowOf(entry) == null;
        // The last round stays on the page.
        if (entry.HasFinished)
            entry.StarLv--;
        player.Push(new AdvHandbookUpdateNotify { AdvHandbook = entry });
        return ErrorCode.NoError;
    }

    /// <summary>Each round counts anew and asks for more than the one before.</summary>
    [Answers(GameProtocolNumber.CmdMowHandbookRewardReq, ModuleName.MonsterBook)]
    public static Answer TakeReward(Player player, MowHandbookRewardReq request)
    {
        var entry = player.State<MowHandbookNotify>().MowHandbooks.FirstOrDefault(entry => entry.Id == request.Id);
        if (entry == null || TableDataSystem.GetSingleMowHandbookTableData(entry.Id) is not { } row)
            return ErrorCode.NoConfig;
        // With DefaultNum 10, AddNum 5 and two finished rounds, the goal is 10 + 5 * 2 = 20.
        var goal = row.DefaultNum.value + row.AddNum * entry.FinishCount;
        if (entry.Progress < goal)
            return ErrorCode.CannotReceiveAward;
        // The reward grows by the same count as the goal, so it has to be worked out before
        // FinishCount goes up.
        player.GainAndShow((row.DefaultReward.id, row.DefaultReward.value + row.AddReward * entry.FinishCount));
        // What exceeds the goal carries over to the next round: 23 made against a goal of 20
        // leaves 3.
        entry.Progress -= goal;
        entry.FinishCount++;
        player.Push(new MowHandbookUpdateNotify { MowHandbook = entry });
        return ErrorCode.NoError;
    }

    private static AdvHandbookTableData? RowOf(AdvHandbookGroupProtocal entry) =>
        TableDataSystem.GetAllAdvHandbookTableData().FirstOrDefault(row => row.Group == entry.Group && row.Star == entry.StarLv);

    /// <summary>
    /// Stops at the int limit instead of wrapping round. The amount is capped first so that the sum
    /// fits into a long: 2,000,000,000 plus 5,000,000,000 becomes 4,147,483,647 and is then cut to
    /// 2,147,483,647.
    /// </summary>
    private static int Sum(int count, long amount) => (int)Math.Min(count + Math.Min(amount, int.MaxValue), int.MaxValue);
}
