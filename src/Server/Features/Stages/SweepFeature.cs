/*
 * Trades action points for the loot and experience of a sub-stage that is already completed, up to
 * a number of times a day. The day's count is kept in the player's state, while its maximum is
 * worked out anew by Count on each use. Loot shares its limits with StageFeature, which is asked
 * what is left and then told what was given.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Vip;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Stages;

/// <summary>Gives the loot of a won sub-stage without a fight.</summary>
internal sealed class SweepFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [Count(player)];

    public override void BeginDay(Player player, bool isNewWeek)
    {
        player.State<BattleSweepingNotify>().SweepNum = 0;
        player.Push(Count(player));
    }

    [Answers(GameProtocolNumber.CmdBattleSweepingReq, ModuleName.Sweep)]
    public static Answer Sweep(Player player, BattleSweepingReq request)
    {
        if (TableDataSystem.GetSingleMainStageTableData(request.MainStageId) is not { } row)
            return ErrorCode.SweepIdNoDefine;
        if (!StageFeature.IsCompleted(player, row))
            return ErrorCode.SweepChapterNoPass;
        var sweeps = Count(player);
        if (sweeps.SweepNum >= sweeps.SweepMaxNum)
            return ErrorCode.SweepNumberMaxLimit;
        // Paying comes after the other checks, because it takes the points and a later refusal
        // would lose them.
        if (!player.TryPay(out _, ((int)Currency.ActionPoint, TableDataSystem.GetConstant(Constant.EnergyOfSweep))))
            return ErrorCode.SweepUserNoEnergy;
        var loot = new List<ItemProtocol>();
        foreach (var reward in row.SweepReward ?? [])
        {
            // With a reward of 5, a limit of 20 and 18 already received, 2 are given. Items
            // missing from the sub-stage's drops have 0 left and are skipped.
            var count = Math.Min(reward.value, StageFeature.DropsLeft(player, row, reward.id));
            if (count > 0) loot.Add(new ItemProtocol { ItemId = reward.id, ItemCount = count });
        }
        StageFeature.CountDrops(player, row.StageID, row.SubStageID, loot);
        player.GainAndShow([.. loot.Select(static item => (Goods)(item.ItemId, item.ItemCount))]);
        player.GainExperience(StageFeature.ChaptersOf(row.Mode, row.StageID, row.SubStageID).Sum(static room => room.Exp));
        player.Report(ConditionType.BattleSweepNum1062);
        sweeps.SweepNum++;
        player.Push(sweeps);
        return Answer.With(new BattleSweepingResp { MainStageId = row.ID, ItemList = { loot } });
    }

    /// <summary>The day's sweeps. A month card brings more of them while it runs.</summary>
    public static BattleSweepingNotify Count(Player player)
    {
        var count = player.State<BattleSweepingNotify>();
        // Recalculated so that a month card that starts or runs out changes the maximum at the
        // next call, without touching SweepNum.
        count.SweepMaxNum = TableDataSystem.GetConstant(Constant.SweepsOfDay) + MonthCards.ActiveRows(player).Sum(static card => card.Sweep);
        return count;
    }
}
