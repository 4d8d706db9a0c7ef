namespace GameFramework;

/// <summary>An object and all below it by their names in any letter case; where names repeat, the first depth first.</summary>
public sealed class SceneObjectHierachy
{
    private readonly Dictionary<string, Transform> children = new(StringComparer.OrdinalIgnoreCase);

    public SceneObjectHierachy(Transform parent, bool onlyActive)
    {
        if (onlyActive && !parent.SceneObject.IsActiveInTree) return;
        Add(parent, onlyActive);
    }

    public Transform? GetChild(string name) => children.GetValueOrDefault(name);

    private void Add(Transform place, bool onlyActive)
    {
        children.TryAdd(place.SceneObject.Name, place);
        foreach (var child in place.Children)
            if (!onlyActive || child.SceneObject.IsActive)
                Add(child, onlyActive);
    }
}
