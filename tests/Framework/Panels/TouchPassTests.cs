/*
 * Checks that a cover with UITouchPass lets taps, drags and the wheel through to the scrolling
 * list and button beneath it. Point feeds one mouse state per frame, and the test reads the
 * button's state, the log and the position of the content.
 */
using System.Numerics;
using GameFramework;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Framework.Tests.Panels;

public sealed class TouchPassTests : UITest
{
    [Fact]
    public void A_list_under_a_see_through_element_is_tapped_dragged_and_scrolled_as_if_that_were_not_there()
    {
        // Makes canvas units and pixels equal, so a pointer moved by 80 should shift the content
        // by exactly 80.
        Display.PixelSize = Display.DesignSize;
        var list = Rect("list", GameNode.TipsDynamicUIContainer, 200, 200);
        list.AddComponent<Image>();
        // Content of 1000 in a view of 200 leaves 800 to scroll, so the drag doesn't reach the
        // end; without inertia and elasticity nothing else moves it.
        var content = Rect("content", list.Transform, 200, 1000);
        var area = list.AddComponent<ScrollArea>();
        area.Content = (RectTransform)content.Transform;
        (area.HasInertia, area.IsElastic) = (false, false);
        var row = Rect("row", content.Transform, 200, 1000);
        row.AddComponent<Image>();
        var button = row.AddComponent<Button>();
        button.OnClick.AddListener(() => Log.Add("click"));
        var cover = Rect("cover", GameNode.TipsDynamicUIContainer, 200, 200);
        cover.AddComponent<Image>();
        cover.AddComponent<UITouchPass>();
        Engine.StepFrames(1);

        Point(0, true);
        Assert.True(button.IsPressed);
        Point(0, false);
        Assert.Equal(("click", false), (TakeLog(), button.IsPressed));

        var start = area.Content.AnchoredPosition.Y;
        Point(0, true);
        Point(50, true);
        // Once the drag begins, the button must let go, or the release would log a click.
        Assert.False(button.IsPressed);
        Point(80, true);
        Point(80, false);
        Assert.Equal(80, area.Content.AnchoredPosition.Y - start);
        Point(80, false, wheel: 1);
        Assert.NotEqual(80, area.Content.AnchoredPosition.Y - start);
        Assert.Equal("", TakeLog());
    }

    private static void Point(float y, bool isDown, float wheel = 0)
    {
        // A new input frame opens before the report, and the engine then handles it, so every call
        // is a frame of its own.
        InputState.BeginFrame();
        InputState.Report(new(PointerData.Mouse, CanvasSpace.ToScreen(new(0, y)), isDown, new Vector2(0, wheel)));
        Engine.StepFrames(1);
    }
}
