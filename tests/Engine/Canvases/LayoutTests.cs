/*
 * Checks the sizes and places that layouts give to rectangles in a box of 300 by 200, mostly
 * without stepping a frame, since reading a size or bounds must already give the solved result.
 * Make adds rectangles and Show turns their bounds into text measured from the box's top left
 * corner. Alongside the worked examples, a long random test changes a tree through Change, reads
 * it, marks everything as changed and expects the same values again.
 */
using System.Numerics;
using Zelk.Canvases;
using Zelk.Layouts;
using Zelk.Objects;
using Zelk.Texts;

namespace Zelk.Tests.Canvases;

public sealed class LayoutTests : EngineTest
{
    private readonly RectTransform box;

    /// <summary>
    /// The box is made here and not in a field initialiser, because initialisers run before the
    /// base constructor, which resets the engine.
    /// </summary>
    public LayoutTests()
    {
        var canvas = SceneObject.CreateRect("canvas");
        canvas.AddComponent<Canvas>();
        box = Make(canvas, "box", 300, 200);
    }

    private static RectTransform Make(SceneObject parent, string name, float width, float height)
    {
        var made = SceneObject.CreateRect(name);
        made.Transform.SetParent(parent.Transform);
        var rect = (RectTransform)made.Transform;
        // While both anchors lie on one point the offset is the size itself; only when they are
        // apart does it add to the stretch between them.
        rect.SizeOffset = new(width, height);
        return rect;
    }

    /// <summary>Left, top, width and height within the box, as a picture would show them.</summary>
    private string Show(RectTransform rect)
    {
        var bounds = CanvasSpace.BoundsOf(rect);
        var outer = CanvasSpace.BoundsOf(box);
        // Y grows upwards, so the distance from the top is the box's upper edge minus the
        // rectangle's.
        return $"{bounds.Min.X - outer.Min.X:0.#},{outer.Max.Y - bounds.Max.Y:0.#} {bounds.Width:0.#}x{bounds.Height:0.#}";
    }

    [Theory]
    [InlineData("row", "10,10 50x20 | 65,10 100x40")]
    [InlineData("row middle", "72.5,90 50x20 | 127.5,80 100x40")]
    [InlineData("row fill", "10,10 137.5x180 | 152.5,10 137.5x180")]
    [InlineData("column", "10,10 50x20 | 10,35 100x40")]
    [InlineData("column right", "240,10 50x20 | 190,35 100x40")]
    [InlineData("grid", "10,10 60x30 | 75,10 60x30")]
    public void Groups_place_their_children_at_once(string kind, string expected)
    {
        // The children exist before the group does, so adding the group has to arrange what is
        // already there.
        var a = Make(box.SceneObject, "a", 50, 20);
        var b = Make(box.SceneObject, "b", 100, 40);
        LayoutGroup group = kind.Split(' ')[0] switch
        {
            "row" => box.SceneObject.AddComponent<RowLayout>(),
            "column" => box.SceneObject.AddComponent<ColumnLayout>(),
            _ => box.SceneObject.AddComponent<GridLayout>(),
        };
        group.Margins = new(10);
        if (group is LineLayout line) line.Spacing = 5;
        if (group is GridLayout grid) (grid.CellSize, grid.Spacing) = (new(60, 30), new(5));
        // For the row, 300 - 20 - 155 leaves 125 across and half of it, 62.5, goes in front: a
        // starts at 72.5. Each child is centred in height by itself, giving 90 and 80.
        if (kind.EndsWith("middle")) group.Align = new(0.5f, 0.5f);
        // The second part of Align counts from the top, so (1, 0) is the upper right: a starts at
        // 300 - 10 - 50 = 240.
        if (kind.EndsWith("right")) group.Align = new(1, 0);
        if (kind.EndsWith("fill"))
        {
            var row = (LineLayout)group;
            row.FitWidth = row.FitHeight = row.FillWidth = row.FillHeight = true;
            // Equal preferred widths make the shares equal: 280 - 5 - 40 leaves 235, half of which
            // on top of 20 is 137.5.
            foreach (var child in new[] { a, b }) child.SceneObject.AddComponent<LayoutElement>().PreferredWidth = 20;
        }
        Assert.Equal(expected, $"{Show(a)} | {Show(b)}");
    }

    [Fact]
    public void A_fitted_box_follows_its_content_through_every_change()
    {
        var column = box.SceneObject.AddComponent<ColumnLayout>();
        column.Spacing = 10;
        box.SceneObject.AddComponent<SizeFitter>().Height = Fit.Preferred;
        Assert.Equal(0, box.Height);
        var a = Make(box.SceneObject, "a", 50, 20);
        var b = Make(box.SceneObject, "b", 50, 40);
        // 20 + 10 + 40: the spacing lies between children only.
        Assert.Equal(70, box.Height);
        a.Height = 30;
        Assert.Equal("0,40 50x40", Show(b));
        b.SceneObject.SetActive(false);
        // A hidden child takes its spacing along, so 30 is left and not 40.
        Assert.Equal(30, box.Height);
        b.SceneObject.SetActive(true);
        a.SceneObject.AddComponent<LayoutElement>().Ignore = true;
        Assert.Equal(40, box.Height);
        b.SceneObject.Destroy();
        // The remaining child is ignored, and the destroyed one must stop counting within this
        // same call, without a frame in between.
        Assert.Equal(0, box.Height);
    }

