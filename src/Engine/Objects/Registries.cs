namespace Zelk.Objects;

/// <summary>All running components of a type or interface, in the order they woke, kept up to date without walking a scene.</summary>
/// <remarks>Components may wake and sleep while you walk: walk from the end, or copy the list first.</remarks>
public static class All<T> where T : class
{
    private static readonly List<T> List = Registries.Open<T>();

    public static IReadOnlyList<T> Running => List;

    public static T? First => List.Count > 0 ? List[0] : null;
}

/// <summary>Feeds <see cref="All{T}"/>: only types somebody asked for are listed.</summary>
internal static class Registries
{
    private static readonly List<(Type Type, System.Collections.IList List)> Asked = [];
    private static readonly Dictionary<Type, System.Collections.IList[]> ByComponent = [];

    public static List<T> Open<T>() where T : class
    {
        var list = new List<T>();
        Asked.Add((typeof(T), list));
        ByComponent.Clear();
        foreach (var scene in Scene.All)
            foreach (var root in scene.Roots)
                Collect(root, list);
        return list;
    }

    public static void Add(Component component)
    {
        foreach (var list in ListsOf(component.GetType()))
            list.Add(component);
    }

    public static void Remove(Component component)
    {
        foreach (var list in ListsOf(component.GetType()))
            list.Remove(component);
    }

    private static void Collect<T>(SceneObject from, List<T> into) where T : class
    {
        foreach (var component in from.Components)
            if (component.IsRunning && component is T found)
                into.Add(found);
        foreach (var child in from.Transform.Children)
            Collect(child.SceneObject, into);
    }

    private static System.Collections.IList[] ListsOf(Type type) => ByComponent.TryGetValue(type, out var lists) ? lists : Remember(type);

    // By itself: what a closure holds is made at each call, needed or not.
    private static System.Collections.IList[] Remember(Type type) =>
        ByComponent[type] = [.. Asked.Where(asked => asked.Type.IsAssignableFrom(type)).Select(asked => asked.List)];
}
