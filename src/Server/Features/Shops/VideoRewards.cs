using Com.Zelk.Protocol;
using Google.Protobuf;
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
        for (var day = week.DailyMovieProto.Count + 1; day <= DaysOfWeek; day++)
            week.DailyMovieProto.Add(new DailyMovieProtocol { DayNum = day });
        week.CurrentDayNum = GameClock.DayOfWeek(player.Clock.Today);
        var boxes = player.State<AdvBoxNotify>().AdvBox;
        if (boxes.Count == 0) boxes.Add(new AdvBoxProtocol { BoxType = AdvBoxType.AdvBoxFreeGem });
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        var week = player.State<DailyMovieWeekNotify>();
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
        var place = Array.IndexOf(Counts, request.ReceiveId);
        if (place < 0 || today.WatchCount < request.ReceiveId)
            return ErrorCode.CannotReceiveAward;
        if (today.DailyReceive.Contains(request.ReceiveId))
            return ErrorCode.HadReceiveAward;
        today.DailyReceive.Add(request.ReceiveId);
        Give(player, today, Constant.DailyVideoRewards, place);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdReceiveWeekMovieReq, ModuleName.WeekMovie)]
    public static Answer TakeOfWeek(Player player, ReceiveWeekMovieReq request)
    {
        if (Day(player, request.ReceiveDayNum) is not { } day || Counts is not [.., var full] || day.WatchCount < full)
            return ErrorCode.CannotReceiveAward;
        if (day.HasReceive)
            return ErrorCode.HadReceiveAward;
        day.HasReceive = true;
        Give(player, day, Constant.WeeklyVideoRewards, day.DayNum - 1);
        return ErrorCode.NoError;
    }

    private static int[] Counts => TableDataSystem.GetConstantRow(Constant.VideosOfRewards)?.IntArray ?? [];

    private static DailyMovieProtocol? Day(Player player, int number) =>
        player.State<DailyMovieWeekNotify>().DailyMovieProto.FirstOrDefault(day => day.DayNum == number);

    private static void Give(Player player, DailyMovieProtocol day, Constant rewardsOf, int place)
    {
        player.Push(new UpdateDailyMovieNotify { DailyMovieProto = day });
        if (TableDataSystem.GetConstantRow(rewardsOf)?.IDCount2DimArray is { } rewards && place < rewards.Length)
            player.GainAndShow(Goods.Of(rewards[place]));
    }
}
