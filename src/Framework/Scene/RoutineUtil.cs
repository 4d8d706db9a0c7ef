using System.Collections;

namespace GameFramework;

/// <summary>Runs routines for code that is no component; they outlive scenes.</summary>
public sealed class RoutineUtil : Component
{
    private static RoutineUtil? instance;
    private static readonly List<Routine> Running = [];

    public static void DoRoutine(IEnumerator routine, Action? callback = null)
    {
        if (!instance.IsAlive())
        {
            instance = All<RoutineUtil>.First ?? new SceneObject("RoutineTool").AddComponent<RoutineUtil>();
            instance.SceneObject.Persist();
        }
        Running.RemoveAll(static running => running.IsDone);
        Running.Add(instance.StartRoutine(Perform(routine, callback)));
    }

    public static void DoStopAllRoutine()
    {
        foreach (var routine in Running)
            routine.Stop();
        Running.Clear();
    }

    private static IEnumerator Perform(IEnumerator routine, Action? callback)
    {
        yield return routine;
        callback?.Invoke();
    }
}
