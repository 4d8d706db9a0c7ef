using Zelk.Controls;
using Zelk.Layouts;
using Zelk.Templates;

namespace Common.UI;

/// <summary>
/// The content of a scroll area that shows a long grid of equal cells with a fixed number of objects: whole rows move from one end to the
/// other. Callbacks fill a cell with its item.
/// </summary>
public sealed class InfinityScrollGroup : Component, ILayoutSized
{
    private readonly List<RectTransform> rectChildren = [];
    private readonly Dictionary<Type, ComponentAction> updateChildComponentCallBack = [];
    private Action<int, SceneObject>? updateChildCallBack;
    private int lastRowIndex;

    [Authored] private SceneObject? copyItemChild;
    [Authored] private bool noListener;
    [Authored] private ScrollArea? scrollArea;

    /// <summary>Left, top, right, bottom.</summary>
    [Authored] private Vector4 padding;

    [Authored] private Vector2 cellSize = new(100);
    [Authored] private Vector2 spacing;
    [Authored] private Axis sortAxis;

    /// <summary>Cells in a row, or in a column where those fill first.</summary>
    [Authored] private int constraintCount = 1;

    /// <summary>The content is at least that long; 0 sets no limit.</summary>
    [Authored] private float MinScrollLength;

    private int itemCount;

    public enum Axis
    {
        /// <summary>Rows fill from left to right and follow each other downwards.</summary>
        Horizontal = 0,

        /// <summary>Columns fill downwards and follow each other to the right.</summary>
        Vertical = 1,
    }

    /// <summary>Told the content's size after each layout.</summary>
    public Action<Vector2>? onSizeChange { get; set; }

    private Vector2 Step => cellSize + spacing;

    private RectTransform Place => (RectTransform)Transform;

    private int ItemMaxRow => (itemCount + constraintCount - 1) / constraintCount;

    private int DisplayMaxRow => (rectChildren.Count + constraintCount - 1) / constraintCount;

    /// <param name="displayCount">How many cells there are at once: a row more than can be seen.</param>
    /// <param name="itemCount">How many items there are.</param>
    /// <param name="copyItemChild">The cell; the authored one without it.</param>
    public void Init(int displayCount, int itemCount, SceneObject? copyItemChild = null)
    {
        Transform.DestroyChildren();
        rectChildren.Clear();
        this.copyItemChild = copyItemChild ?? this.copyItemChild;
        this.itemCount = itemCount;
        while (rectChildren.Count < displayCount)
            rectChildren.Add(MakeChild());
        UpdateLayoutChildren(false);
    }

    public void SetItemCount(int newCount)
    {
        itemCount = newCount;
        UpdateLayoutChildren(false);
    }

    /// <summary>Fills every cell again.</summary>
    public void RefreshAll() => UpdateLayoutChildren(true);

    /// <summary>Jumps to an item's row.</summary>
    public void ScrollToItem(int itemIndex)
    {
        if (itemIndex < 0 || itemIndex >= itemCount) return;
        var way = itemIndex / constraintCount * Step;
        Place.AnchoredPosition = sortAxis == Axis.Horizontal
            ? Place.AnchoredPosition with { Y = padding.Y + way.Y }
            : Place.AnchoredPosition with { X = -padding.X - way.X };
        Scroll();
        RefreshAll();
    }

    public void RegUpdateCallback(Action<int, SceneObject> callBack) => updateChildCallBack += callBack;

    public void UnRegUpdateCallback(Action<int, SceneObject> callBack) => updateChildCallBack -= callBack;

    /// <summary>Calls back with each cell's component of exactly that type.</summary>
    public void RegUpdateCallback<T>(Action<int, T> callBack) where T : Component
    {
        if (!updateChildComponentCallBack.TryGetValue(typeof(T), out var action))
            updateChildComponentCallBack[typeof(T)] = action = new ChildComponentAction<T>();
        ((ChildComponentAction<T>)action).callBack += callBack;
    }

