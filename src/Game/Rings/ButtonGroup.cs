using Zelk.Controls;

namespace GameFramework;

/// <summary>Buttons of which one is chosen. Each has a child for either look.</summary>
public sealed class ButtonGroup
{
    private readonly OrderedDictionary<int, Entry> entries = [];
    private Entry? selected;
    private Action<int>? onClick;

    private sealed record Entry(SceneObject? On, SceneObject? Off)
    {
        public void Show(bool isOn)
        {
            On?.SetActive(isOn);
            Off?.SetActive(!isOn);
        }
    }

    /// <param name="key">What the button stands for.</param>
    /// <param name="btn">The button.</param>
    /// <param name="on">The child that shows while it is chosen.</param>
    /// <param name="off">The child that shows otherwise.</param>
    public void Add(int key, Button btn, string on, string off)
    {
        var entry = new Entry(btn.SceneObject.FindInTree(on), btn.SceneObject.FindInTree(off));
        entry.Show(false);
        btn.OnClick.AddListener(() => OnClick(key));
        entries[key] = entry;
    }

    public void OnClick(int key)
    {
        selected?.Show(false);
        selected = entries[key];
        selected.Show(true);
        onClick?.Invoke(key);
    }

    /// <summary>Chooses a button, or the first one when there is none of that key.</summary>
    public void OnInit(int key)
    {
        if (entries.Count > 0) OnClick(entries.ContainsKey(key) ? key : entries.GetAt(0).Key);
    }

    /// <summary>Tells one listener, the latest, what was chosen.</summary>
    public void AddClickCallBack(Action<int> callback) => onClick = callback;
}
