using GameFramework;
using Zelk.Objects;

namespace Zelk.Client.Tests;

/// <summary>A test whose panels and widgets are made by hand, on a canvas of the design's size.</summary>
public abstract class UITest : GameTest
{
    private readonly Dictionary<string, SceneObject> templates = [];

    protected UITest()
    {
        UISystem.Initialize(templates.GetValueOrDefault);
        GameNode.TipsDynamicUIContainer = (RectTransform)UISystem.CreateCanvas("Tips", 5000, true).Transform;
    }

    /// <summary>What happened, in its order.</summary>
    protected List<string> Log { get; } = [];

    protected static SceneObject Rect(string name, Transform? parent = null, float width = 100, float height = 100)
    {
        var made = SceneObject.CreateRect(name);
        if (parent != null) made.Transform.SetParent(parent);
        ((RectTransform)made.Transform).Size = new(width, height);
        return made;
    }

    protected static T Widget<T>(string name, Transform? parent = null) where T : Component, new() => Rect(name, parent).AddComponent<T>();

    /// <summary>Gives the panel system a template of a class.</summary>
    protected void Panel<T>() where T : BaseUI, new()
    {
        var template = Rect(typeof(T).Name);
        template.SetActive(false);
        template.AddComponent<T>();
        templates[template.Name] = template;
    }

    /// <summary>What happened since it was last asked.</summary>
    protected string TakeLog()
    {
        var taken = string.Join(' ', Log);
        Log.Clear();
        return taken;
    }
}