    public void UnRegUpdateCallback<T>(Action<int, T> callBack) where T : Component
    {
        if (updateChildComponentCallBack.GetValueOrDefault(typeof(T)) is ChildComponentAction<T> action) action.callBack -= callBack;
    }

    public LayoutSize GetLayoutSize(bool isVertical) => LayoutSize.Fixed(isVertical ? ContentSize.Y : ContentSize.X);

    protected override void OnCreated() => scrollArea?.OnValueChanged.AddListener(_ =>
    {
        if (!noListener) Scroll();
    });

    private Vector2 ContentSize
    {
        get
        {
            var cells = sortAxis == Axis.Horizontal ? new Vector2(constraintCount, ItemMaxRow) : new Vector2(ItemMaxRow, constraintCount);
            var size = cells * Step - spacing + new Vector2(padding.X + padding.Z, padding.Y + padding.W);
            return sortAxis == Axis.Horizontal ? size with { Y = Math.Max(size.Y, MinScrollLength) } : size with { X = Math.Max(size.X, MinScrollLength) };
        }
    }

    private void Scroll()
    {
        var at = Place.AnchoredPosition;
        var scrolled = sortAxis == Axis.Horizontal ? (at.Y - padding.Y) / Step.Y : (-at.X - padding.X) / Step.X;
        var row = Math.Max(0, Math.Min((int)scrolled, ItemMaxRow - DisplayMaxRow));
        if (row == lastRowIndex) return;
        MoveRows(row - lastRowIndex);
        lastRowIndex = row;
        UpdateLayoutChildren(false);
    }

    // Cells that wrap around show other items; all others keep theirs.
    private void MoveRows(int rows)
    {
        var moved = Math.Min(Math.Abs(rows) * constraintCount, rectChildren.Count);
        for (var i = 0; i < moved; i++)
        {
            var from = rows > 0 ? 0 : rectChildren.Count - 1;
            var child = rectChildren[from];
            rectChildren.RemoveAt(from);
            rectChildren.Insert(rows > 0 ? rectChildren.Count : 0, child);
            // Hidden now, it is filled when it is shown in its new place.
            child.SceneObject.SetActive(false);
        }
    }

    private void UpdateLayoutChildren(bool callUpdateAlways)
    {
        for (var i = 0; i < rectChildren.Count; i++)
        {
            var child = rectChildren[i];
            var (line, cell) = (lastRowIndex + i / constraintCount, i % constraintCount);
            var at = (sortAxis == Axis.Horizontal ? new Vector2(cell, line) : new Vector2(line, cell)) * Step;
            child.AnchoredPosition = new(padding.X + at.X + cellSize.X / 2, -padding.Y - at.Y);
            var index = i + lastRowIndex * constraintCount;
            var isShown = index < itemCount;
            var isNew = isShown && !child.SceneObject.IsActive;
            child.SceneObject.SetActive(isShown);
            if (isNew || (isShown && callUpdateAlways)) UpdateChild(index, child.SceneObject);
        }
        Place.Size = ContentSize;
        onSizeChange?.Invoke(ContentSize);
    }

    private void UpdateChild(int index, SceneObject child)
    {
        updateChildCallBack?.Invoke(index, child);
        foreach (var component in child.Components)
            if (updateChildComponentCallBack.TryGetValue(component.GetType(), out var update))
                update.Invoke(index, component);
    }

    private RectTransform MakeChild()
    {
        var made = copyItemChild!.Clone(Transform);
        if (made.Transform is not RectTransform place) throw new InvalidOperationException($"The cell \"{copyItemChild!.Name}\" is no rectangle");
        made.SetActive(false);
        place.AnchorMin = place.AnchorMax = new(0, 1);
        place.Pivot = new(0.5f, 1);
        place.Size = cellSize;
        return place;
    }

    private abstract class ComponentAction
    {
        public abstract void Invoke(int index, Component component);
    }

    private sealed class ChildComponentAction<T> : ComponentAction where T : Component
    {
        public Action<int, T>? callBack;

        public override void Invoke(int index, Component component) => callBack?.Invoke(index, (T)component);
    }
}
