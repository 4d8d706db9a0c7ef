namespace Zelk.Objects;

/// <summary>A set of root objects that is loaded and unloaded as one.</summary>
public sealed class Scene
{
    private static readonly List<Scene> Loaded = [];

    private readonly List<SceneObject> roots = [];

    public Scene(string name)
    {
        Name = name;
        Loaded.Add(this);
    }

    public string Name { get; }

    /// <summary>Holds what outlives every change of scene.</summary>
    public static Scene Persistent { get; private set; } = new("Persistent");

    /// <summary>Where new objects go.</summary>
    public static Scene Active { get; set; } = Persistent;

    public static IReadOnlyList<Scene> All => Loaded;

    public IReadOnlyList<SceneObject> Roots => roots;

    public static Scene? Find(string name) => Loaded.Find(scene => scene.Name == name);

    /// <summary>Destroys all objects of the scene and forgets it; what was moved elsewhere stays.</summary>
    public void Unload()
    {
        if (this == Persistent) throw new InvalidOperationException("The persistent scene stays.");
        for (var i = roots.Count - 1; i >= 0; i--)
            if (i < roots.Count)
                roots[i].Destroy();
        Loaded.Remove(this);
        if (Active == this) Active = Loaded[^1];
    }

    /// <summary>Makes an object a root of this scene, and active when its own switch is on.</summary>
    public void Adopt(SceneObject root)
    {
        if (root.Parent != null) throw new InvalidOperationException($"\"{root.Name}\" is no root.");
        root.Scene?.Release(root);
        root.Scene = this;
        roots.Add(root);
        root.Refresh();
    }

    internal void Release(SceneObject root) => roots.Remove(root);

    /// <summary>Destroys everything, for tests and for a restart within the process.</summary>
    internal static void Clear()
    {
        foreach (var scene in Loaded.ToArray())
            foreach (var root in scene.roots.ToArray())
                root.Destroy();
        Loaded.Clear();
        Persistent = new Scene("Persistent");
        Active = new Scene("Empty");
    }
}
