/*
 * Runs a lottery in rounds, with the round, the prizes drawn and the free draws all kept in the
 * player's RingBoxNotify. Hear collects kills, which Draw for a single ring turns into free draws,
 * and DrawMany asks for a series. Both end in the private Draw, which takes the payment, picks the
 * prizes and moves on to the next round when one is empty. BeginDay resets the free draws, and in
 * a new week the rounds too.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Rings;

/// <summary>The lottery of rings: rounds whose prizes can be drawn once each, all anew every week.</summary>
internal sealed class RingBox : Feature
{
    public override void Prepare(Player player)
    {
        var box = player.State<RingBoxNotify>();
        // Rounds count from 1, so the 0 of a fresh state is raised; a later round stays as it is.
        box.CurRound = Math.Max(box.CurRound, 1);
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        var box = player.State<RingBoxNotify>();
        box.KillNum = 0;
        box.UsedDrawFreeCount = 0;
        if (isNewWeek)
        {
            box.CurRound = 1;
            box.Position.Clear();
        }
        player.Push(box);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<RingBoxNotify>()];

    // Kills earn the free draws of a day; more than these take count for nothing.
    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        var box = player.State<RingBoxNotify>();
        // With 100 kills a draw and 3 draws the cap is 300: at KillNum 250 there are 50 left, and
        // a report of 80 adds only those.
        var left = TableDataSystem.GetConstant(Constant.KillsOfFreeRingDraw) * TableDataSystem.GetConstant(Constant.FreeRingDraws) - box.KillNum;
        if (type != ConditionType.NormalChapterKillNum1048 || left <= 0)
            return;
        box.KillNum += (int)Math.Min(amount, left);
        player.Push(box);
    }

    [Answers(GameProtocolNumber.CmdRingDrawAwardReq, ModuleName.RingBox)]
    public static Answer Draw(Player player, RingDrawAwardReq request)
    {
        var box = player.State<RingBoxNotify>();
        if (request.IsFree)
        {
            // Math.Max keeps a constant of 0 from dividing by zero. With 250 kills at 100 a draw,
            // 2 draws are earned.
            var earned = Math.Min(box.KillNum / Math.Max(TableDataSystem.GetConstant(Constant.KillsOfFreeRingDraw), 1), TableDataSystem.GetConstant(Constant.FreeRingDraws));
            if (box.UsedDrawFreeCount >= earned)
                return ErrorCode.RingDrawFreeNoCount;
            box.UsedDrawFreeCount++;
        }
        var refusal = Draw(player, 1, request.IsFree, out var places);
        return refusal != ErrorCode.NoError ? refusal : Answer.With(new RingDrawAwardResp { Position = places[0] });
    }

    [Answers(GameProtocolNumber.CmdRingDrawAwardTenReq, ModuleName.RingBox)]
    public static Answer DrawMany(Player player)
    {
        var refusal = Draw(player, TableDataSystem.GetConstant(Constant.RingDrawPrice), isFree: false, out var places);
        return refusal != ErrorCode.NoError ? refusal : Answer.With(new RingDrawAwardTenResp { Position = { places } });
    }

    private static ErrorCode Draw(Player player, int draws, bool isFree, out List<int> places)
    {
        places = [];
        var box = player.State<RingBoxNotify>();
        var round = TableDataSystem.GetAllRingBoxTableData().Where(row => row.Type == box.CurRound).ToList();
        // Position holds the row IDs already drawn in this round, which is why a prize can't come
        // twice.
        var left = round.Where(row => !box.Position.Contains(row.ID)).ToList();
        if (left.Count == 0)
            return ErrorCode.RingDrawOver;
        var count = Math.Min(draws, left.Count);
        // When 10 are asked for and 7 are left, count is 7 and the series isn't whole, so seven
        // single prices are due.
        if (!isFree && !TryPay(player, count, count > 1 && count == draws, out var shortage))
            return shortage;

        for (var i = 0; i < count; i++)
        {
            // The weights are taken from what is left at each draw, so the index fits the list
            // after the last removal.
            var prize = left[player.Draw(left.Select(row => row.Weight))];
            left.Remove(prize);
            box.Position.Add(prize.ID);
            // The place counts from 1 in the whole round, not in what is left: the third row is 3
            // even when the first two are gone.
            places.Add(round.IndexOf(prize) + 1);
            player.Gain(prize.Reward);
        }
        // After the last round CurRound stays, and further draws get RingDrawOver until BeginDay
        // starts a new week.
        if (left.Count == 0 && TableDataSystem.GetAllRingBoxTableData().Any(row => row.Type == box.CurRound + 1))
        {
            box.CurRound++;
            box.Position.Clear();
        }
        player.Push(box);
        player.Report(ConditionType.OpenRingBox1035, amount: count);
        return ErrorCode.NoError;
    }

    private static bool TryPay(Player player, int count, bool isWholeSeries, out ErrorCode shortage)
    {
        // The item is tried before diamonds. Its own shortage is dropped, so a refusal names the
        // one from the diamond payment.
        if (TableDataSystem.GetConstantItems(Constant.RingDrawPrice) is [var item, ..]
            && player.TryPay(out _, (Goods)item * count))
        {
            shortage = ErrorCode.NoError;
            return true;
        }
        var diamonds = TableDataSystem.GetConstantItems(Constant.RingDrawDiamonds);
        // The second entry is the price of a whole series, the first that of one draw.
        return player.TryPay(out shortage, isWholeSeries ? diamonds[1] : (Goods)diamonds[0] * count);
    }
}
