using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The order of tasks in a list: what can be claimed, what is under way, what was claimed; the furthest first.</summary>
internal static class TaskOrder
{
    public static List<T> Sort<T>(IEnumerable<T> tasks, Func<T, ReceiveAwardStatus> status, Func<T, int> progress, Func<T, int> id) =>
        [.. tasks.OrderBy(task => status(task) switch { ReceiveAwardStatus.CanReceive => 0, ReceiveAwardStatus.Received => 2, _ => 1 })
            .ThenByDescending(progress).ThenBy(id)];
}
