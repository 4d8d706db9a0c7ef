/*
 * Drives a ListView through jumps, drags, wheel turns, resizing and changes of its row count.
 * MakeList builds each list under a window of 200 by 200 and hands back a function that reads the
 * indices of the rows in use at the time of the call. Row lengths follow from the index alone, so
 * each expected offset can be worked out by hand. Offsets that come out of a glide or a sum of
 * floats are compared through Near.
 */
using System.Numerics;
using GameFramework;
using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Framework.Tests.Widgets;

public sealed class ListTests : UITest
{
    private const int Count = 50;

    // Rows 20, 30 and 40 long in turn and 10 apart behind a window of 200: row 20 begins at 790 and ends at 830.
    [Theory]
    [InlineData(ListDirection.TopToBottom, 0, 790)]
    [InlineData(ListDirection.BottomToTop, 0, -790)]
    [InlineData(ListDirection.LeftToRight, -790, 0)]
    [InlineData(ListDirection.RightToLeft, 790, 0)]
    public void Lists_jump_center_and_snap_in_all_directions(ListDirection direction, float x, float y)
    {
        // The first window ends at 200 and row 5 begins at 190, so six rows show. After the jump
        // the window ends at 990, just where row 25 begins: a row that only touches the edge is
        // shown too.
        var (list, shown) = MakeList(direction);
        // A unit vector along the scroll direction, so one distance serves all four cases: for
        // BottomToTop it is (0, -1).
        var way = Vector2.Normalize(new(x, y));
        Assert.Equal([0, 1, 2, 3, 4, 5], shown());

        Assert.Equal(new Vector2(x, y), list.MoveToTargetPosition(20, true));
        Assert.Equal([20, 21, 22, 23, 24, 25], shown());

        // Row 20 has its middle at 810, and half the window is 100, which gives 710.
        Assert.Equal(way * (810 - 100), list.MoveTargetToCenter(20));

        Assert.Equal(Vector2.Zero, list.MoveToTargetPosition(0, true));
        // All rows and gaps are 1980 long.
        Assert.Equal(way * (1980 - 200), list.MoveToTargetPosition(Count - 1, false), new Near());
        // With false the row's end meets the far edge of the window, 830 - 200 = 630; with true
        // its start meets the near edge.
        Assert.Equal(way * (830 - 200), list.MoveToTargetPosition(20, false), new Near());

        // Let go between two rows, the nearer one glides to the middle.
        list.Content.AnchoredPosition = way * (810 - 100 + 17);
        // The window's middle is at 827 here, 17 from the middle of row 20 and 23 from that of row
        // 21 at 850, so row 20 wins.
        list.OnEndDrag(new PointerData(0));
        Engine.StepFrames(40);
        Assert.Equal(way * (810 - 100), list.ContentOffset, new Near());
        Assert.Equal(20, list.ItemList.Single(row => row.IsCenterOn).Index);
    }

    [Fact]
    public void A_list_that_was_sent_to_a_row_before_it_had_any_shows_it_with_the_first()
    {
        // The jump is asked for while the list is empty. It has to be kept until Refresh brings
        // the rows, and then decide the first offset.
        var (list, shown) = MakeList(ListDirection.TopToBottom, before: static list => list.MoveToTargetPosition(20, true));
        Assert.Equal(790, list.ContentOffset.Y);
        Assert.Equal(20, shown()[0]);
    }

    [Fact]
    public void A_list_of_ten_thousand_rows_scrolls_without_garbage()
    {
        // Each pass moves 300 times by 35, or 10500 in all, which is over 250 rows at 40 for a row
        // and its gap on average. Rows must therefore be reused: new ones would show in the
        // allocated bytes and in the child count.
        var (list, shown) = MakeList(ListDirection.TopToBottom, 10_000);
        // Once to make what is made for good; then the best of three, as the runtime itself sometimes takes some.
        Scroll();
        Assert.InRange(Enumerable.Range(0, 3).Min(_ => Garbage()), 0, 100);
        Assert.InRange(list.Content.ChildCount, shown().Length, 12);

        long Garbage()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Scroll();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        void Scroll()
        {
            list.MoveToTargetPosition(0, true);
            for (var i = 0; i < 300; i++)
            {
                list.Content.AnchoredPosition += new Vector2(0, 35);
                Engine.StepFrames(1);
            }
        }
    }

