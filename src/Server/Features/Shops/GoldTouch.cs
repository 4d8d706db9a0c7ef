/*
 * Sells touches that bring gold, one at a time or ten in a series, with a daily limit and some
 * free ones. Touch checks the limits, takes the payment, and then lets Draw work out each touch
 * from the player's level and a weighted factor. The day's counters live in CoinDoubleInfoNotify,
 * which BeginDay sets back and Touch pushes after each success.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Shops;

/// <summary>The chest that turns a touch into gold, the more the higher the player's level, and sometimes a multiple of it.</summary>
internal sealed class GoldTouch : Feature
{
    private const int LargeSeries = 10;
    private const int Once = 100;

    public override void BeginDay(Player player, bool isNewWeek)
    {
        var state = player.State<CoinDoubleInfoNotify>();
        (state.Count, state.FreeCount) = (0, 0);
        player.Push(state);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<CoinDoubleInfoNotify>()];

    [Answers(GameProtocolNumber.CmdCoinDoubleReq)]
    public static Answer Touch(Player player, CoinDoubleReq request)
    {
        var state = player.State<CoinDoubleInfoNotify>();
        if (request.Times is not (1 or LargeSeries))
            return ErrorCode.RequestParamError;
        var most = TableDataSystem.GetConstant(Constant.GoldTouches);
        // Whoever pays first keeps the free touch.
        if (!request.IsFree && state.Count + request.Times > most)
            return ErrorCode.CoinDoubleTimesNotEnough;
        if (request.IsFree)
        {
            // A free touch is a single one, and a series marked as free is refused.
            if (request.Times > 1 || state.FreeCount >= TableDataSystem.GetConstant(Constant.FreeGoldTouches))
                return ErrorCode.CoinDoubleFreeTimesNotEnough;
            state.FreeCount++;
        }
        else if (!player.TryPay(out _, (TableDataSystem.GetConstant(Constant.GoldTouchPrice), request.Times))
            && !player.TryPay(out var shortage, (Goods)TableDataSystem.GetConstantItems(Constant.GoldTouchPrice)[0] * request.Times))
        {
            return shortage;
        }

        // Free touches count here too. With a limit of 20, one free touch leaves 19 to pay for,
        // and at 20 a free one still works but the count stays at 20.
        state.Count = Math.Min(state.Count + request.Times, most);
        var reply = new CoinDoubleResp();
        for (var i = 0; i < request.Times; i++)
        {
            var touch = Draw(player);
            player.Gain(((int)Currency.Gold, touch.CoinCount));
            reply.RewardInfo.Add(touch);
        }
        player.Push(state);
        return Answer.With(reply);
    }

    private static CoinDoubleRewardInfo_Proto Draw(Player player)
    {
        // Without a row for the level the touch brings no gold but is still answered.
        if (TableDataSystem.GetCoin_DoubleByLv(player.Profile.Level) is not { } row)
            return new CoinDoubleRewardInfo_Proto { CoinDouble = Once };
        var factors = TableDataSystem.GetFactors(row);
        var factor = factors.Length > 0 ? factors[player.Draw(factors.Select(static entry => entry.Weight))].Factor : Once;
        // Factors are in hundredths: 500 gold at 250 gives 1250. The product is a long because
        // 30,000,000 times 100 wouldn't fit an int.
        return new CoinDoubleRewardInfo_Proto { CoinCount = (int)((long)row.CoinNum * factor / Once), CoinDouble = factor };
    }
}
