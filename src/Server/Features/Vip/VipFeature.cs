/*
 * Collects a patron's points and turns them into ranks. Points come from a daily box, whose size
 * depends on the days in a row, and from purchases limited per day; Gain books them, raises the
 * level and copies the result to the profile. UpdateVipNotify is both the stored state and the
 * message for the client, while VipState only remembers the day of the last login. Logins drive
 * the streak through Hear, and BeginDay frees the box and the purchases again.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Vip;

/// <summary>The ranks of patrons. Points for them come every day, more after several days in a row, and for diamonds.</summary>
internal sealed class VipFeature : Feature
{
    /// <summary>
    /// The streak counts from 1, so TakeBox has a valid day to look up even before a login was
    /// heard.
    /// </summary>
    public override void Prepare(Player player) => player.State<UpdateVipNotify>().DayNum = Math.Max(player.State<UpdateVipNotify>().DayNum, 1);

    public override void BeginDay(Player player, bool isNewWeek)
    {
        // Only the box and the number of purchases start over. The streak is left to Hear, which
        // knows whether a day was missed.
        var state = player.State<UpdateVipNotify>();
        (state.DailyExpBoxRecived, state.VipExpBuyNum) = (false, 0);
        player.Push(state);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<UpdateVipNotify>()];

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        if (type != ConditionType.LoginGame1001)
            return;
        var (state, today) = (player.State<UpdateVipNotify>(), player.Clock.Today);
        // With a last login on day 41, a login on day 42 lengthens the streak, and one on day 44
        // starts it again at 1. This counts on one login report a day, and LastLoginDay must be
        // read here before the next line overwrites it.
        state.DayNum = player.State<VipState>().LastLoginDay == today - 1 ? state.DayNum + 1 : 1;
        player.State<VipState>().LastLoginDay = today;
        player.Push(state);
    }

    public override bool Take(Player player, Goods goods)
    {
        // Points that arrive as goods, such as those from Buy, become rank points here; false
        // means that the goods are none of this feature's.
        if (goods.Item != (int)Currency.VIPExp)
            return false;
        Gain(player, goods.Count);
        return true;
    }

    [Answers(GameProtocolNumber.CmdReceiveVipExpBoxReq, ModuleName.VIP)]
    public static Answer TakeBox(Player player)
    {
        var state = player.State<UpdateVipNotify>();
        if (state.DailyExpBoxRecived)
            return ErrorCode.VipBoxReceived;
        // Set before Gain, whose push then tells the client about the box and the points together.
        state.DailyExpBoxRecived = true;
        Gain(player, TableDataSystem.GetDailyVipExp(state.DayNum));
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdVipExpBuyReq, ModuleName.VIP)]
    public static Answer Buy(Player player, VipExpBuyReq request)
    {
        var state = player.State<UpdateVipNotify>();
        if (TableDataSystem.GetSingleVipBuyTableData(request.VipBuyConfId) is not { } row)
            return ErrorCode.NoConfig;
        // Checked before TryPay, so that a refused purchase costs nothing.
        if (state.VipExpBuyNum >= TableDataSystem.GetConstant(Constant.PatronPointPurchases))
            return ErrorCode.VipExpBuyCountLimit;
        if (!player.TryPay(out var shortage, row.Price))
            return shortage;
        // Raised before the gain, so the state pushed with the new points has the right count.
        state.VipExpBuyNum++;
        // A new rank is celebrated once the player has seen the gain.
        player.GainAndShow(new Goods((int)Currency.VIPExp, row.Exp));
        return ErrorCode.NoError;
    }

    /// <summary>Adds points, which become ranks. In the highest one the bar fills up and stays full.</summary>
    private static void Gain(Player player, long points)
    {
        var state = player.State<UpdateVipNotify>();
        state.Exp += points;
        // A row's Exp is the price of leaving its level, and one gain may pay for several. With
        // prices of 100 and 120, 250 points at level 1 lead to level 3 with 30 left. A missing row
        // or a price of 0 ends the climb.
        while (TableDataSystem.GetSingleVipTableDataByLv(state.Level) is { Exp: > 0 } row && state.Exp >= row.Exp)
        {
            if (TableDataSystem.GetSingleVipTableDataByLv(state.Level + 1) == null)
            {
                // Points beyond the highest rank are dropped. Without the break the loop would
                // never end, because the full bar still meets its condition.
                state.Exp = row.Exp;
                break;
            }
            state.Exp -= row.Exp;
            state.Level++;
        }
        (player.Profile.VipLevel, player.Profile.VipExp) = (state.Level, (int)Math.Min(state.Exp, int.MaxValue));
        player.Push(state);
    }
}
