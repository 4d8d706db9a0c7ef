namespace Zelk.Objects;

/// <summary>A named thing in a scene or in a template: a place in the tree and the components that give it a behaviour.</summary>
public sealed class SceneObject : ILiving
{
    private readonly List<Component> components = [];
    private bool isActive = true;

    /// <summary>Makes an object at the root of the active scene. It is active, and so are components added to it.</summary>
    public SceneObject(string name) : this(name, isRect: false) => Scene.Active.Adopt(this);

    internal SceneObject(string name, bool isRect)
    {
        Name = name;
        Transform = isRect ? new RectTransform() : new Transform();
        Transform.SceneObject = this;
        components.Add(Transform);
    }

    /// <summary>Names are data: clones carry their template's name, pools and lists find objects by it.</summary>
    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>One of <see cref="Layers"/>; change a whole subtree with <see cref="SetLayerOfTree"/>.</summary>
    public int Layer { get; set; }

    /// <summary>The place in the tree, in space, and the order among siblings. UI objects have a <see cref="RectTransform"/>.</summary>
    public Transform Transform { get; private set; }

    public SceneObject? Parent => Transform.Parent?.SceneObject;

    /// <summary>The scene of a root object and of all below it; null in a template, whose callbacks never run.</summary>
    public Scene? Scene { get => Parent is { } parent ? parent.Scene : field; internal set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>The object's own switch; it runs only when all its ancestors are active too.</summary>
    public bool IsActive => isActive;

    public bool IsActiveInTree { get; private set; }

    /// <summary>Counts the times the object became active, to tell one life of a pooled object from the next.</summary>
    internal int Activations { get; private set; }

    /// <summary>All components in their order; the transform is the first.</summary>
    public ComponentList Components => new(components);

    /// <summary>Makes a UI object at the root of the active scene.</summary>
    public static SceneObject CreateRect(string name)
    {
        var made = new SceneObject(name, isRect: true);
        Scene.Active.Adopt(made);
        return made;
    }

    /// <summary>The first active object of that name in all loaded scenes, or null. Walks the trees: not for every frame.</summary>
    public static SceneObject? Find(string name)
    {
        foreach (var scene in Scene.All)
            foreach (var root in scene.Roots)
                if (root.IsActiveInTree && Search(root, name) is { } found)
                    return found;
        return null;

        static SceneObject? Search(SceneObject from, string name)
        {
            if (from.Name == name) return from;
            foreach (var child in from.Transform.Children)
                if (child.SceneObject.IsActiveInTree && Search(child.SceneObject, name) is { } found)
                    return found;
            return null;
        }
    }

    public void SetActive(bool active)
    {
        if (isActive == active || IsDestroyed) return;
        isActive = active;
        // First, so that callbacks already meet the sizes that this gives.
        Transform.Parent?.NotifyTreeChange();
        Refresh();
    }

    public T AddComponent<T>() where T : Component, new()
    {
        var component = new T();
        AddComponent(component);
        return component;
    }

    public Component AddComponent(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        AddComponent(component);
        return component;
    }

    /// <summary>Destroys the object with all below it at the end of the frame; they count as absent at once.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        Kill();
        Transform.Detach();
    }

    /// <summary>Keeps the object, which becomes a root, when scenes change.</summary>
    public void Persist()
    {
        Transform.SetParent(null, keepWorld: true);
        Scene.Persistent.Adopt(this);
    }

    /// <summary>The first component of that type, interface or base type on this object.</summary>
    public T? GetComponent<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>The first on this object or below it, depth first.</summary>
    public T? GetComponentInTree<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActiveInTree) return null;
        if (GetComponent<T>() is { } own) return own;
        foreach (var child in Transform.Children)
            if (child.SceneObject.GetComponentInTree<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Adds all on this object and below it to a list the caller keeps, depth first.</summary>
    public void GetComponentsInTree<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActiveInTree) return;
        foreach (var component in components)
            if (component is T found)
                into.Add(found);
        foreach (var child in Transform.Children)
            child.SceneObject.GetComponentsInTree(into, includeInactive);
    }

    /// <summary>The nearest on this object or one of its ancestors.</summary>
    public T? GetComponentInParents<T>() where T : class
    {
        for (var at = this; at != null; at = at.Parent)
            if (at.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The direct child of that name, or by a path such as "Panel/CloseButton", inactive ones included.</summary>
    public SceneObject? FindChild(string path)
    {
        var at = this;
        foreach (var part in path.Split('/'))
        {
            SceneObject? next = null;
            foreach (var child in at.Transform.Children)
                if (child.SceneObject.Name == part)
                {
                    next = child.SceneObject;
                    break;
                }
            if (next == null) return null;
            at = next;
        }
        return at;
    }

    /// <summary>The first object of that name, this one included, depth first; inactive ones count.</summary>
    public SceneObject? FindInTree(string name)
    {
        if (Name == name) return this;
        foreach (var child in Transform.Children)
            if (child.SceneObject.FindInTree(name) is { } found)
                return found;
        return null;
    }

    public void SetLayerOfTree(int layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children)
            child.SceneObject.SetLayerOfTree(layer);
    }

    public override string ToString() => Name;

    internal void AddComponent(Component component)
    {
        component.SceneObject = this;
        components.Add(component);
        component.Wake();
    }

    internal void RemoveComponent(Component component) => components.Remove(component);

    /// <summary>Brings the running state of this object and all below it in line with its place and its switches.</summary>
    internal void Refresh()
    {
        var active = isActive && !IsDestroyed && (Parent is { } parent ? parent.IsActiveInTree : Scene != null);
        if (active == IsActiveInTree) return;
        if (active) Activate();
        else Deactivate();
    }

    private void Activate()
    {
        IsActiveInTree = true;
        Activations++;
        for (var i = 0; i < components.Count && IsActiveInTree; i++)
            components[i].Wake();
        // Callbacks may add, move and switch children: visit by index, and again until nothing is left to wake.
        for (var i = 0; i < Transform.Children.Count && IsActiveInTree; i++)
            Transform.Children[i].SceneObject.Refresh();
    }

    private void Deactivate()
    {
        MarkInactive();
        PutToSleep();
    }

    // The whole tree counts as inactive before the first callback runs, so that none of them meets a half-sleeping tree.
    private void MarkInactive()
    {
        IsActiveInTree = false;
        foreach (var child in Transform.Children)
            if (child.SceneObject.IsActiveInTree)
                child.SceneObject.MarkInactive();
    }

    private void PutToSleep()
    {
        for (var i = 0; i < components.Count; i++)
            components[i].Sleep();
        for (var i = 0; i < Transform.Children.Count; i++)
            Transform.Children[i].SceneObject.PutToSleep();
    }

    private void Kill()
    {
        MarkDead();
        BuryTree();
    }

    private void MarkDead()
    {
        IsDestroyed = true;
        IsActiveInTree = false;
        foreach (var child in Transform.Children)
            child.SceneObject.MarkDead();
    }

    private void BuryTree()
    {
        for (var i = 0; i < components.Count; i++)
            components[i].Kill();
        for (var i = 0; i < Transform.Children.Count; i++)
            Transform.Children[i].SceneObject.BuryTree();
    }
}
