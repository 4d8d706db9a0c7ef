using Zelk.Assets;
using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Templates;

/// <summary>Loads scenes from their templates: the children of the template's root become the scene's roots.</summary>
public static class Scenes
{
    private static readonly List<(string Name, TaskCompletionSource Done)> Waiting = [];
    private static string? next;

    static Scenes() => Statics.Register(typeof(Scenes), () =>
    {
        next = null;
        Waiting.Clear();
    });

    /// <summary>Returns at once. At the end of the frame all scenes make way for the new one; what was made persistent stays.</summary>
    public static void Load(string name) => next = name;

    /// <summary>Adds a scene at the end of the frame. The task ends when all its objects have woken.</summary>
    public static Task LoadAdditive(string name)
    {
        var done = new TaskCompletionSource();
        Waiting.Add((name, done));
        return done.Task;
    }

    public static void Unload(string name) => Scene.Find(name)?.Unload();

    internal static void Change()
    {
        if (next is { } name)
        {
            next = null;
            var old = Scene.All.Where(scene => scene != Scene.Persistent).ToArray();
            Scene.Active = new Scene(name);
            foreach (var scene in old)
                scene.Unload();
            Fill(Scene.Active);
        }
        if (Waiting.Count == 0) return;
        var waiting = Waiting.ToArray();
        Waiting.Clear();
        foreach (var (added, done) in waiting)
        {
            Fill(new Scene(added));
            done.SetResult();
        }
    }

    private static void Fill(Scene scene)
    {
        if (AssetLookup.Get<SceneObject>(scene.Name) is not { } template)
        {
            EngineLog.Error($"There is no scene \"{scene.Name}\"");
            return;
        }
        // Copied as one, so that roots may refer to each other.
        var copy = Cloning.CloneInert(template).Transform;
        while (copy.ChildCount > 0)
        {
            var root = copy.Children[0];
            root.Detach();
            scene.Adopt(root.SceneObject);
        }
    }
}
