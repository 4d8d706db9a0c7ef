using Zelk.Canvases;

namespace GameFramework;

/// <summary>The base of every row of a <see cref="ListView"/>.</summary>
public class ListViewItem : BindableBehaviour
{
    private RectTransform? rectangle;
    private Vector2 originSize;
    private Vector2 size;
    private bool sizeCacluated;

    /// <summary>Says the row's index and its new size.</summary>
    public event Action<int, Vector2>? Event_OnWrapContentItemSizeChanged;

    /// <summary>Which of the data it shows; -1 while it shows none.</summary>
    public virtual int Index { get; set; } = -1;

    /// <summary>In lists that scale their rows: how far from the middle of the view, 1 at its end.</summary>
    public float RelativePosToCenter { get; set; }

    public Vector2 Size
    {
        get => size;
        set
        {
            size = value;
            Rectangle.Size = value;
            Event_OnWrapContentItemSizeChanged.Raise(Index, value);
        }
    }

    public Vector2 Position => Rectangle.AnchoredPosition;

    public RectTransform Rectangle => rectangle ??= (RectTransform)Transform;

    public ListView? ListView { get; private set; }

    /// <summary>The list has brought it to the middle.</summary>
    public bool IsCenterOn { get; private set; }

    public void SetListView(ListView list)
    {
        ListView = list;
        Measure();
    }

    /// <summary>Draws it larger or smaller than its template.</summary>
    public void Scale(float scale)
    {
        Transform.LocalScale = new(scale, scale, 1);
        size = originSize * scale;
    }

    /// <summary>Scales it to a width.</summary>
    public void SetSize(Vector2 size)
    {
        var scale = originSize.X > 0 ? size.X / originSize.X : 1;
        Transform.LocalScale = new(scale, scale, 1);
        this.size = size;
    }

    /// <summary>Takes the size from what is inside, the first time only.</summary>
    public void CheckSize()
    {
        if (sizeCacluated) return;
        sizeCacluated = true;
        ComputeItemSize();
    }

    public virtual void ComputeItemSize() => originSize = size = CanvasSpace.LocalBoundsOfTree(Rectangle).Size;

    public virtual void OnCentered() => IsCenterOn = true;

    public virtual void OnLoseCentered() => IsCenterOn = false;

    protected override void OnCreated()
    {
        Measure();
        OnLoseCentered();
    }

    // A list may fill rows that were never active.
    private void Measure()
    {
        if (originSize == default) originSize = size = Rectangle.Size;
    }
}