    [Theory]
    [InlineData(50, 3, 0, "0 1 2")]
    [InlineData(50, 0, 0, "")]
    [InlineData(3, 50, 0, "0 1 2 3 4 5")]
    public void A_list_shows_only_what_there_is(int before, int after, float offset, string expected)
    {
        // The list stands at its end before the count changes. Three rows are only 110 long, less
        // than the window, so the offset must fall back from 1780 to 0 instead of leaving the view
        // empty.
        var (list, shown) = MakeList(ListDirection.TopToBottom, before);
        list.MoveToTargetPosition(before - 1, false);
        list.Refresh(after);
        if (after > before) list.MoveToTargetPosition(0, true);
        Assert.Equal(offset, list.ContentOffset.Y);
        Assert.Equal(expected, string.Join(' ', shown()));
        Assert.Equal(shown().Length, list.ItemList.Count);
    }

    [Fact]
    public void A_list_fills_a_view_that_grew_and_keeps_its_row_in_the_middle()
    {
        var (list, shown) = MakeList(ListDirection.TopToBottom);
        list.MoveTargetToCenter(20);
        ((RectTransform)list.Transform).Size = new(200, 400);
        Engine.StepFrames(2);
        // In a window of 400 the middle lies 200 from the edge, so the offset becomes 610. The
        // window then runs to 1010, from row 15 (600 to 620) to row 25 (990 to 1020).
        Assert.Equal(810 - 200, list.ContentOffset.Y);
        Assert.Equal((15, 25), (shown()[0], shown()[^1]));
    }

    [Theory]
    [InlineData(ListDirection.TopToBottom, 21)]
    [InlineData(ListDirection.BottomToTop, 19)]
    [InlineData(ListDirection.LeftToRight, 21)]
    [InlineData(ListDirection.RightToLeft, 19)]
    public void The_wheel_brings_the_next_row_to_the_middle(ListDirection direction, int expected)
    {
        var (list, _) = MakeList(direction);
        list.SceneObject.AddComponent<Canvases.Image>();
        list.MoveTargetToCenter(20);
        Engine.StepFrames(1);
        InputState.BeginFrame();
        // One notch is reported for a single frame, then a new input frame begins and 40 steps let
        // the glide end. The same notch leads to row 21 or to row 19, as the indices run the other
        // way in the two reversed directions.
        InputState.Report(new(PointerData.Mouse, Display.PixelSize / 2, false, new(0, -1)));
        Engine.StepFrames(1);
        InputState.BeginFrame();
        Engine.StepFrames(40);
        Assert.Equal(expected, list.ItemList.Single(row => row.IsCenterOn).Index);
        Assert.Equal(list.CalculateContentCenterOnPosition(expected), list.ContentOffset, new Near());
    }

    private (ListView List, Func<int[]> Shown) MakeList(ListDirection direction, int count = Count, Action<ListView>? before = null)
    {
        var root = Rect("list", GameNode.TipsDynamicUIContainer, 200, 200);
        // The list stays inactive until its direction, template and sizes are set, so that it
        // first becomes active with all of them in place.
        root.SetActive(false);
        var content = Rect("content", root.Transform);
        root.AddComponent<ScrollArea>().Content = (RectTransform)content.Transform;
        var template = Rect("row", root.Transform, 30, 30);
        template.AddComponent<ListViewItem>();
        var list = root.AddComponent<ListView>();
        (list.Direction, list.Spacing, list.ItemTemplate, list.CenterOnChild) = (direction, new(10), template, true);
        // Lengths repeat every three rows: index 20 leaves 2, which gives 20 + 2 * 10 = 40.
        list.Event_OnCalculateItemSize += static index => new(20 + index % 3 * 10);
        before?.Invoke(list);
        // A list may be filled before it was ever seen.
        list.Refresh(count);
        root.SetActive(true);
        Engine.StepFrames(1);
        return (list, () => [.. list.ItemList.Select(row => row.Index)]);
    }

    private sealed class Near : IEqualityComparer<Vector2>
    {
        public bool Equals(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.5f;

        /// <summary>
        /// Two vectors that count as equal must share a hash, and closeness can't be hashed, so all
        /// get the same one.
        /// </summary>
        public int GetHashCode(Vector2 value) => 0;
    }
}
