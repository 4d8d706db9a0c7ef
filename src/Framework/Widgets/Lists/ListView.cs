using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Layouts;

namespace GameFramework;

/// <summary>
/// A list or grid of any length on a scroll area. It makes rows only for what can be seen and uses them again while it scrolls: screens
/// say how many there are, and fill a row whenever they are told what it shows.
/// </summary>
public partial class ListView : Component, IBeginDragHandler, IEndDragHandler, IScrollHandler
{
    private const float SCALE_MIN_SIZE = 0.2f;
    private const int GallerySteps = 10;

    private readonly ListGeometry geometry = new();
    private readonly ListRows rows;

    /// <summary>Left, top, right, bottom.</summary>
    [Authored] private Vector4 padding;

    [Authored] private bool useGalleryMode;

    /// <summary>Has rows drawn in the order of their data, or the other way round.</summary>
    [Authored] private bool resortSibling;

    [Authored] private bool ascendingOrder;

    /// <summary>Rows on top of each other in a grid that scrolls sideways.</summary>
    [Authored] private int row = 1;

    /// <summary>Cells side by side in a grid that scrolls up and down.</summary>
    [Authored] private int column = 1;

    [Authored] private bool autoInitialize = true;
    [Authored] private bool calculatePositionWithItemPivot;

    /// <summary>Puts content that fits into the middle.</summary>
    [Authored] private bool centerLayout;

    private int dataCount = -1;
    private float lastScrolled;

    public ListView() => rows = new(this, geometry);

    public delegate void CreateScrollViewItem(SceneObject item);

    public delegate void RefreshScrollViewItem(SceneObject item, int index);

    public delegate Vector2 CalculateItemSize(int index);

    public delegate void ChildCenterOn(int index);

    /// <summary>Once for each row that is made.</summary>
    public event CreateScrollViewItem? Event_OnCreateScrollViewItem;

    /// <summary>The row now shows that entry: fill it.</summary>
    public event RefreshScrollViewItem? Event_OnRefreshScrollViewItem;

    /// <summary>The row no longer shows that entry.</summary>
    public event RefreshScrollViewItem? Event_OnHideScrollViewItem;

    /// <summary>Asked for every entry of a list with single rows; otherwise all have the template's size.</summary>
    public event CalculateItemSize? Event_OnCalculateItemSize;

    public event ChildCenterOn? Event_OnChildCenterOn;

    public bool IsInitailized { get; private set; }

    public ScrollArea ScrollArea { get; private set; } = null!;

    public RectTransform Content { get; private set; } = null!;

    public Vector2 ContentOffset => Content.AnchoredPosition;

    /// <summary>The rows in use, in the order of their data.</summary>
    public IReadOnlyList<ListViewItem> ItemList => rows.InUse;

    [Authored] public ListDirection Direction { get; set; } = ListDirection.TopToBottom;

    /// <summary>The row that is copied: an object of the screen, which is hidden then, or a template.</summary>
    [Authored] public SceneObject? ItemTemplate { get; set; }

    /// <summary>Between columns and between rows.</summary>
    [Authored] public Vector2 Spacing { get; set; }

    /// <summary>Brings the nearest row to the middle when the player lets go.</summary>
    [Authored] public bool CenterOnChild { get; set; }

    public Padding Padding => new(padding.X, padding.Y, padding.Z, padding.W);

    public Vector2 ItemSize => geometry.ItemSize;

    public int Column => column;

    /// <summary>How large rows are in the middle of the view (0) and from half a view away on (1), for lists in gallery mode.</summary>
    public Curve GalleryItemScaleCurve { get; set; } = Curve.Line(1, 1);

    /// <summary>The same for a straight line between the two.</summary>
    [Authored]
    public Vector2 GalleryScale
    {
        get => new(GalleryItemScaleCurve.Evaluate(0), GalleryItemScaleCurve.Evaluate(1));
        set => GalleryItemScaleCurve = Curve.Line(value.X, value.Y);
    }

    internal bool IsGallery => useGalleryMode;

    /// <summary>Gets ready once; a list does so by itself when it is created or first refreshed.</summary>
    public void Initialize()
    {
        if (IsInitailized) return;
        IsInitailized = true;
        ScrollArea = GetComponent<ScrollArea>() ?? throw new InvalidOperationException($"The list \"{SceneObject.Name}\" needs a ScrollArea");
        Content = ScrollArea.Content ?? throw new InvalidOperationException($"The scroll area \"{SceneObject.Name}\" needs a content");
        var template = ItemTemplate ?? throw new InvalidOperationException($"The list \"{SceneObject.Name}\" needs an itemTemplate");
        ScrollArea.OnValueChanged.AddListener(_ => Scroll());
        ReadSettings();
        var place = (RectTransform)template.Transform;
        (geometry.ItemSize, geometry.Pivot) = (place.Size, place.Pivot);
        Content.AnchorMin = Content.AnchorMax = Content.Pivot = geometry.Corner;
        Content.AnchoredPosition = Vector2.Zero;
        (ScrollArea.Horizontal, ScrollArea.Vertical) = (geometry.IsHorizontal, !geometry.IsHorizontal);
        rows.Template = template;
        // A template that lies in the screen itself is no row.
        if (template.Scene != null) template.SetActive(false);
        RefreshViewportSize();
    }

