using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Tasks;

/// <summary>Daily tasks, achievements and the main task. None is under way yet.</summary>
internal sealed class TaskFeature : Feature
{
    public override IEnumerable<IMessage> Greet(Player player) =>
    [
        new TaskListNotify(),
        new AchievementListNotify(),
        new MainTaskNotify { Taskid = TableDataSystem.GetAllMainTaskTableData().FirstOrDefault()?.ID ?? 0 },
    ];
}
