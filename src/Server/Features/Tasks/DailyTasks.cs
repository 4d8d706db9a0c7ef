/*
 * Keeps one list of tasks per player and day, and turns finished ones into goods or into points
 * that count for the day and the week at once. Hear moves progress and SetStatus marks a task as
 * ready; a claim or the end of the day then passes it to Take, which alone adds points and calls
 * Offer to list the rewards they reach. Everything lives in the player's TaskListNotify, which is
 * also the message that the client gets. At a change of day EndDay has to run before BeginDay,
 * since BeginDay clears what EndDay still hands out.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Unlocking;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Tasks;

/// <summary>The tasks of a day. Their points bring rewards of the day and of the week.</summary>
internal sealed class DailyTasks : Feature
{
    /// <summary>
    /// The row type of a reward for the day's points; Offer puts a row of another type on the
    /// week's list.
    /// </summary>
    private const int OfDay = 1;
    /// <summary>
    /// The status of a claimed reward for points. Tasks have ReceiveAwardStatus instead.
    /// </summary>
    private const int Taken = 1;

    public override void Prepare(Player player)
    {
        // Adds only rows that the list lacks, so tasks under way keep their progress and new rows
        // of the table join them. After BeginDay has cleared the list, this fills it from scratch.
        var tasks = player.State<TaskListNotify>().Task;
        foreach (var row in TableDataSystem.GetAllDaliyTaskTableData())
            if (tasks.All(task => task.Id != row.ID))
                tasks.Add(Begin(player, row));
        // Lists rewards that the present points already reach, for instance after the table gained
        // a row.
        Offer(player);
    }

    public override IReadOnlyCollection<Goods> EndDay(Player player, bool isWeekOver)
    {
        // While the tasks are closed to the player nothing is handed out, just as the claims need
        // the same module.
        if (!Modules.IsOpen(player, ModuleName.Task))
            return [];
        var state = player.State<TaskListNotify>();
        var left = new List<Goods>();
        // Tasks come first because Take may add points, and these may put more rewards on the
        // lists that the next loop reads. With 80 points and an unclaimed task worth 20, the
        // reward at 100 appears only here.
        foreach (var task in state.Task)
            if (task.Status == ReceiveAwardStatus.CanReceive && Row(task.Id) is { } row)
                left.Add(Take(player, task, row));
        // Only now all that their points bring is listed.
        foreach (var reward in isWeekOver ? state.DayActives.Concat(state.WeekActives) : state.DayActives)
            if (reward.Status != Taken)
                left.AddRange(Take(reward));
        return left;
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        // The day's points must be zero before Prepare runs. With the old points Offer would list
        // the day's rewards again at once, ready to claim. Within a week the week's list stays,
        // and with it the record of which rewards are taken.
        var state = player.State<TaskListNotify>();
        state.Task.Clear();
        state.DayActives.Clear();
        state.DayActive = 0;
        if (isNewWeek)
        {
            state.WeekActives.Clear();
            state.WeekActive = 0;
        }
        Prepare(player);
        player.Push(state);
    }

    public override IEnumerable<IMessage> Greet(Player player) => [player.State<TaskListNotify>()];

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        // Only tasks still in Init move, so a finished or claimed one keeps its progress whatever
        // happens later.
        foreach (var task in player.State<TaskListNotify>().Task)
        {
            if (task.Status != ReceiveAwardStatus.Init || Row(task.Id) is not { } row || !Goals.Counts(row.Condition, row.Num.id, type, parameter))
                continue;
            // From 3 with an amount of 5, a task that counts events goes to 8, while one that asks
            // for a height goes to 5, the larger of the two.
            task.Progress = Goals.Add(task.Progress, type, amount);
            SetStatus(task, row);
            player.Push(new TaskUpdateNotify { Task = task });
        }
    }

    [Answers(GameProtocolNumber.CmdTaskReceiveAwardReq, ModuleName.Task)]
    public static Answer Claim(Player player, TaskReceiveAwardReq request)
    {
        var state = player.State<TaskListNotify>();
        if (state.Task.FirstOrDefault(task => task.Id == request.Id) is not { } task || Row(task.Id) is not { } row)
            return ErrorCode.TaskDataError;
        if (task.Status == ReceiveAwardStatus.Received)
            return ErrorCode.TaskAwardHadReceive;
        if (task.Status != ReceiveAwardStatus.CanReceive)
            return ErrorCode.TaskCannotAward;
        // Take returns default for a task that brings points, so there are no goods to show; the
        // answer below carries the new points instead.
        if (Take(player, task, row) is { Count: > 0 } gained)
            player.GainAndShow(gained);
        return Answer.With(new TaskReceiveAwardResp { Task = task, DayActiveProgress = state.DayActive, WeekActiveProgress = state.WeekActive });
    }

    [Answers(GameProtocolNumber.CmdTaskActiveReceiveAwardReq, ModuleName.Task)]
    public static Answer ClaimForPoints(Player player, TaskActiveReceiveAwardReq request)
    {
        var state = player.State<TaskListNotify>();
        var gained = new List<Goods>();
        foreach (var id in request.Ids)
        {
            // The lists hold only rewards whose points were reached, so one that is still out of
            // reach is refused like an unknown id.
            if (state.DayActives.Concat(state.WeekActives).FirstOrDefault(reward => reward.Id == id) is not { } reward)
                return ErrorCode.TaskCannotAward;
            if (reward.Status == Taken)
                return ErrorCode.TaskRewardReceived;
            gained.AddRange(Take(reward));
        }
        // Nothing gained, as with a request that names no ids, counts as a bad request.
        if (gained.Count == 0)
            return ErrorCode.RequestParamError;
        player.GainAndShow([.. gained]);
        return Answer.With(new TaskActiveReceiveAwardResp
        {
            Ids = { request.Ids },
            Items = { gained.Select(static goods => goods.ToItem()) },
        });
    }

    /// <returns>What the player gets for it; nothing where it brings points.</returns>
    private static Goods Take(Player player, Com.Zelk.Protocol.Task task, DaliyTaskTableData row)
    {
        // The new status keeps the task from being taken again, by a claim or by EndDay.
        task.Status = ReceiveAwardStatus.Received;
        if (row.Reward.id != (int)Currency.ActiveScore)
            return row.Reward;
        // The same points count twice: a task worth 20 takes the day from 80 to 100 and the week
        // from 300 to 320. Offer must follow both sums, as it compares them with the rows.
        var state = player.State<TaskListNotify>();
        state.DayActive += row.Reward.count;
        state.WeekActive += row.Reward.count;
        Offer(player);
        return default;
    }

    private static Goods[] Take(TaskActive reward)
    {
        reward.Status = Taken;
        // A reward whose row has left the table is still marked as taken, but brings nothing.
        return Goods.Of(TableDataSystem.GetSingleDaliyTaskActiveTableData(reward.Id)?.Reward ?? []);
    }

    private static DaliyTaskTableData? Row(int id) => TableDataSystem.GetSingleDaliyTaskTableData(id);

    private static Com.Zelk.Protocol.Task Begin(Player player, DaliyTaskTableData row)
    {
        // A height that the player has reached before counts from the start, so a new task may be
        // ready to claim at once.
        var task = new Com.Zelk.Protocol.Task { Id = row.ID, Progress = Goals.Begin(player, row.Condition, row.Num.id) };
        SetStatus(task, row);
        return task;
    }

    private static void SetStatus(Com.Zelk.Protocol.Task task, DaliyTaskTableData row)
    {
        // Only ever raises the status to CanReceive. Call it for new tasks or those in Init: a
        // received task would become claimable again.
        if (task.Progress >= row.Num.value)
            task.Status = ReceiveAwardStatus.CanReceive;
    }

    // Only rewards whose points are there are listed: the client takes any weekly one on the list for reached.
    private static void Offer(Player player)
    {
        var state = player.State<TaskListNotify>();
        foreach (var row in TableDataSystem.GetAllDaliyTaskActiveTableData())
        {
            // The list in the pair is the one in the player's state, so adding to it changes the
            // state. With 60 points, rows that ask for 20, 40 and 60 are listed and one for 80 is
            // not; those listed before are left alone, with their status.
            var (rewards, points) = row.Type == OfDay ? (state.DayActives, state.DayActive) : (state.WeekActives, state.WeekActive);
            if (points >= row.Active && rewards.All(reward => reward.Id != row.ID))
                rewards.Add(new TaskActive { Id = row.ID });
        }
    }
}