    [Fact]
    public void Sizes_are_right_inside_the_call_that_activates_an_object()
    {
        (box.SceneObject.AddComponent<ColumnLayout>().FitWidth, box.SceneObject.GetComponent<ColumnLayout>()!.FillWidth) = (true, true);
        var hidden = Make(box.SceneObject, "hidden", 10, 10);
        hidden.SceneObject.SetActive(false);
        var reader = hidden.SceneObject.AddComponent<SizeReader>();
        // Reading the width here settles the layout while the child is hidden, so that switching
        // it on must itself cause a new solution.
        Assert.Equal(300, box.Width);
        hidden.SceneObject.SetActive(true);
        // Only the width is fitted, so the height stays at its 10. A width of 10 would mean that
        // OnCreated ran before the layout was solved.
        Assert.Equal(new Vector2(300, 10), reader.Read);
    }

    [Fact]
    public void Texts_that_wrap_push_down_what_follows()
    {
        box.SceneObject.AddComponent<SizeFitter>().Height = Fit.Preferred;
        var column = box.SceneObject.AddComponent<ColumnLayout>();
        column.FitWidth = column.FitHeight = column.FillWidth = true;
        var text = Make(box.SceneObject, "text", 10, 10).SceneObject.AddComponent<Label>();
        (text.Wrap, text.Text) = (true, "All of this fits into one line");
        var below = Make(box.SceneObject, "below", 10, 10);
        // At 1000 the text fits into one line, so this is the height of a single line whatever the
        // font.
        var line = text.PreferredHeightAt(1000);
        box.Width = 1000;
        // The rectangle below is 10 high and placed by its middle, hence 5 more than the line
        // above it.
        Assert.Equal(-line - 5, below.AnchoredPosition.Y, 0.01f);
        // At 60 percent of its full width the text needs exactly two lines, and the box grows to
        // hold both and the 10 below.
        box.Width = text.PreferredWidth * 0.6f;
        Assert.Equal(2 * line + 10, box.Height, 0.01f);
        text.Text = "";
        // An empty text takes no height at all, not even that of a line.
        Assert.Equal(10, box.Height);
    }

    [Theory]
    [InlineData(AspectFit.Height, "300x150")]
    [InlineData(AspectFit.Width, "400x200")]
    [InlineData(AspectFit.Inside, "300x150")]
    [InlineData(AspectFit.Cover, "400x200")]
    public void Pictures_keep_their_proportions(AspectFit mode, string expected)
    {
        var picture = Make(box.SceneObject, "picture", 300, 200);
        var fitter = picture.SceneObject.AddComponent<AspectFitter>();
        (fitter.Mode, fitter.Ratio) = (mode, 2);
        // At a ratio of 2, a width of 300 asks for a height of 150 and a height of 200 for a width
        // of 400. Inside takes the pair that fits into the box, Cover the one that leaves no gap.
        Assert.Equal(expected, $"{picture.Width}x{picture.Height}");
        if (mode != AspectFit.Cover) return;
        // Cover has to follow its parent: the new width of 1000 needs a height of 500, since 400
        // by 200 would leave the sides bare.
        box.Size = new(1000, 200);
        Assert.Equal(new Vector2(1000, 500), picture.Size);
    }

    [Fact]
    public void Other_anchors_leave_a_rectangle_where_it_is()
    {
        var rect = Make(box.SceneObject, "rect", 50, 20);
        (rect.AnchoredPosition, rect.Pivot) = (new(30, 40), new(0, 1));
        var shown = Show(rect);
        rect.MoveAnchors(new(0, 0.5f), new(1, 1));
        Assert.Equal(shown, Show(rect));
        box.Width += 100;
        // The anchors now span the box's full width, so its 100 more are added to the 50.
        Assert.Equal(150, rect.Width);
    }

    /// <summary>Whatever changes, in whatever order, only the changed layouts are solved: the result must be that of solving all.</summary>
    [Fact]
    public void Solving_what_changed_gives_what_solving_all_would_give()
    {
        // A fixed seed repeats the same changes on each run, so a failing round can be found
        // again.
        var random = new Random(7);
        var rects = new List<RectTransform> { box };
        for (var round = 0; round < 3000; round++)
        {
            var rect = rects[random.Next(rects.Count)];
            Change(rect, random, rects);
            if (random.Next(3) != 0) continue;
            // Destroyed rectangles leave the list before one is picked for reading.
            rects.RemoveAll(gone => !gone.IsAlive());
            // One size is read at a random moment, so that solving also happens between changes
            // and not only ahead of a comparison.
            _ = rects[random.Next(rects.Count)].Size;
            if (random.Next(5) != 0) continue;
            var shown = rects.FindAll(each => each.SceneObject.IsActiveInTree);
            var lazily = shown.ConvertAll(Show);
            // The values in lazily must be taken before this; afterwards everything is solved anew
            // and there is nothing left to compare with.
            shown.ForEach(LayoutSolver.Mark);
            Assert.Equal(shown.ConvertAll(Show), lazily);
        }
        Assert.True(rects.Count > 10);
    }

