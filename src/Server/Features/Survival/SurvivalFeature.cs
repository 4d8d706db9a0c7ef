/*
 * Runs the survival mode from a paid start through revivals to a reported end. Begin stores a run
 * with its chapter and start time, Revive and End work only while one exists, and End removes it.
 * What the client reports at the end is cut down by SurvivalBounds, using the time since the
 * start, before it becomes points or progress. Winning the highest open chapter opens the next
 * one, and Prepare opens the first for a player who has none.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Survival;

/// <summary>The chapters of the survival mode, and the runs in them.</summary>
internal sealed class SurvivalFeature : Feature
{
    private const int CupsOfVictory = 10;

    public override void Prepare(Player player)
    {
        if (player.State<SurvivalState>().Chapters.Count == 0) OpenNext(player);
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        // Only the day's counts start over. A run that is under way keeps its own number of
        // revivals.
        var state = player.State<SurvivalState>();
        (state.DiamondRevives, state.FreeRevives) = (0, 0);
    }

    // The client goes on in the last one.
    [Answers(GameProtocolNumber.CmdMowChapterReq)]
    public static Answer ShowChapters(Player player)
    {
        var state = player.State<SurvivalState>();
        // False sorts before true, so the chosen chapter goes to the end: of 1, 2 and 3 with 2
        // chosen, the order is 1, 3, 2. If none matches, the highest ID is last.
        var chapters = state.Chapters.OrderBy(chapter => chapter.ChapterId == state.Chosen).ThenBy(static chapter => chapter.ChapterId);
        return Answer.With(new MowChapterResp { PassChapterList = { chapters } });
    }

    [Answers(GameProtocolNumber.CmdMowBattleBeginReq)]
    public static Answer Begin(Player player, MowBattleBeginReq request)
    {
        var state = player.State<SurvivalState>();
        if (TableDataSystem.GetSingleMowChapterTableData(request.ChapterId) == null)
            return ErrorCode.MowChapterNotExists;
        if (state.Chapters.All(chapter => chapter.ChapterId != request.ChapterId))
            return ErrorCode.MowChapterNotOpen;
        // The entry is paid here and not at the end, so a lost or abandoned run costs the same.
        if (!player.TryPay(out _, ((int)Currency.ActionPoint, GameConfig.GetEnterStageActionPointCost())))
            return ErrorCode.MowChapterEnergyNotEnough;
        state.Chosen = request.ChapterId;
        // Replaces a run that was never ended. The start time is the server's, and End measures
        // the run by it.
        state.Run = new SurvivalRun { Chapter = request.ChapterId, Begun = player.Clock.Now };
        return Answer.With(new MowBattleBeginResp { TodayReliveCount = state.DiamondRevives, TodayFreeLeftReliveCount = FreeLeft(state) });
    }

    [Answers(GameProtocolNumber.CmdMowBattleReliveReq)]
    public static Answer Revive(Player player, MowBattleReliveReq request)
    {
        var state = player.State<SurvivalState>();
        if (state.Run is not { } run)
            return ErrorCode.MowChapterBattleNotBegin;
        // This limit is for the single run; the free revivals and the diamond prices below go by
        // the day's counts, across runs.
        if (run.Revives >= TableDataSystem.GetConstant(Constant.NightRevivals))
            return ErrorCode.MowBattleReliveCountNotEnough;
        switch (request.Type)
        {
            case ReliveType.ReliveFree when FreeLeft(state) < 1:
                return ErrorCode.MowBattleFreeReliveCountNotEnough;
            case ReliveType.ReliveFree:
                state.FreeRevives++;
                break;
            case ReliveType.ReliveDiamond when TableDataSystem.GetConstantRow(Constant.NightRevivalPrices)?.IntArray is [.., var last] prices:
                // Each diamond revival of the day moves one price on, and the last price holds
                // from then on: with 10, 20 and 50, the fourth costs 50. A missing or empty price
                // list never gets here and ends in the default case.
                var price = state.DiamondRevives < prices.Length ? prices[state.DiamondRevives] : last;
                if (!player.TryPay(out _, ((int)Currency.Diamond, price)))
                    return ErrorCode.MowBattleDiamondReliveCostNotEnough;
                state.DiamondRevives++;
                break;
            default:
                return ErrorCode.RequestParamError;
        }
        run.Revives++;
        return Answer.With(new MowBattleReliveResp
        {
            ReliveCountInBattle = run.Revives, TodayReliveCount = state.DiamondRevives, TodayFreeLeftReliveCount = FreeLeft(state),
        });
    }

    [Answers(GameProtocolNumber.CmdMowBattleEndReq)]
    public static Answer End(Player player, MowBattleEndReq request)
    {
        var state = player.State<SurvivalState>();
        if (state.Run is not { } run || run.Chapter != request.ChapterId || TableDataSystem.GetSingleMowChapterTableData(run.Chapter) is not { } row)
            return ErrorCode.MowChapterBattleNotBegin;
        var bounds = new SurvivalBounds(row, (long)player.Clock.Since(run.Begun).TotalMilliseconds);
        // Both the reported time and the server's must reach the chapter's end, the latter with 3
        // seconds of tolerance: for 600 seconds, 597 must have passed. The run stays on a refusal,
        // so the end can be reported again.
        if (request.IsWin && !bounds.CanBeWon(request.GameTime))
            return ErrorCode.MowChapterTimeTooShort;

        // From here the run is settled, and a repeated request finds none and gains nothing.
        state.Run = null;
        var chapter = state.Chapters.First(chapter => chapter.ChapterId == run.Chapter);
        chapter.BestTime = Math.Max(chapter.BestTime, bounds.Time(request.GameTime));
        // The coins earned so far must be passed in before the new ones are added, since only the
        // rest of the chapter's limit can still be gained. A lost run brings points, too.
        var points = bounds.Points(request.TalentCoin, chapter.TalentCoin);
        chapter.TalentCoin += points;
        player.Gain(((int)Currency.MowTalentPoint, points));
        Report(player, request, bounds);
        var reply = new MowBattleEndResp();
        if (!request.IsWin)
            return Answer.With(reply);
        player.Gain(((int)Currency.Cup, CupsOfVictory));
        reply.ItemList.Add(new ItemProtocol { ItemId = (int)Currency.Cup, ItemCount = CupsOfVictory });
        // Winning an older chapter again opens nothing. When no chapter is left, both values
        // become 0.
        if (state.Chapters.All(open => open.ChapterId <= run.Chapter)) state.Chosen = reply.OpenNextChapterId = OpenNext(player);
        return Answer.With(reply);
    }

    /// <returns>The chapter, or 0 when all are open.</returns>
    public static int OpenNext(Player player)
    {
        var open = player.State<SurvivalState>().Chapters;
        // Takes the first row of the table that isn't open yet, so the table's order decides what
        // follows.
        var next = TableDataSystem.GetAllMowChapterTableData().FirstOrDefault(row => open.All(chapter => chapter.ChapterId != row.ID));
        if (next == null)
            return 0;
        open.Add(new MowChapterData { ChapterId = next.ID });
        return next.ID;
    }

    /// <summary>
    /// Kills, bosses and awakenings count for lost runs as well, each held between 0 and its bound.
    /// The chapter and the weapon count only for a victory.
    /// </summary>
    private static void Report(Player player, MowBattleEndReq request, SurvivalBounds bounds)
    {
        player.Report(ConditionType.MowKillNum1049, amount: bounds.Kills(request.KillMonster));
        player.Report(ConditionType.MobKillBoosNum1058, amount: bounds.Bosses(request.KillBossNum));
        player.Report(ConditionType.MowAwakenSkillNum1059, amount: SurvivalBounds.Awakenings(request.AwakenSkillNum));
        if (!request.IsWin) return;
        player.Report(ConditionType.MobChapter1023, request.ChapterId);
        player.Report(ConditionType.MowUseWeaponPassChapter1060, request.UseWeaponType);
    }

    /// <summary>
    /// Never below 0, even if the table's number falls under what was already used today.
    /// </summary>
    private static int FreeLeft(SurvivalState state) => Math.Max(0, TableDataSystem.GetConstant(Constant.NightRevivalsForVideo) - state.FreeRevives);
}