    /// <summary>Shows so many entries from now on, and has every row in view filled again.</summary>
    /// <param name="count">How many there are.</param>
    /// <param name="forceUpdateData">Measures the rows again although there are as many as before.</param>
    public void Refresh(int count, bool forceUpdateData = false)
    {
        if (count < 0) return;
        Initialize();
        var view = geometry.ViewSize;
        RefreshViewportSize();
        if (count != dataCount || forceUpdateData || view != geometry.ViewSize)
        {
            dataCount = count;
            geometry.SetCount(count);
            rows.NameRows(count);
            for (var i = 0; i < count; i++)
                geometry.SetSize(i, geometry.PerLine == 1 && Event_OnCalculateItemSize is { } measure ? measure(i) : geometry.ItemSize);
            Arrange();
            Scrolled = Math.Clamp(Scrolled, 0, geometry.ScrollRoom);
        }
        UpdateVisibleRange(true);
        // Sizes follow from places and places from sizes.
        for (var i = 0; i < GallerySteps && useGalleryMode; i++)
        {
            UpdateItemInViewRangeForGallery();
            UpdateVisibleRange(false);
        }
        if (awaitedMove is var (move, index)) move(this, index);
    }

    /// <summary>Shows what was said last anew, as after a change of the list's own settings.</summary>
    public void Preview()
    {
        Initialize();
        ReadSettings();
        Refresh(dataCount, true);
    }

    /// <summary>Destroys all rows. The next refresh makes new ones.</summary>
    public void Clear()
    {
        rows.Clear();
        geometry.SetCount(0);
        dataCount = -1;
    }

    /// <summary>To be called after the view was resized.</summary>
    public void RefreshViewportSize() => geometry.ViewSize = ViewSize;

    internal void RaiseCreated(ListViewItem item) => Event_OnCreateScrollViewItem?.Invoke(item.SceneObject);

    internal void RaiseRefresh(ListViewItem item) => Event_OnRefreshScrollViewItem?.Invoke(item.SceneObject, item.Index);

    internal void RaiseHidden(ListViewItem item) => Event_OnHideScrollViewItem?.Invoke(item.SceneObject, item.Index);

    protected override void OnCreated()
    {
        if (autoInitialize) Initialize();
    }

    // Windows can be resized while the list is open.
    protected override void OnLateUpdate()
    {
        if (dataCount <= 0 || ViewSize == geometry.ViewSize) return;
        var centered = FindNearest(Scrolled);
        Refresh(dataCount);
        if (CenterOnChild) MoveTargetToCenter(centered);
    }

    private Vector2 ViewSize => (ScrollArea.Viewport ?? (RectTransform)Transform).Size;

    /// <summary>How far the content is scrolled from where the list begins.</summary>
    private float Scrolled
    {
        get => -geometry.Sign * geometry.Along(Content.AnchoredPosition);
        set => Content.AnchoredPosition = OffsetOf(value);
    }

    private Vector2 OffsetOf(float scrolled) =>
        geometry.IsHorizontal ? new(-geometry.Sign * scrolled, 0) : new(0, -geometry.Sign * scrolled);

    private void ReadSettings()
    {
        geometry.Direction = Direction;
        geometry.PerLine = geometry.IsHorizontal ? row : column;
        (geometry.Spacing, geometry.Padding) = (Spacing, Padding);
        (geometry.IsCentered, geometry.IsPlacedByPivot) = (centerLayout, calculatePositionWithItemPivot);
    }

    private void Scroll()
    {
        if (isTweenerMoving || dataCount < 0) return;
        var scrolled = Scrolled;
        if (Math.Abs(scrolled - lastScrolled) < 0.01f) return;
        rows.MovesForward = scrolled > lastScrolled;
        lastScrolled = scrolled;
        if (useGalleryMode) UpdateItemInViewRangeForGallery();
        UpdateVisibleRange(false);
    }

    private void Arrange()
    {
        geometry.Arrange();
        Content.SizeOffset = geometry.ContentSize;
    }

    private void UpdateVisibleRange(bool force)
    {
        rows.Show(geometry.FindSeen(Scrolled), force);
        if (resortSibling) rows.Sort(ascendingOrder);
    }

    private void UpdateItemInViewRangeForGallery()
    {
        var half = geometry.ViewLength / 2;
        var middle = Scrolled + half;
        for (var i = 0; i < dataCount; i++)
            geometry.SetSize(i, geometry.ItemSize * SmallestScale);
        foreach (var item in rows.InUse)
        {
            var center = geometry.StartOf(item.Index) + geometry.Along(item.Size) / 2;
            item.RelativePosToCenter = geometry.Sign * (center - middle) / half;
            item.Scale(ScaleAt(Math.Abs(item.RelativePosToCenter)));
            geometry.SetSize(item.Index, item.Size);
        }
        Arrange();
    }

    private float SmallestScale => ScaleAt(1);

    private float ScaleAt(float distance) => Math.Max(GalleryItemScaleCurve.Evaluate(Math.Min(distance, 1)), SCALE_MIN_SIZE);
}
