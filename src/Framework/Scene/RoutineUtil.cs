using System.Collections;

namespace GameFramework;

/// <summary>Runs routines for code that is no component; they outlive scenes.</summary>
public sealed class RoutineUtil : Component
{
    private static RoutineUtil? instance;
    private static readonly List<(IEnumerator Steps, Routine Routine)> Running = [];

    public static void DoRoutine(IEnumerator routine, Action? callback = null)
    {
        if (!instance.IsAlive())
        {
            instance = All<RoutineUtil>.First ?? new SceneObject("RoutineTool").AddComponent<RoutineUtil>();
            instance.SceneObject.Persist();
        }
        Running.RemoveAll(static running => running.Routine.IsDone);
        Running.Add((routine, instance.StartRoutine(Perform(routine, callback))));
    }

    public static void DoStopAllRoutine()
    {
        foreach (var (_, routine) in Running)
            routine.Stop();
        Running.Clear();
    }

    /// <summary>Ends a routine that was started here, without what should have followed it.</summary>
    /// <param name="routine">The one that was handed to <see cref="DoRoutine"/>.</param>
    /// <param name="callback">Called at once, if it was still running.</param>
    public static void DoStopRoutine(IEnumerator routine, Action? callback = null)
    {
        var place = Running.FindIndex(running => running.Steps == routine && !running.Routine.IsDone);
        if (place < 0) return;
        Running[place].Routine.Stop();
        Running.RemoveAt(place);
        callback?.Invoke();
    }

    private static IEnumerator Perform(IEnumerator routine, Action? callback)
    {
        yield return routine;
        callback?.Invoke();
    }
}
