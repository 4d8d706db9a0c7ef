/*
 * Counts the days on which a player bought something, not the purchases, and gives a reward for
 * each number of days that a table row asks for. Hear adds a day at the first purchase, and Claim
 * checks the count against the row. PaymentState holds the last day that counted and the notice
 * with the count and the claimed rows.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Welfare;

/// <summary>Thanks for buying something on several days.</summary>
internal sealed class PaymentThanks : Feature
{
    public override void Prepare(Player player)
    {
        var state = player.State<PaymentState>();
        // The group of the first row is chosen once and then kept, since Claim accepts only rows
        // of that group. An empty table gives 0.
        state.Thanks ??= new PayFeedbackNotify { GroupId = TableDataSystem.GetAllPay_FeedBack().FirstOrDefault()?.Activity_set ?? 0 };
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<PaymentState>().Thanks];

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        var state = player.State<PaymentState>();
        // Further purchases on the same day change nothing.
        if (type != ConditionType.ChargeCount1028 || state.LastDay == player.Clock.Today)
            return;
        state.LastDay = player.Clock.Today;
        state.Thanks.TotalChargeDays++;
        player.Push(state.Thanks);
    }

    [Answers(GameProtocolNumber.CmdPayFeedbackReceiveReq, ModuleName.SuperValueFeed)]
    public static Answer Claim(Player player, PayFeedbackReceiveReq request)
    {
        var thanks = player.State<PaymentState>().Thanks;
        if (TableDataSystem.GetSinglePay_FeedBack(request.PayFeedbackId) is not { } row || row.Activity_set != thanks.GroupId)
            return ErrorCode.NoConfig;
        if (thanks.PayFeedbackReceiveId.Contains(row.ID))
            return ErrorCode.PayFeedbackHadReceive;
        // Days are compared, not spent: after 3 days the rows for 1, 2 and 3 days can each be
        // claimed once.
        if (thanks.TotalChargeDays < row.Running_days)
            return ErrorCode.CannotReceiveAward;
        // Noted first, so that the pushed state already shows the row as claimed.
        thanks.PayFeedbackReceiveId.Add(row.ID);
        player.Push(thanks);
        player.GainAndShow(Goods.Of(row.Award));
        return ErrorCode.NoError;
    }
}
