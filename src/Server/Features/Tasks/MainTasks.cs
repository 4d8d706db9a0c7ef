/*
 * Leads each player along a chain of tasks, one at a time, linked by the NextID of their rows.
 * MainTaskState holds the present task and the last one claimed. Progress is not added up from
 * events: Refresh works it out anew from the player's totals or cleared rooms, when the player is
 * greeted, when something of the right type happens and after a claim. Claim then compares that
 * stored progress with the target and moves on to the next row.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Tasks;

/// <summary>The task that leads the player on: one after another, for all that was ever done.</summary>
internal sealed class MainTasks : Feature
{
    public override void Prepare(Player player)
    {
        // A task id of 0 means that the chain had ended. LastDone then finds the way on: if task
        // 10 had no successor when it was claimed and its row now names 11, the player goes on
        // with 11.
        var state = player.State<MainTaskState>();
        if (state.Task is not { Taskid: > 0 })
            state.Task = new MainTaskNotify { Taskid = NextOf(state.LastDone) };
    }

    public override IEnumerable<IMessage> Greet(Player player)
    {
        Refresh(player);
        return [player.State<MainTaskState>().Task];
    }

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        // The type alone decides here. Parameter and amount can be ignored because Refresh reads
        // the whole total, narrowed to the row's own condition.
        if (Row(player) is not { } row || row.Type != (int)type)
            return;
        Refresh(player);
        player.Push(player.State<MainTaskState>().Task);
    }

    [Answers(GameProtocolNumber.CmdMainTaskGetRewardReq)]
    public static Answer Claim(Player player, MainTaskGetRewardReq request)
    {
        var state = player.State<MainTaskState>();
        // The request must name the present task. A claim sent twice fails the second time, as the
        // state has moved on by then.
        if (Row(player) is not { } row || row.ID != request.Taskid)
            return ErrorCode.MainTaskIdError;
        if (state.Task.Progress < TargetOf(row))
            return ErrorCode.TaskCannotAward;
        player.GainAndShow(row.Reward);
        state.LastDone = row.ID;
        // The new task starts without progress, and Refresh fills in what was done before it
        // began. It may therefore be ready to claim straight away.
        state.Task = new MainTaskNotify { Taskid = row.NextID };
        Refresh(player);
        player.Push(state.Task);
        return ErrorCode.NoError;
    }

    /// <summary>
    /// Null when the chain has ended or the table has no such row; callers then leave the task as
    /// it is or refuse the claim.
    /// </summary>
    private static MainTaskTableData? Row(Player player) =>
        player.State<MainTaskState>().Task is { Taskid: > 0 } task ? TableDataSystem.GetSingleMainTaskTableData(task.Taskid) : null;

    // Whoever did the last one goes on when an update brings more.
    private static int NextOf(int done) =>
        done == 0 ? TableDataSystem.GetAllMainTaskTableData().FirstOrDefault()?.ID ?? 0 : TableDataSystem.GetSingleMainTaskTableData(done)?.NextID ?? 0;

    /// <summary>
    /// For a stage, progress is 0 or the room's number, nothing between.
    /// </summary>
    private static void Refresh(Player player)
    {
        if (Row(player) is { } row)
            player.State<MainTaskState>().Task.Progress = IsStage(row)
                ? Goals.RoomReached(player, row.Condition.id)
                : Goals.Total(player, row.Type, row.Condition.id);
    }

    // The client knows how far a player came by the number of the room.
    private static int TargetOf(MainTaskTableData row) => IsStage(row) ? row.Condition.id : row.Condition.value;

    /// <summary>
    /// Refresh and TargetOf must agree on this. For room 105 the target is 105 and progress jumps
    /// from 0 to 105 once it is passed; for other types the target is the condition's value.
    /// </summary>
    private static bool IsStage(MainTaskTableData row) => row.Type == (int)ConditionType.PassNormalChapter1021;
}
