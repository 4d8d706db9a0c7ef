/*
 * Sells funds and hands out their step rewards, with the player's records kept in the FundNotify
 * state. Prepare adds a record for each configured fund and step, and the request handlers rely on
 * those records being there. StepsOf works out afresh on each call which steps are reached, while
 * the records hold what was bought and taken. Both receive handlers go through Take, which marks a
 * reward before it is handed over, then push the changed fund and grant the goods.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Unlocking;
using Zelk.Server.Players;
using Zelk.Tables;
using FundType = Zelk.Tables.FundType;

namespace Zelk.Server.Features.Funds;

/// <summary>Funds are bought once and pay out step by step: with the player's progress, or with the days since.</summary>
internal sealed class FundFeature : Feature
{
    /// <summary>
    /// One step as it stands for a player right now, built by StepsOf and not stored. Free and
    /// Bought are the two reward tracks of the step, taken separately.
    /// </summary>
    private sealed record Step(int Id, bool IsReached, IDCount[] Free, IDCount[] Bought);

    // The client takes a step without a record for one that is still locked.
    public override void Prepare(Player player)
    {
        var funds = player.State<FundNotify>().Fund;
        foreach (var row in TableDataSystem.GetAllFundCollectionTableData())
        {
            var fund = funds.FirstOrDefault(fund => fund.GroupId == row.ID);
            if (fund == null)
                funds.Add(fund = new FundGroupProtocol { GroupId = row.ID });
            // A buy time ahead of the clock would keep paid steps shut: two days ahead gives -2 +
            // 1 = -1 days in StepsOf, and no place lies below that.
            fund.BuyTimeMs = player.Clock.AtMostNow(fund.BuyTimeMs);
            foreach (var step in StepsOf(player, row, fund))
                if (fund.Fund.All(record => record.FundId != step.Id))
                    fund.Fund.Add(new FundProtocol { FundId = step.Id });
        }
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        // A sign fund's reached steps follow from the time since purchase and are not stored, so a
        // new day changes nothing in the record itself. Unbought funds have no such days to show.
        foreach (var fund in player.State<FundNotify>().Fund)
            if (fund.IsBuy)
                player.Push(new FundUpdateNotify { Fund = fund });
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<FundNotify>()];

    [Answers(GameProtocolNumber.CmdFundBuyReq)]
    public static Answer Buy(Player player, FundBuyReq request)
    {
        if (Find(player, request.Groupid) is not { Row: { } row, Fund: { } fund })
            return ErrorCode.NoFundConfig;
        // Which module must be open depends on the type of the fund, so it is looked up here once
        // the row is known.
        if (!Modules.IsOpen(player, row.FundType == FundType.eSignFund ? ModuleName.SignFund : ModuleName.AdventureFund))
            return ErrorCode.FunctionNotOpen;
        if (fund.IsBuy)
            return ErrorCode.FundHadBuy;
        if (player.Profile.Level < row.Level)
            return ErrorCode.UserLvNotEnough;
        // Payment comes after the checks that can refuse, so a refused purchase costs nothing.
        if (!player.TryPay(out var shortage, row.Price))
            return shortage;
        (fund.IsBuy, fund.BuyTimeMs) = (true, player.Clock.NowMs);
        player.Push(new FundUpdateNotify { Fund = fund });
        player.GainAndShow(row.OpenReward);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdFundOnceReceiveReq)]
    public static Answer Receive(Player player, FundOnceReceiveReq request)
    {
        // An unknown fund and a step that belongs to another fund end in the same answer, because
        // the step is searched among this fund's own steps.
        if (Find(player, request.FundGroup) is not { Row: { } row, Fund: { } fund }
            || StepsOf(player, row, fund).FirstOrDefault(step => step.Id == request.FundId) is not { } step)
            return ErrorCode.NoFundConfig;
        // The free track needs no purchase; the other one does, even when the step is reached.
        if (!request.IsFree && !fund.IsBuy)
            return ErrorCode.FundNotBuy;
        if (!step.IsReached)
            return row.FundType == FundType.eSignFund ? ErrorCode.FundSignCannotReceive : ErrorCode.FundAwardCannotCondition;
        if (Take(fund, step, request.IsFree) is not { } rewards)
            return ErrorCode.FundAwardHadReceive;
        player.Push(new FundUpdateNotify { Fund = fund });
        player.GainAndShow(Goods.Of(rewards));
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdFundAllReceiveReq)]
    public static Answer ReceiveAll(Player player, FundAllReceiveReq request)
    {
        if (Find(player, request.FundGroup) is not { Row: { } row, Fund: { } fund })
            return ErrorCode.NoFundConfig;
        var gained = new List<Goods>();
        // Tries both tracks of each reached step. Take gives null for what is empty or already
        // taken, which counts as nothing here, so a repeated request ends with an empty list and
        // the error below.
        foreach (var step in StepsOf(player, row, fund).Where(static step => step.IsReached))
            foreach (var isFree in (ReadOnlySpan<bool>)[true, false])
                if (isFree || fund.IsBuy)
                    gained.AddRange(Goods.Of((Take(fund, step, isFree) ?? [])));
        if (gained.Count == 0)
            return ErrorCode.NoCanReceiveFundAward;
        player.Push(new FundUpdateNotify { Fund = fund });
        player.GainAndShow([.. gained]);
        return ErrorCode.NoError;
    }

    /// <summary>
    /// Either half may be null, so callers match both in one pattern before using them.
    /// </summary>
    private static (FundCollectionTableData? Row, FundGroupProtocol? Fund) Find(Player player, int id) =>
        (TableDataSystem.GetSingleFundCollectionTableData(id), player.State<FundNotify>().Fund.FirstOrDefault(fund => fund.GroupId == id));

    /// <returns>None when it was taken before, or holds nothing.</returns>
    private static IDCount[]? Take(FundGroupProtocol fund, Step step, bool isFree)
    {
        // First throws when the step has no record, so Prepare must have run for this fund.
        var (record, rewards) = (fund.Fund.First(record => record.FundId == step.Id), isFree ? step.Free : step.Bought);
        if (rewards.Length == 0 || (isFree ? record.FreeReceive : record.BuyReceive))
            return null;
        if (isFree) record.FreeReceive = true;
        else record.BuyReceive = true;
        return rewards;
    }

    /// <summary>
    /// Adventure funds take the table rows whose FundType equals the fund's group, and ask
    /// Conditions whether each is met. Sign funds use the whole sign table, where the position of a
    /// row decides its day, so reordering that table shifts the days.
    /// </summary>
    private static IEnumerable<Step> StepsOf(Player player, FundCollectionTableData row, FundGroupProtocol fund)
    {
        if (row.FundType != FundType.eSignFund)
            return TableDataSystem.GetAllAdventureFundTableData().Where(step => step.FundType == row.FundGroup).Select(step =>
                new Step(step.ID, Conditions.IsMet(player, (ConditionType)step.UnlockType, step.Num), step.FreeReward, step.UnlockReward));
        // Counts full 24-hour spans since the purchase, not calendar days, plus one so that the
        // first step opens at once. Bought 25 hours ago: 25 / 24 gives 1, plus 1 is 2, so places 0
        // and 1 are reached. Unbought gives 0, and no step is.
        var days = fund.IsBuy ? (player.Clock.NowMs - fund.BuyTimeMs) / (long)TimeSpan.FromDays(1).TotalMilliseconds + 1 : 0;
        return TableDataSystem.GetAllSignFundTableData().Select((step, place) => new Step(step.ID, place < days, [], step.UnlockReward));
    }
}
