/*
 * Runs the boxes from which players call heroes. Each box has a record in the player's state with
 * the free calls used today, the calls since the last extra prize and the calls overall. Open and
 * OpenMany look the box up, take a free call or a payment, and leave the rest to Draw, which moves
 * the counters and hands out the prizes. Receive gives the rewards tied to the overall count.
 * Prepare must have run for the player, because the requests refuse a box without a record.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Draws;

/// <summary>The call for heroes: keepsakes for sure after so many calls, and prizes for their number.</summary>
internal sealed class HeroBoxes : Feature
{
    private const int LargeDraw = 10;

    public override void Prepare(Player player)
    {
        var boxes = player.State<HeroBoxNotify>().HeroBoxes;
        // Adds only the records that are missing, so another run keeps the counts, and a box new
        // to the table starts at zero.
        foreach (var row in TableDataSystem.GetAllHeroBoxTableData())
            if (boxes.All(box => box.HeroBoxId != row.ID))
                boxes.Add(new HeroBoxProtocol { HeroBoxId = row.ID });
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        foreach (var box in player.State<HeroBoxNotify>().HeroBoxes)
        {
            // Only the free calls start anew; OpenCount and ExtraDropOpenCount run on from day to
            // day.
            box.FreeOpenCount = 0;
            player.Push(new HeroBoxUpdateNotify { HeroBox = box });
        }
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<HeroBoxNotify>()];

    [Answers(GameProtocolNumber.CmdHeroBoxOpenReq, ModuleName.HeroBox)]
    public static Answer Open(Player player, HeroBoxOpenReq request)
    {
        if (Find(player, request.HeroBoxId) is not { Row: { } row, Box: { } box })
            return ErrorCode.HeroBoxNotFound;
        // A paid call tries CostItem first and DiamondCost only when that fails, so the shortage
        // reported is that of the diamonds.
        if (request.IsFree)
        {
            if (box.FreeOpenCount >= TableDataSystem.GetConstant(Constant.FreeHeroCalls))
                return ErrorCode.HeroBoxFreeCountNotEnough;
            box.FreeOpenCount++;
        }
        else if (!player.TryPay(out _, row.CostItem) && !player.TryPay(out var shortage, row.DiamondCost))
        {
            return shortage;
        }
        return Draw(player, row, box, 1);
    }

    [Answers(GameProtocolNumber.CmdHeroBoxOpenTenReq, ModuleName.HeroBox)]
    public static Answer OpenMany(Player player, HeroBoxOpenTenReq request)
    {
        if (Find(player, request.HeroBoxId) is not { Row: { } row, Box: { } box })
            return ErrorCode.HeroBoxNotFound;
        return player.TryPay(out _, row.CostItem10) || player.TryPay(out var shortage, row.DiamondCost10) ? Draw(player, row, box, LargeDraw) : shortage;
    }

    [Answers(GameProtocolNumber.CmdHeroBoxReceiveReq, ModuleName.HeroBox)]
    public static Answer Receive(Player player, HeroBoxReceiveReq request)
    {
        if (Find(player, request.HeroBoxId) is not { Row: { } row, Box: { } box })
            return ErrorCode.HeroBoxNotFound;
        // The id of a reward is also the number of calls it takes: id 50 needs an OpenCount of at
        // least 50.
        if (Array.Find(row.CallNumReward, reward => reward.id == request.ReceiveId) is not { } reward || box.OpenCount < reward.id)
            return ErrorCode.HeroBoxOpenCountNotEnough;
        if (box.ReceiveIds.Contains(reward.id))
            return ErrorCode.HeroBoxReceived;
        box.ReceiveIds.Add(reward.id);
        player.Push(new HeroBoxUpdateNotify { HeroBox = box });
        player.GainAndShow(reward.value);
        return ErrorCode.NoError;
    }

    private static (HeroBoxTableData? Row, HeroBoxProtocol? Box) Find(Player player, int id) =>
        (TableDataSystem.GetSingleHeroBoxTableData(id), player.State<HeroBoxNotify>().HeroBoxes.FirstOrDefault(box => box.HeroBoxId == id));

    private static Answer Draw(Player player, HeroBoxTableData row, HeroBoxProtocol box, int calls)
    {
        var prizes = new List<Goods>();
        for (var i = 0; i < calls; i++)
        {
            if (Drops.Draw(player, row.Drop1) is not { } prize)
                return ErrorCode.BoxDropNotConfig;
            prizes.Add(prize);
            box.OpenCount++;
            // With times at 10, the tenth call brings the counter to 10, sets it back to 0 and
            // draws from Drop10 on top of the prize from Drop1. Ten calls at once then pass this
            // point exactly once, wherever the counter stood.
            if (++box.ExtraDropOpenCount < row.times)
                continue;
            box.ExtraDropOpenCount = 0;
            if (Drops.Draw(player, row.Drop10) is { } extra)
                prizes.Add(extra);
        }
        player.Push(new HeroBoxUpdateNotify { HeroBox = box });
        player.GainAndShow([.. prizes]);
        player.Report(ConditionType.OpenHeroBox1070, amount: calls);
        return ErrorCode.NoError;
    }
}
