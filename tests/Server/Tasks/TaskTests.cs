/*
 * Follows main tasks, daily tasks and achievements from progress to reward. Actions such as
 * levelling a hero move the progress, which the main and daily tests read from the newest push,
 * and claims are tried both before and after the goal is reached.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class TaskTests : ServerTest
{
    private const int Gold = 1;
    private const int Experience = 4;
    private const int RuneDust = 10;
    private const int Honeydrop = 12;

    [Fact]
    public async Task One_main_task_leads_to_the_next()
    {
        var player = await Player();
        Assert.Equal((1, 0), Current());
        Assert.Equal(ErrorCode.TaskCannotAward, await player.Code(new MainTaskGetRewardReq { Taskid = 1 }));
        // What was done before its turn counts.
        await player.Gain((Experience, 60), (Gold, 50), (Honeydrop, 3));
        await player.Ask<HeroLvUpResp>(new HeroLvUpReq { Id = 1006 });
        await player.Ask<GMCommandResp>(new GMCommandReq { Command = "chapter openNextChapter 1" });
        // Progress here is the id of the chapter passed, 101, and not a count of chapters.
        Assert.Equal((1, 101), Current());
        Assert.Equal(ErrorCode.NoError, await player.Code(new MainTaskGetRewardReq { Taskid = 1 }));
        // The claim brings up task 2 with its progress already at 1, so it can be claimed without
        // another action.
        Assert.Equal((2, 1), Current());
        // Task 1 is no longer the current one, so the error is about its id and not about the
        // reward.
        Assert.Equal(ErrorCode.MainTaskIdError, await player.Code(new MainTaskGetRewardReq { Taskid = 1 }));
        Assert.Equal(ErrorCode.NoError, await player.Code(new MainTaskGetRewardReq { Taskid = 2 }));
        // After the last task the server pushes zeros in place of a task.
        Assert.Equal((0, 0), Current());

        (int, int) Current() => (player.Pushed<MainTaskNotify>().Taskid, player.Pushed<MainTaskNotify>().Progress);
    }

    [Fact]
    public async Task Daily_tasks_count_what_they_ask_for()
    {
        var player = await Player();
        await player.Gain((Experience, 60), (Gold, 200), (Honeydrop, 9), (RuneDust, 3));
        await player.Ask<HeroLvUpResp>(new HeroLvUpReq { Id = 1006 });
        // Gold spent is what counts, not the 200 gained: the hero costs 50, which isn't enough
        // yet, and the talent's 80 makes 130.
        Assert.Equal((2, 50, ReceiveAwardStatus.Init), Last());
        await player.Ask(new BigTalentLvUpReq { BigTalentId = 20000 });
        Assert.Equal((2, 130, ReceiveAwardStatus.CanReceive), Last());
        var reply = await player.Ask<TaskReceiveAwardResp>(new TaskReceiveAwardReq { Id = 2 });
        Assert.Equal((30, 30), (reply.DayActiveProgress, reply.WeekActiveProgress));
        // One that isn't reached spoils the whole claim.
        Assert.Equal(ErrorCode.TaskCannotAward, await player.Code(new TaskActiveReceiveAwardReq { Ids = { 1, 2 } }));
        // Succeeds after the failed claim for 1 and 2, which shows that the failure didn't use up
        // reward 1.
        Assert.Equal(ErrorCode.NoError, await player.Code(new TaskActiveReceiveAwardReq { Ids = { 1 } }));

        (int, int, ReceiveAwardStatus) Last()
        {
            var task = player.Pushed<TaskUpdateNotify>().Task;
            return (task.Id, task.Progress, task.Status);
        }
    }

    [Fact]
    public async Task All_steps_of_an_achievement_that_were_reached_are_claimed_at_once()
    {
        var player = await Player();
        // With the entry in Player, these two make three days in the game. That reaches steps 1001
        // and 1002 but not 1003, which the reply still lists as Init.
        for (var day = 0; day < 2; day++)
        {
            clock.Pass(TimeSpan.FromDays(1));
            await player.EnterGame();
        }
        var reply = await player.Ask<AchievementReceiveAllResp>(GameProtocolNumber.CmdAchievementReceiveAllReq);
        Assert.Equal([(1001, ReceiveAwardStatus.Received), (1002, ReceiveAwardStatus.Received), (1003, ReceiveAwardStatus.Init)],
            reply.Achievement.Select(step => (step.Id, step.Status)));
        Assert.Equal(30, player.Amount(2));
        // This request has a number but no message, so Code can't send it and the response code is
        // cast here.
        Assert.Equal(ErrorCode.TaskCannotAward, (ErrorCode)(await player.Ask(GameProtocolNumber.CmdAchievementReceiveAllReq)).responseCode);
        // A single claim tells that the reward was taken, while the claim for all says that
        // nothing can be awarded.
        Assert.Equal(ErrorCode.TaskAwardHadReceive, await player.Code(new AchievementReceiveAwardReq { Id = 1002 }));
    }
}