    /// <summary>
    /// Makes one random change. The conditions on the cases keep the tree usable for the
    /// comparison: the box stays, and no rectangle gets two rows or columns.
    /// </summary>
    private static void Change(RectTransform rect, Random random, List<RectTransform> rects)
    {
        var thing = rect.SceneObject;
        switch (random.Next(13))
        {
            case 0 or 1 when rects.Count < 40: rects.Add(Make(thing, "new", random.Next(10, 100), random.Next(10, 100))); break;
            case 2: rect.Size = new(random.Next(10, 300), random.Next(10, 300)); break;
            case 3: rect.Height = random.Next(10, 100); break;
            // Everything else hangs below the box, so hiding it would leave nothing to compare.
            case 4 when rect.SceneObject.Name != "box": thing.SetActive(!thing.IsActive); break;
            case 5: rect.SiblingIndex = random.Next(5); break;
            case 6 when thing.GetComponent<LayoutGroup>() is LineLayout line:
                line.Spacing = random.Next(10);
                (line.FitWidth, line.FitHeight, line.FillWidth) = (random.Next(2) == 0, random.Next(2) == 0, random.Next(2) == 0);
                line.Enabled = random.Next(4) != 0;
                break;
            // Reached only when the guarded case above found no row or column, so a second one is
            // never added.
            case 6:
                if (random.Next(2) == 0) thing.AddComponent<ColumnLayout>();
                else thing.AddComponent<RowLayout>();
                break;
            // An AspectFitter rules out a new SizeFitter here, and below an AspectFitter stays off
            // beside a SizeFitter, so the two do not contend for one size.
            case 7 when thing.GetComponent<AspectFitter>() == null:
                var fitter = thing.GetComponent<SizeFitter>() ?? thing.AddComponent<SizeFitter>();
                (fitter.Width, fitter.Height) = ((Fit)random.Next(3), (Fit)random.Next(3));
                break;
            case 8:
                var element = thing.GetComponent<LayoutElement>() ?? thing.AddComponent<LayoutElement>();
                (element.PreferredWidth, element.FlexibleHeight, element.Ignore) = (random.Next(-1, 100), random.Next(-1, 2), random.Next(5) == 0);
                break;
            // Each axis is either pinned to the parent's lower edge or stretched over all of it.
            case 9: (rect.AnchorMin, rect.AnchorMax) = (default, new(random.Next(2), random.Next(2))); break;
            case 10:
                var label = thing.GetComponent<Label>() ?? thing.AddComponent<Label>();
                (label.Wrap, label.Text) = (true, new string('w', random.Next(9)) + " and more");
                break;
            case 11:
                var aspect = thing.GetComponent<AspectFitter>() ?? thing.AddComponent<AspectFitter>();
                (aspect.Mode, aspect.Ratio, aspect.Enabled) = ((AspectFit)random.Next(4), random.Next(1, 4), !thing.GetComponent<SizeFitter>().IsAlive());
                break;
            // Only a rectangle without children is destroyed, so no other entry of the list dies
            // along with it.
            case 12 when rects.Count > 20 && rect.SceneObject.Name != "box" && rect.ChildCount == 0: thing.Destroy(); break;
        }
    }

    private sealed class SizeReader : Component
    {
        public Vector2 Read { get; private set; }

        /// <summary>
        /// Keeps the size as it is during creation, which waits until the object is first active; a
        /// later look could not show what the component met.
        /// </summary>
        protected override void OnCreated() => Read = ((RectTransform)Transform).Size;
    }

    [Fact]
    public void Stretched_rectangles_follow_the_window()
    {
        var bar = Make(box.Parent!.SceneObject, "bar", 0, 50);
        (bar.AnchorMin, bar.AnchorMax, bar.SizeOffset) = (new(0, 1), new(1, 1), new(-20, 50));
        // The canvas is 720 wide at the design size, and the offset takes 20 from it.
        Assert.Equal(new Vector2(700, 50), bar.Size);
        Platform.Display.PixelSize = new(1600, 900);
        Engine.StepFrames(1);
        // The lower window is scaled by its height: 900 / 1280 is about 0.703, which makes the
        // canvas 2275.6 wide and the bar 2255.6.
        Assert.Equal(1600 / (900 / 1280f) - 20, bar.Width, 0.1f);
        Platform.Display.PixelSize = Platform.Display.DesignSize;
    }
}
