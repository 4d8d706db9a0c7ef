using Zelk.Inputs;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Brings entries into view, at once or gliding, and the nearest row to the middle after a drag.</summary>
public partial class ListView
{
    private static readonly Action<ListView, int> ToBegin = static (list, index) => list.MoveToTargetPosition(index, true);
    private static readonly Action<ListView, int> ToEnd = static (list, index) => list.MoveToTargetPosition(index, false);

    private Tween? movingTweener;
    private bool isTweenerMoving;

    // A list can be sent somewhere before it knows how many rows there are or how large it is.
    private (Action<ListView, int> Move, int Index)? awaitedMove;

    /// <summary>The entry that was last sent to the middle with a glide.</summary>
    public int CenterOnChildIndex { get; private set; } = -1;

    /// <summary>Jumps to an entry.</summary>
    /// <param name="index">Of the data.</param>
    /// <param name="isBeginOrEnd">Whether the row goes to the beginning of the view, or to its end.</param>
    /// <returns>The content's offset.</returns>
    public Vector2 MoveToTargetPosition(int index, bool isBeginOrEnd)
    {
        if (!CanMove(index, isBeginOrEnd ? ToBegin : ToEnd)) return ContentOffset;
        Scrolled = FindScroll(index, isBeginOrEnd);
        UpdateVisibleRange(true);
        return ContentOffset;
    }

    public Tween MoveToTargetPositionAnimated(int index, bool isBeginOrEnd)
    {
        if (!CanMove(index, isBeginOrEnd ? ToBegin : ToEnd)) return Tweening.After(0, static () => { });
        var goal = FindScroll(index, isBeginOrEnd);
        return Glide(goal, Math.Clamp(4 * Distance(goal), 0.1f, 0.2f));
    }

    /// <summary>Jumps so that the row lies in the middle of the view, as far as the content reaches.</summary>
    public Vector2 MoveTargetToCenter(int index)
    {
        if (!CanMove(index, static (list, index) => list.MoveTargetToCenter(index))) return ContentOffset;
        Scrolled = FindCenteringScroll(index);
        if (useGalleryMode) UpdateItemInViewRangeForGallery();
        UpdateVisibleRange(false);
        return ContentOffset;
    }

    public Tween MoveTargetToCenterAnimated(int index)
    {
        if (!CanMove(index, static (list, index) => list.MoveTargetToCenterAnimated(index))) return Tweening.After(0, static () => { });
        CenterOnChildIndex = index;
        for (var i = 0; i < rows.InUse.Count; i++)
            if (rows.InUse[i].Index == index) rows.InUse[i].OnCentered();
            else rows.InUse[i].OnLoseCentered();
        Event_OnChildCenterOn?.Invoke(index);
        var goal = FindCenteringScroll(index);
        return Glide(goal, Math.Clamp(Distance(goal), 0.05f, 0.5f));
    }

    /// <summary>The content's offset that shows an entry at the beginning or end of the view.</summary>
    public Vector2 CalculateContentPositionByIndex(int index, bool isBeginOrEnd, bool clampResult) =>
        OffsetOf(clampResult ? FindScroll(index, isBeginOrEnd) : FindFreeScroll(index, isBeginOrEnd));

    /// <summary>The content's offset that shows an entry in the middle.</summary>
    public Vector2 CalculateContentCenterOnPosition(int index) => OffsetOf(FindCenteringScroll(index));

    public virtual void OnBeginDrag(PointerData pointer)
    {
        movingTweener?.Kill();
        isTweenerMoving = false;
        for (var i = 0; i < rows.InUse.Count; i++)
            rows.InUse[i].OnLoseCentered();
    }

    public virtual void OnEndDrag(PointerData pointer)
    {
        if (CenterOnChild && dataCount > 0) MoveTargetToCenterAnimated(FindNearest(Scrolled));
    }

    /// <summary>Where one row is in the middle, the wheel brings the next one there.</summary>
    public virtual void OnScroll(PointerData pointer)
    {
        if (!CenterOnChild || dataCount <= 0) return;
        var step = Math.Sign(pointer.Scroll.X + pointer.Scroll.Y) * (geometry.IsHorizontal ? -geometry.Sign : geometry.Sign);
        // The scroll area may have moved on already.
        var from = isTweenerMoving ? CenterOnChildIndex : FindNearest(lastScrolled);
        MoveTargetToCenterAnimated(Math.Clamp(from + step, 0, dataCount - 1));
    }

