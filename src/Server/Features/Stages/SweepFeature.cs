using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Stages;

/// <summary>Gives the loot of a won sub-stage without a fight.</summary>
internal sealed class SweepFeature : Feature
{
    private const int NoLimit = 99999;

    public override IEnumerable<IMessage> Greet(Player player) => [Counts];

    private static BattleSweepingNotify Counts => new() { SweepMaxNum = NoLimit };

    [Answers(GameProtocolNumber.CmdBattleSweepingReq, ModuleName.Sweep)]
    public static Answer Sweep(Player player, BattleSweepingReq request)
    {
        if (TableDataSystem.GetSingleMainStageTableData(request.MainStageId) is not { } row)
            return ErrorCode.SweepIdNoDefine;
        if (!StageFeature.IsCompleted(player, row))
            return ErrorCode.SweepChapterNoPass;
        if (!player.TryPay(out _, ((int)Currency.ActionPoint, TableDataSystem.GetConstant(Constant.EnergyOfSweep))))
            return ErrorCode.SweepUserNoEnergy;
        var loot = new List<ItemProtocol>();
        foreach (var reward in row.SweepReward ?? [])
        {
            var count = Math.Min(reward.value, StageFeature.DropsLeft(player, row, reward.id));
            if (count > 0) loot.Add(new ItemProtocol { ItemId = reward.id, ItemCount = count });
        }
        StageFeature.CountDrops(player, row.StageID, row.SubStageID, loot);
        player.GainAndShow([.. loot.Select(static item => (Goods)(item.ItemId, item.ItemCount))]);
        player.GainExperience(StageFeature.ChaptersOf(row.Mode, row.StageID, row.SubStageID).Sum(static room => room.Exp));
        player.Report(ConditionType.BattleSweepNum1062);
        player.Push(Counts);
        return Answer.With(new BattleSweepingResp { MainStageId = row.ID, ItemList = { loot } });
    }
}
