/*
 * Keeps each player's rune wheel in the TalentAwardPoolNotify state and draws prizes from it by
 * weight. Prepare matches the slots to the prize table, and BeginDay resets the counters. Open and
 * OpenMany settle the payment first and then call Draw, which picks a slot, gives the goods,
 * counts the win and pushes the state.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Runes;

/// <summary>The wheel of rune prizes. A prize that was won often enough gives way to a plain one until the next week.</summary>
internal sealed class RuneBox : Feature
{
    private const int Pool = 1;

    public override void Prepare(Player player)
    {
        var box = player.State<TalentAwardPoolNotify>();
        // ToList gathers the matches first, since removing from TalentBox while the query still
        // walks it would throw.
        foreach (var slot in box.TalentBox.Where(slot => TableDataSystem.GetSingleRune_Box(slot.TalentBoxId) == null).ToList())
        {
            player.Log($"The wheel of runes has no prize {slot.TalentBoxId} any more.");
            box.TalentBox.Remove(slot);
        }
        foreach (var row in TableDataSystem.GetAllRune_Box())
            if (row.Group == Pool && box.TalentBox.All(slot => slot.TalentBoxId != row.ID))
                box.TalentBox.Add(new TalentBoxProtocol { TalentBoxId = row.ID });
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        var box = player.State<TalentAwardPoolNotify>();
        box.FreeCount = 0;
        if (isNewWeek)
            foreach (var slot in box.TalentBox)
                slot.ReceiveCount = 0;
        player.Push(box);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<TalentAwardPoolNotify>()];

    [Answers(GameProtocolNumber.CmdOpenTalentBoxReq, ModuleName.RunesBox)]
    public static Answer Open(Player player, OpenTalentBoxReq request)
    {
        var shortage = ErrorCode.NoError;
        if (request.IsFree)
        {
            if (player.State<TalentAwardPoolNotify>().FreeCount >= TableDataSystem.GetConstant(Constant.FreeRuneDraws))
                return ErrorCode.CannotReceiveAward;
            // Counts free draws used, not those left. Draw pushes the same state afterwards, so no
            // push is needed here.
            player.State<TalentAwardPoolNotify>().FreeCount++;
        }
        else if (!TryPay(player, 1, out shortage))
        {
            return shortage;
        }
        return Answer.With(new OpenTalentBoxResp { AwardIndex = Draw(player) });
    }

    [Answers(GameProtocolNumber.CmdOpenTalentBoxTenReq, ModuleName.RunesBox)]
    public static Answer OpenMany(Player player)
    {
        var draws = TableDataSystem.GetConstant(Constant.RuneDrawPrice);
        if (!TryPay(player, draws, out var shortage))
            return shortage;
        return Answer.With(new OpenTalentBoxTenResp { AwardIndex = { Enumerable.Range(0, draws).Select(_ => Draw(player)).ToList() } });
    }

    /// <returns>The prize's place on the wheel, from 1.</returns>
    private static int Draw(Player player)
    {
        var slots = player.State<TalentAwardPoolNotify>().TalentBox;
        var place = player.Draw(slots.Select(slot => TableDataSystem.GetSingleRune_Box(slot.TalentBoxId)?.Weight ?? 0));
        var row = TableDataSystem.GetSingleRune_Box(slots[place].TalentBoxId)!;
        // With a Limit of 3, the counts 0, 1 and 2 bring the slot's own prize and the fourth win
        // brings the plain one. The slot keeps its weight, so it can still be drawn.
        var isWonOut = slots[place].ReceiveCount >= row.Limit;
        player.Gain(isWonOut ? TableDataSystem.GetConstantItems(Constant.PlainRunePrize)[0] : row.RewardItem);
        slots[place].ReceiveCount++;
        player.Push(player.State<TalentAwardPoolNotify>());
        player.Report(ConditionType.OpenTalentBox1036);
        return place + 1;
    }

    private static bool TryPay(Player player, int draws, out ErrorCode shortage)
    {
        // The item is tried first, times the number of draws, then diamonds: entry 0 for one draw,
        // entry 1 for a series, which is not multiplied. When both fail, shortage is that of the
        // diamonds, as the second call overwrites the first.
        var item = TableDataSystem.GetConstantItems(Constant.RuneDrawPrice)[0];
        var diamonds = TableDataSystem.GetConstantItems(Constant.RuneDrawDiamonds);
        return player.TryPay(out shortage, (Goods)item * draws)
            || player.TryPay(out shortage, draws > 1 ? diamonds[1] : diamonds[0]);
    }
}
