/*
 * Runs one calendar at a time, where each login report signs the next day and opens its gift. A
 * day can also have an extra gift, claimed on its own. AwardSignNotify holds the calendar, the
 * number of signed days and the ids of what was claimed; Find uses it to decide whether a day is
 * open. Once a calendar is full, the next login mails what was left unclaimed and starts the
 * following one.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Mail;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Welfare;

/// <summary>A calendar with a gift for each day that the player comes by. When it is full, the next one begins.</summary>
internal sealed class SignIn : Feature
{
    public override void Prepare(Player player)
    {
        var state = player.State<AwardSignNotify>();
        // 0 means that no calendar was chosen yet; it stays so while the table is empty.
        if (state.GroupId == 0)
            state.GroupId = Calendars.FirstOrDefault();
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<AwardSignNotify>()];

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        if (type != ConditionType.LoginGame1001)
            return;
        var state = player.State<AwardSignNotify>();
        // Tested before the day is added, so the last gift can be claimed until the next login. In
        // a calendar of 7 days the seventh login signs day 7, and the eighth signs day 1 of the
        // next calendar.
        if (state.SignDay >= DaysOf(state.GroupId).Count)
        {
            // Has to come before the reset below, as LeftIn finds the gifts by the old calendar
            // and its claimed ids.
            MailFeature.SendLeftovers(player, MailFeature.AfterCalendar, LeftIn(state));
            // Of calendars 1, 2 and 3, the one after 2 is 3 and the one after 3 is 1 again. A
            // calendar that has left the table is followed by the first.
            var next = Calendars.SkipWhile(group => group != state.GroupId).Skip(1).Concat(Calendars).FirstOrDefault();
            (state.GroupId, state.SignDay) = (next, 0);
            state.ReceiveId.Clear();
            state.ReceiveExtraIdList.Clear();
        }
        // Counts logins, not dates, so a missed day delays the calendar but skips no gift. It
        // relies on one report a day.
        state.SignDay++;
        player.Push(state);
    }

    [Answers(GameProtocolNumber.CmdSignReceiveRewardReq, ModuleName.DailySign)]
    public static Answer Claim(Player player, SignReceiveRewardReq request)
    {
        var state = player.State<AwardSignNotify>();
        if (Find(state, request.AwardSignId, out var refusal) is not { } row)
            return refusal;
        if (state.ReceiveId.Contains(row.ID))
            return ErrorCode.SignRepeat;
        // Claims are kept by row id, which is what LeftIn later checks to leave claimed gifts out
        // of the mail.
        state.ReceiveId.Add(row.ID);
        player.Push(state);
        // Lets tasks that ask for claimed calendar gifts make progress.
        player.Report(ConditionType.SignAwardReceiveCount1064);
        player.GainAndShow(row.ItemID);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdSignReceiveExtraRewardReq, ModuleName.DailySign)]
    public static Answer ClaimExtra(Player player, SignReceiveExtraRewardReq request)
    {
        var state = player.State<AwardSignNotify>();
        if (Find(state, request.Id, out var refusal) is not { } row)
            return refusal;
        // An id of 0 stands for a day without an extra gift.
        if (row.ExtraItemIDs is not { id: > 0 } extra)
            return ErrorCode.SignNoExtraAward;
        if (state.ReceiveExtraIdList.Contains(row.ID))
            return ErrorCode.HadReceiveAward;
        state.ReceiveExtraIdList.Add(row.ID);
        player.Push(state);
        player.GainAndShow(extra);
        return ErrorCode.NoError;
    }

    private static IEnumerable<Goods> LeftIn(AwardSignNotify state)
    {
        // Doesn't look at SignDay: it is called only when the calendar is full, and by then every
        // day was signed.
        foreach (var row in DaysOf(state.GroupId))
        {
            if (!state.ReceiveId.Contains(row.ID))
                yield return row.ItemID;
            if (row.ExtraItemIDs is { id: > 0 } extra && !state.ReceiveExtraIdList.Contains(row.ID))
                yield return extra;
        }
    }

    /// <summary>
    /// In the order of the table, which is also the order in which players go through them.
    /// </summary>
    private static IEnumerable<int> Calendars => TableDataSystem.GetAllAward_Sign().Select(static row => row.Type).Distinct();

    /// <summary>
    /// The place in this list is the day: the first row is day 1, whatever its id.
    /// </summary>
    private static List<Award_Sign> DaysOf(int calendar) => [.. TableDataSystem.GetAllAward_Sign().Where(row => row.Type == calendar)];

    /// <returns>A day that was signed.</returns>
    private static Award_Sign? Find(AwardSignNotify state, int id, out ErrorCode refusal)
    {
        var days = DaysOf(state.GroupId);
        var place = days.FindIndex(row => row.ID == id);
        refusal = place < 0 ? ErrorCode.NoConfig : ErrorCode.SignDayNotArrive;
        // Places count from 0 and SignDay from 1, so with 3 signed days places 0 to 2 are open.
        // The refusal is set even when a row is found and means something only with null.
        return place >= 0 && place < state.SignDay ? days[place] : null;
    }
}
