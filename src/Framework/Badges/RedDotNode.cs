using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A place in the tree of badges. Above the leaves it counts the lit leaves below it.</summary>
public sealed class RedDotNode(string name, RedDotNode? parent)
{
    private const int MostShown = 99;

    private readonly List<RedDotNode> childList = [];
    private SceneObject? badgeObject;
    private Label? txtComp;

    public string Name { get; } = name;

    private RedDotNode? Parent { get; } = parent;

    public int Count { get; private set; }

    public bool IsLeaf => childList.Count == 0;

    public bool IsValid() => Count > 0;

    public RedDotNode AddChild(string name)
    {
        // What was a leaf until now speaks for its leaves from now on.
        if (IsLeaf) SetValid(false);
        var child = new RedDotNode(name, this);
        childList.Add(child);
        return child;
    }

    /// <summary>Lights a leaf or puts it out, and counts that all the way up.</summary>
    /// <returns>Whether anything changed.</returns>
    public bool SetValid(bool isValid)
    {
        if (IsValid() == isValid) return false;
        for (var node = this; node != null; node = node.Parent)
        {
            node.Count += isValid ? 1 : -1;
            node.Refresh();
        }
        return true;
    }

    /// <summary>Shows the badge on a button: the button's own "RedDot", or a new one in its corner.</summary>
    public void RegisterHandle(SceneObject parentGo)
    {
        badgeObject = parentGo.FindChild("RedDot") ?? parentGo.FindChild("TabBadge") ?? CloneBadge(parentGo);
        txtComp = badgeObject?.FindChild("TxtCount")?.GetComponent<Label>();
        Refresh();
    }

    /// <summary>Leaves the badge it has shown as it is.</summary>
    public void UnRegisterHandle() => (badgeObject, txtComp) = (null, null);

    internal void PutOutAll()
    {
        Count = 0;
        Refresh();
        foreach (var child in childList)
            child.PutOutAll();
    }

    private SceneObject? CloneBadge(SceneObject parentGo)
    {
        var template = Name.Contains("_NUM") ? "NumRedDot" : "RedDot";
        if (AssetSystem.Load<SceneObject>(template)?.Clone(parentGo.Transform) is not { } clone) return null;
        clone.Name = template;
        var place = (RectTransform)clone.Transform;
        place.AnchorMin = place.AnchorMax = Vector2.One;
        place.AnchoredPosition = new(-16, -16);
        return clone;
    }

    private void Refresh()
    {
        if (!badgeObject.IsAlive()) return;
        txtComp?.SetText($"{Math.Min(Count, MostShown)}");
        badgeObject.SetActive(Count > 0);
    }
}
