/*
 * Counts watched videos for each day of a week and pays for them in three ways: at set counts
 * within a day, once for a day that reaches the highest count, and through numbered boxes. The
 * progress lives in two messages kept in the player's state, which Prepare fills and the other
 * methods change in place and push. Both kinds of video reward go through a Try method that checks
 * and marks in one step, whether the player asks for them or EndDay collects what was left. EndDay
 * has to run before Prepare or BeginDay moves CurrentDayNum on.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Unlocking;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Shops;

/// <summary>What videos bring besides their own reward: diamonds after each of the first, boxes for several a day and for every full day.</summary>
internal sealed class VideoRewards : Feature
{
    private const int DaysOfWeek = 7;

    public override void Prepare(Player player)
    {
        var week = player.State<DailyMovieWeekNotify>();
        // Starting behind the days already there makes this repeatable: an empty list gets days 1
        // to 7, a full one nothing. Count and TakeOfDay rely on finding today in it.
        for (var day = week.DailyMovieProto.Count + 1; day <= DaysOfWeek; day++)
            week.DailyMovieProto.Add(new DailyMovieProtocol { DayNum = day });
        week.CurrentDayNum = GameClock.DayOfWeek(player.Clock.Today);
        var boxes = player.State<AdvBoxNotify>().AdvBox;
        if (boxes.Count == 0) boxes.Add(new AdvBoxProtocol { BoxType = AdvBoxType.AdvBoxFreeGem });
    }

    /// <summary>
    /// Returns the rewards that were earned but not taken, and marks them as taken. While the
    /// module is closed nothing is collected.
    /// </summary>
    public override IReadOnlyCollection<Goods> EndDay(Player player, bool isWeekOver)
    {
        if (!Modules.IsOpen(player, ModuleName.WeekMovie))
            return [];
        var week = player.State<DailyMovieWeekNotify>();
        var left = new List<Goods>();
        foreach (var day in week.DailyMovieProto)
        {
            // CurrentDayNum still names the day that is ending. Counts that weren't reached or
            // were already taken are refused by TryTake, so just the rest is added.
            if (day.DayNum == week.CurrentDayNum)
                foreach (var videos in Counts)
                    if (TryTake(day, videos, out var reward) == ErrorCode.NoError)
                        left.AddRange(reward);
            // The reward for a full day can be taken until the week ends, so it is collected for
            // all days then and not before.
            if (isWeekOver && TryTakeOfWeek(day, out var rewardOfWeek) == ErrorCode.NoError)
                left.AddRange(rewardOfWeek);
        }
        return left;
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        var week = player.State<DailyMovieWeekNotify>();
        // Fresh entries drop the watch counts and the marks of taken rewards together. Index 0
        // becomes day 1, which keeps the numbers that Day looks for.
        if (isNewWeek)
            for (var i = 0; i < week.DailyMovieProto.Count; i++)
                week.DailyMovieProto[i] = new DailyMovieProtocol { DayNum = i + 1 };
        week.CurrentDayNum = GameClock.DayOfWeek(player.Clock.Today);
        foreach (var box in player.State<AdvBoxNotify>().AdvBox)
            box.Progress = 0;
        player.Push(week);
        player.Push(player.State<AdvBoxNotify>());
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<DailyMovieWeekNotify>(), player.State<AdvBoxNotify>()];

    /// <summary>Counts a video, also one that a month card spared the player.</summary>
    [Answers(GameProtocolNumber.CmdRecordWatchVideoReq)]
    public static Answer Count(Player player, RecordWatchVideoReq request)
    {
        var today = Day(player, player.State<DailyMovieWeekNotify>().CurrentDayNum)!;
        today.WatchCount++;
        player.Push(new UpdateDailyMovieNotify { DailyMovieProto = today });
        player.Report(ConditionType.WatchVideos1002);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdAdvBoxReceiveReq, ModuleName.DailyMovie)]
    public static Answer TakeBox(Player player, AdvBoxReceiveReq request)
    {
        if (TableDataSystem.GetSingleAdvBoxTableData(request.AdvBoxId) is not { } row)
            return ErrorCode.NoConfig;
        // Boxes of a type are taken in order: at progress 2 only the row with Num 3 is accepted.
        // BeginDay sets progress to 0, so the order starts again at 1.
        if (player.State<AdvBoxNotify>().AdvBox.FirstOrDefault(box => (int)box.BoxType == row.Type) is not { } box || row.Num != box.Progress + 1)
            return ErrorCode.CannotReceiveAward;
        box.Progress++;
        player.Push(new AdvBoxUpdateNotify { AdvBox = box });
        player.GainAndShow(Goods.Of(row.Award));
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdReceiveDailyMovieReq, ModuleName.WeekMovie)]
    public static Answer TakeOfDay(Player player, ReceiveDailyMovieReq request)
    {
        var today = Day(player, player.State<DailyMovieWeekNotify>().CurrentDayNum)!;
        var refusal = TryTake(today, request.ReceiveId, out var reward);
        return Give(player, today, refusal, reward);
    }

    [Answers(GameProtocolNumber.CmdReceiveWeekMovieReq, ModuleName.WeekMovie)]
    public static Answer TakeOfWeek(Player player, ReceiveWeekMovieReq request)
    {
        // The day comes from the request and may be an earlier one of this week, so unlike today
        // it can be missing.
        if (Day(player, request.ReceiveDayNum) is not { } day)
            return ErrorCode.CannotReceiveAward;
        var refusal = TryTakeOfWeek(day, out var reward);
        return Give(player, day, refusal, reward);
    }

    private static int[] Counts => TableDataSystem.GetConstantRow(Constant.VideosOfRewards)?.IntArray ?? [];

    private static DailyMovieProtocol? Day(Player player, int number) =>
        player.State<DailyMovieWeekNotify>().DailyMovieProto.FirstOrDefault(day => day.DayNum == number);

    /// <summary>
    /// Marks the reward as taken when it succeeds, so the caller must hand it out. The reward is
    /// filled in even on a refusal; only the returned code tells whether it is due.
    /// </summary>
    private static ErrorCode TryTake(DailyMovieProtocol day, int videos, out Goods[] reward)
    {
        // The place in Counts is also the place in the reward table: with counts 2, 4 and 6, four
        // videos lead to the second entry. An unknown count gives -1, which finds no reward and is
        // refused below.
        var place = Array.IndexOf(Counts, videos);
        reward = RewardOf(Constant.DailyVideoRewards, place);
        if (place < 0 || day.WatchCount < videos)
            return ErrorCode.CannotReceiveAward;
        if (day.DailyReceive.Contains(videos))
            return ErrorCode.HadReceiveAward;
        day.DailyReceive.Add(videos);
        return ErrorCode.NoError;
    }

    private static ErrorCode TryTakeOfWeek(DailyMovieProtocol day, out Goods[] reward)
    {
        reward = RewardOf(Constant.WeeklyVideoRewards, day.DayNum - 1);
        // The last count is what makes a day full, so Counts must be in rising order. Without any
        // counts nothing can be taken.
        if (Counts is not [.., var full] || day.WatchCount < full)
            return ErrorCode.CannotReceiveAward;
        if (day.HasReceive)
            return ErrorCode.HadReceiveAward;
        day.HasReceive = true;
        return ErrorCode.NoError;
    }

    private static Goods[] RewardOf(Constant rewards, int place) => Goods.Of(TableDataSystem.GetConstantRow(rewards)?.IDCount2DimArray?.ElementAtOrDefault(place) ?? []);

    private static Answer Give(Player player, DailyMovieProtocol day, ErrorCode refusal, Goods[] reward)
    {
        if (refusal != ErrorCode.NoError)
            return refusal;
        player.Push(new UpdateDailyMovieNotify { DailyMovieProto = day });
        player.GainAndShow(reward);
        return ErrorCode.NoError;
    }
}
