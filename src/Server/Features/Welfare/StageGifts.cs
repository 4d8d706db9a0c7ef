/*
 * Shows a player which Stage_Award rows they have reached and hands out each row's award once.
 * Reached works out the open rows anew from the player's conditions, while StageGiftState keeps
 * the ids already received. Greet and Hear send the whole list through Describe; Claim tests a
 * request against the same Reached, so what is shown and what can be claimed follow one rule.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Unlocking;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Welfare;

/// <summary>Gifts for a player's progress, reached one after another.</summary>
internal sealed class StageGifts : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) => [Describe(player)];

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        if (TableDataSystem.GetAllStage_Award().Any(row => row.AwardType == (int)type))
            player.Push(Describe(player));
    }

    [Answers(GameProtocolNumber.CmdChapterAwardReceiveReq, ModuleName.VevozFeed)]
    public static Answer Claim(Player player, ChapterAwardReceiveReq request)
    {
        if (TableDataSystem.GetSingleStage_Award(request.ChapterAwardId) is not { } row)
            return ErrorCode.NoConfig;
        if (player.State<StageGiftState>().Received.Contains(row.ID))
            return ErrorCode.HadReceiveAward;
        if (!Reached(player).Contains(row))
            return ErrorCode.CannotReceiveAward;
        // Recorded before the report and the award, so whatever those set off already finds the
        // gift received.
        player.State<StageGiftState>().Received.Add(row.ID);
        player.Report(ConditionType.ChapterAwardReceiveCount1063);
        player.GainAndShow(Goods.Of(row.Award));
        return Answer.With(new ChapterAwardReceiveResp
        {
            ChapterAwardReceive = new ChapterAwardReceive { ChapterAwardId = row.ID, Receive = true },
        });
    }

    /// <summary>
    /// Stops at the first row whose condition isn't met: with rows 1 and 3 met but not 2, row 1
    /// alone is reached.
    /// </summary>
    private static IEnumerable<Stage_Award> Reached(Player player) =>
        TableDataSystem.GetAllStage_Award().TakeWhile(row => Conditions.IsMet(player, (ConditionType)row.AwardType, row.GetCondition.count));

    private static ChapterAwardReceiveListNotify Describe(Player player) => new()
    {
        ChapterAwardReceive =
        {
            Reached(player).Select(row => new ChapterAwardReceive
            {
                ChapterAwardId = row.ID, Receive = player.State<StageGiftState>().Received.Contains(row.ID),
            }),
        },
    };
}
