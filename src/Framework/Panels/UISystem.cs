using System.Runtime.CompilerServices;
using Zelk.Canvases;
using Zelk.Templates;

namespace GameFramework;

/// <summary>
/// Opens and closes panels by their class. A panel is made once from the template of its name and kept; open panels lie on a stack, and
/// each has an order among all canvases.
/// </summary>
public static class UISystem
{
    private const int DefaultSortingOrder = 1000;
    private const int OrderStep = 100;

    // Between the lobby's pages with their bar of tabs, and the news and questions that lie over everything.
    private const int LowestScreen = 1110;
    private const int HighestScreen = 2999;

    // The tutorial lies above everything and must not lift what is opened below it.
    private const string IgnoredUI = "GuideUI";

    private static readonly Dictionary<string, BaseUI> UICacheDic = [];
    private static readonly List<BaseUI> UIList = [];
    private static readonly Dictionary<string, int> SortingOrderMap = [];
    private static SceneObject? UIRootCached;
    private static Func<string, SceneObject?> templateProvider = static name => AssetSystem.Load<SceneObject>(name);

    static UISystem() => Statics.Register(typeof(UISystem), () =>
    {
        UICacheDic.Clear();
        UIList.Clear();
        SortingOrderMap.Clear();
        UIRootCached = null;
        templateProvider = static name => AssetSystem.Load<SceneObject>(name);
    });

    /// <summary>Once per panel, right after it was made.</summary>
    public static event Action<BaseUI>? Event_UICreated;

    /// <summary>Before a panel is shown with a parameter.</summary>
    public static event Action<BaseUI>? Event_UIWillShow;

    public static event Action<BaseUI>? Event_UIShow;

    public static event Action<BaseUI>? Event_UIHide;

    public static BaseUI? TopUI => UIList.Count > 0 ? UIList[^1] : null;

    /// <summary>The window that the player sees before all others, whichever was opened last. Bars and the tutorial only go with one.</summary>
    public static BaseUI? Front => UIList.FindAll(static panel => !panel.IsBar && panel.Name != IgnoredUI).MaxBy(static panel => panel.UICanvas.SortingOrder);

    /// <summary>The object that all panels lie under.</summary>
    public static Transform UIRoot => (UIRootCached = UIRootCached.OrNull() ?? SceneObject.Find("UIRoot") ?? new SceneObject("UIRoot")).Transform;

    /// <param name="provider">Gives the template of a panel's name.</param>
    public static void Initialize(Func<string, SceneObject?> provider)
    {
        templateProvider = provider;
        UICacheDic.Clear();
        UIList.Clear();
        SettingModel.Event_LanguageChanged -= Refresh;
        SettingModel.Event_LanguageChanged += Refresh;
    }

    /// <summary>Gives the panel of a class its fixed place among all canvases.</summary>
    public static void SpecifyUISortingOrder<T>(int order) where T : BaseUI => SpecifyUISortingOrder(GetUIName<T>(), order);

    /// <summary>The same for a panel whose class is known by name only.</summary>
    public static void SpecifyUISortingOrder(string name, int order)
    {
        if (!SortingOrderMap.TryAdd(name, order)) Debug.LogError($"重复的预定义-{name}-{order}");
    }

    /// <summary>Whether a panel has a fixed place. Others lie above whatever is open, be it a question.</summary>
    internal static bool HasPlace(string name) => SortingOrderMap.ContainsKey(name);

    /// <summary>Makes a canvas that is no panel, for what is placed on the screen by code.</summary>
    public static Canvas CreateCanvas(string name, int sortingOrder, bool takesInput)
    {
        var made = SceneObject.CreateRect(name);
        made.Transform.SetParent(UIRoot);
        made.Layer = Layers.Index("UI");
        var canvas = made.AddComponent<Canvas>();
        canvas.SortingOrder = sortingOrder;
        canvas.TakesInput = takesInput;
        return canvas;
    }

    public static string GetUIName<T>() where T : BaseUI => GetUIName(typeof(T));

    /// <summary>Opens the panel of a class; the one already on top is left as it is.</summary>
    public static T? Show<T>() where T : BaseUI => Show<T>(null);

    /// <param name="param">Handed to the panel, which reads it by position.</param>
    public static T? Show<T>(ITuple? param) where T : BaseUI => Show(GetUIName<T>(), param) as T;

    /// <summary>The same for a panel whose class is known by name only.</summary>
    public static BaseUI? Show(string name, ITuple? param = null)
    {
        if (TopUI is { } top && top.Name == name) return top;
        var panel = Find(name) ?? Create(name);
        if (panel != null) Show(panel, param);
        return panel;
    }

    public static void Show(BaseUI panel) => Show(panel, null);

    public static void Show(BaseUI panel, ITuple? param)
    {
        using var delay = Delays.Of("showing", panel.Name);
        Debug.Log("UISystem Show: " + panel.Name);
        if (param != null) Event_UIWillShow.Raise(panel);
        if (!UIList.Contains(panel)) UIList.Add(panel);
        panel.SceneObject.SetActive(true);
        if (SortingOrderMap.TryGetValue(panel.Name, out var order))
        {
            panel.UICanvas.SortingOrder = Lift(panel, order);
        }
        else
        {
            if (param == null) Debug.LogWarning($"UI {panel.Name} 没有手动指定层级，请检查是否有必要指定");
            panel.UICanvas.SortingOrder = GetTopUISortingOrder(panel) + OrderStep;
        }
        try
        {
            if (param == null) panel.OnShow();
            else panel.OnShow(param);
        }
        catch (Exception exception)
        {
            // What can't be shown must not lie above the rest.
            Debug.LogError($"UI {panel.Name} 无法显示：{exception}");
            UIList.Remove(panel);
            panel.SceneObject.SetActive(false);
            return;
        }
        Event_UIShow.Raise(panel);
    }