    /// <param name="index">Where to.</param>
    /// <param name="move">Done with the first layout if there was none yet.</param>
    private bool CanMove(int index, Action<ListView, int> move)
    {
        Initialize();
        var canMove = dataCount >= 0 && geometry.ViewLength > 0;
        awaitedMove = canMove ? null : (move, index);
        return canMove;
    }

    /// <summary>The row that is nearest to the middle when the content is scrolled that far.</summary>
    private int FindNearest(float scrolled)
    {
        var middle = scrolled + geometry.ViewLength / 2;
        var (nearest, least) = (0, float.MaxValue);
        for (var i = 0; i < dataCount; i++)
        {
            var distance = Math.Abs(PivotOf(i) - middle);
            if (distance < least) (nearest, least) = (i, distance);
        }
        return nearest;
    }

    private float Distance(float goal) => Math.Abs(goal - Scrolled) / Math.Max(1, geometry.ViewLength);

    // Runs late in the frame, so that the rows follow before they are drawn, and also in a pause.
    private Tween Glide(float goal, float seconds)
    {
        movingTweener?.Kill();
        ScrollArea.Velocity = Vector2.Zero;
        isTweenerMoving = true;
        return movingTweener = Tweening.To(() => Scrolled, value => Scrolled = value, goal, seconds)
            .Late().Unscaled().For(Content).OnStep(MovingTweenerUpdate).OnEnd(MovingTweenerComplete);
    }

    private void MovingTweenerUpdate()
    {
        if (useGalleryMode) UpdateItemInViewRangeForGallery();
        UpdateVisibleRange(false);
    }

    // The row may only have come into view on the way.
    private void MovingTweenerComplete()
    {
        isTweenerMoving = false;
        if (rows.InUse.Find(item => item.Index == CenterOnChildIndex) is { IsCenterOn: false } centered) centered.OnCentered();
    }

    private float FindScroll(int index, bool isBeginOrEnd) => Math.Clamp(FindFreeScroll(index, isBeginOrEnd), 0, geometry.ScrollRoom);

    private float FindFreeScroll(int index, bool isBeginOrEnd)
    {
        if (dataCount <= 0) return 0;
        index = Math.Clamp(index, 0, dataCount - 1);
        if (isBeginOrEnd && useGalleryMode) return SmallestScale * geometry.Along(geometry.ItemSize) * index;
        // Before the first row and behind the last one the margin is seen as well.
        if (isBeginOrEnd) return index < geometry.PerLine ? 0 : geometry.StartOf(index);
        var isLast = index / geometry.PerLine == (dataCount - 1) / geometry.PerLine;
        return (isLast ? geometry.Along(geometry.ContentSize) : geometry.StartOf(index) + geometry.LengthOf(index)) - geometry.ViewLength;
    }

    private float PivotOf(int index) => geometry.StartOf(index) + geometry.PivotShare * geometry.LengthOf(index);

    private float FindCenteringScroll(int index)
    {
        if (dataCount <= 0) return 0;
        index = Math.Clamp(index, 0, dataCount - 1);
        if (useGalleryMode) return FindGalleryCenter(index);
        return Math.Clamp(geometry.StartOf(index) + geometry.LengthOf(index) / 2 - geometry.ViewLength / 2, 0, geometry.ScrollRoom);
    }

    /// <summary>Estimates where a row will lie once it is in the middle, when it and its neighbours have other sizes than now.</summary>
    private float FindGalleryCenter(int index)
    {
        var (view, gap, length) = (geometry.ViewLength, geometry.Along(Spacing), geometry.Along(geometry.ItemSize));
        var block = ScaleAt(0) * length;
        var neighbour = length;
        var left = index;
        while (left > 0 && block < view)
        {
            neighbour /= 2;
            for (var i = 0; i < 32; i++)
            {
                var next = GalleryItemScaleCurve.Evaluate(Math.Min(1, (gap + (block + neighbour) / 2) / (view / 2))) * length;
                if (Math.Abs(next - neighbour) <= 0.1f) break;
                neighbour = (next + neighbour) / 2;
            }
            block += 2 * gap + 2 * Math.Max(neighbour, SmallestScale * length);
            left--;
        }
        var margin = geometry.Sign > 0 ? (geometry.IsHorizontal ? padding.X : padding.W) : geometry.IsHorizontal ? padding.Z : padding.Y;
        return margin + block / 2 - view / 2 + (gap + SmallestScale * length) * left;
    }
}
