using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Templates;
using Zelk.Texts;

namespace Zelk.Controls;

/// <param name="Text">What the player reads.</param>
/// <param name="Sprite">A picture beside it, if any.</param>
public readonly record struct DropdownOption(string Text, Sprite? Sprite = null);

/// <summary>Shows one of several options and opens a list of them.</summary>
public sealed class Dropdown : Selectable, IPointerClickHandler
{
    private readonly List<DropdownOption> options = [];
    private SceneObject? opened;
    private int value;

    [Authored] public Label? Caption { get; set; }

    [Authored] public Image? CaptionImage { get; set; }

    /// <summary>The list, hidden; opening it shows a copy.</summary>
    [Authored] public SceneObject? List { get; set; }

    /// <summary>An option's row inside the list: a button with a label and perhaps an image below it.</summary>
    [Authored] public SceneObject? Row { get; set; }

    /// <summary>Below the row: shows in the chosen option's alone.</summary>
    [Authored] public SceneObject? Mark { get; set; }

    /// <summary>The chosen option's place, from 0.</summary>
    [Authored]
    public int Value
    {
        get => value;
        set
        {
            var former = this.value;
            SetValueWithoutNotify(value);
            if (this.value != former) OnValueChanged.Invoke(this.value);
        }
    }

    public ControlEvent<int> OnValueChanged { get; } = new();

    public IReadOnlyList<DropdownOption> Options => options;

    /// <summary>The list while it is open.</summary>
    public SceneObject? OpenList => opened.OrNull();

    public void SetOptions(IEnumerable<DropdownOption> next)
    {
        options.Clear();
        options.AddRange(next);
        RefreshShownValue();
    }

    public void SetValueWithoutNotify(int next)
    {
        value = Math.Clamp(next, 0, Math.Max(0, options.Count - 1));
        RefreshShownValue();
    }

    public void RefreshShownValue()
    {
        var shown = Value < options.Count ? options[Value] : default;
        Show(Caption, CaptionImage, shown);
    }

    public void OnPointerClick(PointerData pointer)
    {
        if (!IsInteractable) return;
        if (opened.IsAlive()) Close();
        else Open();
    }

    public void Close()
    {
        opened.OrNull()?.Destroy();
        opened = null;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    // A press elsewhere closes the list.
    protected override void OnUpdate()
    {
        if (!opened.IsAlive() || PointerEvents.PressedThisFrame is not { } pointer) return;
        var hit = pointer.Hit.OrNull()?.Transform;
        if (hit != Transform && hit?.IsBelow(Transform) != true) Close();
    }

    private void Open()
    {
        if (List == null || Row == null) return;
        opened = List.Clone(Transform);
        // Above everything around it.
        var canvas = opened.GetComponent<Canvas>() ?? opened.AddComponent<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingOrder = (Canvas.Of(Transform)?.SortingOrder ?? 0) + 50;
        opened.SetActive(true);
        var row = opened.FindInTree(Row.Name)!;
        for (var i = 0; i < options.Count; i++)
        {
            var index = i;
            var made = row.Clone(row.Transform.Parent);
            made.SetActive(true);
            var mark = Mark == null ? null : made.FindInTree(Mark.Name);
            mark?.SetActive(i == Value);
            Show(made.GetComponentInTree<Label>(), FindPicture(made, mark), options[i]);
            (made.GetComponentInTree<Button>() ?? made.AddComponent<Button>()).OnClick.AddListener(() =>
            {
                Close();
                Value = index;
            });
        }
        row.SetActive(false);
    }

    // The row's own image is its ground.
    private static Image? FindPicture(SceneObject row, SceneObject? mark)
    {
        foreach (var child in row.Transform.Children)
            if (child.SceneObject != mark && child.SceneObject.GetComponentInTree<Image>() is { } image)
                return image;
        return null;
    }

    private static void Show(Label? label, Image? image, DropdownOption option)
    {
        if (label != null) label.Text = option.Text ?? "";
        if (image == null) return;
        image.Sprite = option.Sprite;
        image.Enabled = option.Sprite != null;
    }
}
