/*
 * Tracks each group of achievements by a single number, the ID of the last step taken, and derives
 * everything else from it. CurrentOf finds the step that comes next, Describe works out its
 * progress and status, and Take moves the number on. Players are shown the current step of a group
 * when they are greeted and whenever something that counts for it happens. This needs the IDs
 * within a group to rise in the order of the steps.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Tasks;

/// <summary>Achievements come in groups of steps, taken one after another, for all that was ever done.</summary>
internal sealed class Achievements : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) =>
        [new AchievementListNotify { Achievement = { Groups.Select(group => Describe(player, CurrentOf(player, group))) } }];

    public override void Hear(Player player, ConditionType type, int parameter, long amount)
    {
        // The first step speaks for its group, so all steps of a group must share the condition
        // and its parameter and differ only in the amount.
        foreach (var group in Groups)
            if (Goals.Counts(group[0].Condition, group[0].Num.id, type, parameter))
                player.Push(new AchievementUpdateNotify { Achievement = Describe(player, CurrentOf(player, group)) });
    }

    [Answers(GameProtocolNumber.CmdAchievementReceiveAwardReq, ModuleName.Task)]
    public static Answer Claim(Player player, AchievementReceiveAwardReq request)
    {
        if (TableDataSystem.GetSingleAchievementTableData(request.Id) is not { } row)
            return ErrorCode.TaskDataError;
        var group = Groups.First(group => group[0].Group == row.Group);
        // Steps at or below the stored ID are taken. This is asked first so that they get their
        // own answer rather than the general refusal below.
        if (player.State<AchievementState>().Claimed.GetValueOrDefault(row.Group) >= row.ID)
            return ErrorCode.TaskAwardHadReceive;
        // Even a step whose goal is reached must wait until those before it were taken.
        if (CurrentOf(player, group) != row || Describe(player, row).Status != ReceiveAwardStatus.CanReceive)
            return ErrorCode.TaskCannotAward;
        player.GainAndShow(Take(player, row));
        // After the last step CurrentOf returns that same row, and there is nothing further to
        // announce.
        if (CurrentOf(player, group) is var next && next != row)
            player.Push(new AchievementUpdateNotify { Achievement = Describe(player, next) });
        return Answer.With(new AchievementReceiveAwardResp { Achievement = Describe(player, row) });
    }

    [Answers(GameProtocolNumber.CmdAchievementReceiveAllReq, ModuleName.Task)]
    public static Answer ClaimAll(Player player)
    {
        var (changed, gained) = (new List<Achievement>(), new List<Goods>());
        foreach (var group in Groups)
        {
            var row = CurrentOf(player, group);
            if (Describe(player, row).Status != ReceiveAwardStatus.CanReceive)
                continue;
            // Take raises the stored ID, so each round sees the following step. The loop ends at a
            // step not yet reached, or at the last one, which is then marked as received.
            while (Describe(player, row).Status == ReceiveAwardStatus.CanReceive)
            {
                gained.Add(Take(player, row));
                changed.Add(Describe(player, row));
                row = CurrentOf(player, group);
            }
            // The step now current is added unless it was the last one taken: with steps 11, 12
            // and 13 reached up to 12, the list holds 11 and 12 as received and 13 with its
            // progress.
            if (changed[^1].Id != row.ID)
                changed.Add(Describe(player, row));
        }
        if (gained.Count == 0)
            return ErrorCode.TaskCannotAward;
        player.GainAndShow(Goods.Together(gained));
        return Answer.With(new AchievementReceiveAllResp { Achievement = { changed } });
    }

    private static IEnumerable<AchievementTableData[]> Groups =>
        TableDataSystem.GetAllAchievementTableData().GroupBy(static row => row.Group, static (_, rows) => rows.ToArray());

    private static Goods Take(Player player, AchievementTableData row)
    {
        player.State<AchievementState>().Claimed[row.Group] = row.ID;
        return row.Reward;
    }

    /// <returns>The first step that was not taken; the last one when all were.</returns>
    private static AchievementTableData CurrentOf(Player player, AchievementTableData[] group)
    {
        var claimed = player.State<AchievementState>().Claimed.GetValueOrDefault(group[0].Group);
        // With steps 11, 12 and 13 and 12 taken, this gives 13. A group without an entry counts as
        // 0 and starts at its first step.
        return Array.Find(group, row => row.ID > claimed) ?? group[^1];
    }

    private static Achievement Describe(Player player, AchievementTableData row)
    {
        var isStage = row.Condition == (int)ConditionType.PassNormalChapter1021;
        // Stage steps name a room in Num.value, so their progress is a room reached, not a total
        // of what was done.
        var progress = isStage ? Goals.RoomReached(player, row.Num.value) : Goals.Total(player, row.Condition, row.Num.id);
        return new Achievement
        {
            Id = row.ID,
            Progress = progress,
            Status = player.State<AchievementState>().Claimed.GetValueOrDefault(row.Group) >= row.ID ? ReceiveAwardStatus.Received
                : progress >= row.Num.value ? ReceiveAwardStatus.CanReceive : ReceiveAwardStatus.Init,
        };
    }
}