    public static T? Hide<T>() where T : BaseUI
    {
        if (TopUI is not { } top) return null;
        var name = GetUIName<T>();
        if (Find(name) is { } panel) return Hide(panel) as T;
        Debug.LogError($"试图Hide不在实例字典中的UI: {name}最上层的UI: {top.Name}");
        return null;
    }

    /// <summary>Closes a panel, wherever it lies in the stack; one that is closed already is told so again.</summary>
    public static BaseUI Hide(BaseUI panel)
    {
        Debug.Log("UISystem Hide: " + panel.Name);
        UIList.Remove(panel);
        panel.SceneObject.SetActive(false);
        panel.OnHide();
        Event_UIHide.Raise(panel);
        return panel;
    }

    /// <summary>Closes panels from the top until this one is on top.</summary>
    public static void BackwardTo<T>() where T : BaseUI
    {
        if (Find(GetUIName<T>()) is { } panel) BackwardTo(panel);
        else Debug.LogError("回退目标不存在: " + GetUIName<T>());
    }

    public static void BackwardTo(BaseUI panel)
    {
        if (!UIList.Contains(panel))
        {
            Debug.LogError("回退目标不存在: " + panel.Name);
            return;
        }
        while (UIList.Contains(panel) && TopUI != panel)
            Hide(TopUI!);
    }

    public static void HideAll() => HideUntil(0);

    public static void HideAllExceptFirst() => HideUntil(1);

    /// <summary>Destroys the panel of a class; it is made anew when it is shown again.</summary>
    public static void Destory<T>() where T : BaseUI
    {
        if (!UICacheDic.Remove(GetUIName<T>(), out var panel)) return;
        UIList.Remove(panel);
        if (panel.IsAlive()) panel.SceneObject.Destroy();
    }

    /// <returns>The panel of a class if it is open.</returns>
    public static T? Get<T>() where T : BaseUI => Get(GetUIName<T>()) as T;

    /// <summary>The same for a panel whose class is known by name only.</summary>
    public static BaseUI? Get(string name)
    {
        foreach (var panel in UIList)
            if (panel.Name == name)
                return panel;
        return null;
    }

    public static bool IsOpen<T>() where T : BaseUI => Get<T>() != null;

    /// <summary>The same for a panel whose class is known by name only.</summary>
    public static bool IsOpen(string name) => Get(name) != null;

    private static string GetUIName(Type type) => type.Name.Replace("Ctrl", "").Trim();

    // Panels may have gone with their scene.
    private static BaseUI? Find(string name)
    {
        if (!UICacheDic.TryGetValue(name, out var panel) || panel.IsAlive()) return panel;
        UICacheDic.Remove(name);
        UIList.Remove(panel);
        return null;
    }

    private static BaseUI? Create(string name)
    {
        using var delay = Delays.Of("making", name);
        if (templateProvider(name) is not { } template)
        {
            Debug.LogError("要创建的UI不存在: " + name);
            return null;
        }
        var made = template.Clone(UIRoot);
        made.Name = name;
        if (made.GetComponent<BaseUI>() is not { } panel)
        {
            Debug.LogError($"模板\"{name}\"的根节点上没有UI");
            made.Destroy();
            return null;
        }
        panel.Name = name;
        panel.UICanvas = made.GetComponent<Canvas>() ?? made.AddComponent<Canvas>();
        try
        {
            panel.OnCreate();
        }
        catch (Exception exception)
        {
            // Half wired it would fail at every tap: it is tried anew when it is shown again.
            Debug.LogError($"UI {name} 无法创建：{exception}");
            made.Destroy();
            return null;
        }
        UICacheDic[name] = panel;
        Event_UICreated.Raise(panel);
        return panel;
    }

    // Whatever order a screen has, it lies above the one that it was opened from, also by way of a question.
    private static int Lift(BaseUI shown, int order)
    {
        if (!IsScreen(order)) return order;
        for (var i = UIList.Count - 1; i >= 0; i--)
            if (UIList[i] is { IsBar: false } below && below != shown && !IsNews(below))
                return IsScreen(below.UICanvas.SortingOrder) ? Math.Max(order, below.UICanvas.SortingOrder + 1) : order;
        return order;
    }

    /// <summary>Whether a panel lies over whatever screen is open, and leaves the player there.</summary>
    public static bool IsNews(BaseUI panel) => panel.UICanvas.SortingOrder > HighestScreen;

    private static bool IsScreen(int order) => order is >= LowestScreen and <= HighestScreen;

    // Its own last order doesn't count, or a panel would climb each time it is opened.
    private static int GetTopUISortingOrder(BaseUI shown)
    {
        var highest = DefaultSortingOrder;
        foreach (var panel in UIList)
            if (panel != shown && panel.Name != IgnoredUI && panel.UICanvas.SortingLayer == shown.UICanvas.SortingLayer)
                highest = Math.Max(highest, panel.UICanvas.SortingOrder);
        return highest;
    }

    private static void HideUntil(int count)
    {
        while (UIList.Count > count)
            Hide(TopUI!);
    }

    /// <summary>Has all open panels show what is known now, in the language that is chosen now.</summary>
    public static void Refresh()
    {
        foreach (var panel in UIList.ToArray())
            panel.OnLanguageChange();
    }
}
