using Zelk.Objects;

namespace Zelk.Templates;

/// <summary>Copies a tree of objects with its authored values; listeners and other run-time state start fresh.</summary>
public static class Cloning
{
    private static readonly Stack<Dictionary<object, object>> Spare = [];

    /// <summary>
    /// Copies a template or a living object, name included, and keeps its local place. The copy wakes inside this call if it is active.
    /// </summary>
    /// <param name="source">The template's root or any living object.</param>
    /// <param name="parent">Where the copy goes as last child; without one it becomes a root of the active scene.</param>
    public static SceneObject Clone(this SceneObject source, Transform? parent = null)
    {
        var copy = CloneInert(source);
        Wake(copy, parent);
        return copy;
    }

    /// <summary>Clones the component's object and returns the component's counterpart there.</summary>
    public static T Clone<T>(this T source, Transform? parent = null) where T : Component
    {
        var index = 0;
        while (source.SceneObject.Components[index] != source) index++;
        var copy = CloneInert(source.SceneObject);
        // Waking may change the copy's components.
        var counterpart = (T)copy.Components[index];
        Wake(copy, parent);
        return counterpart;
    }

    internal static SceneObject CloneInert(SceneObject source)
    {
        var copies = Spare.TryPop(out var spare) ? spare : [];
        var copy = CopyTree(source, null, copies);
        Repoint(source, copies);
        copies.Clear();
        Spare.Push(copies);
        return copy;
    }

    private static void Wake(SceneObject copy, Transform? parent)
    {
        if (parent == null) Scene.Active.Adopt(copy);
        else copy.Transform.SetParent(parent);
    }

    private static SceneObject CopyTree(SceneObject source, Transform? parent, Dictionary<object, object> copies)
    {
        var copy = new SceneObject(source.Name, source.Transform is RectTransform) { Tag = source.Tag, Layer = source.Layer };
        copy.SetActive(source.IsActive);
        copy.Transform.CopyPlace(source.Transform);
        if (parent != null) copy.Transform.SetParent(parent);
        copies[source] = copy;
        copies[source.Transform] = copy.Transform;
        foreach (var component in source.Components)
        {
            if (component is Transform) continue;
            var twin = copy.AddComponent(component.GetType());
            copies[component] = twin;
            foreach (var member in ComponentType.Of(component.GetType()).Members)
                if (!member.RefersToTree)
                    member.Copy(component, twin);
        }
        foreach (var child in source.Transform.Children)
            CopyTree(child.SceneObject, copy.Transform, copies);
        return copy;
    }

    private static void Repoint(SceneObject source, Dictionary<object, object> copies)
    {
        foreach (var component in source.Components)
        {
            if (component is Transform) continue;
            var twin = (Component)copies[component];
            foreach (var member in ComponentType.Of(component.GetType()).Members)
                if (member.RefersToTree)
                    member.Set(twin, TreeReferences.Repoint(member.Get(component), copies));
            twin.BoundFields = component.BoundFields;
            foreach (var field in component.BoundFields)
                field.SetValue(twin, TreeReferences.Repoint(field.GetValue(component), copies));
        }
        foreach (var child in source.Transform.Children)
            Repoint(child.SceneObject, copies);
    }
}
