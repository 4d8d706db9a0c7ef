using System.Numerics;
using Zelk.Canvases;
using Zelk.Layouts;
using Zelk.Objects;

namespace Zelk.Tests.Canvases;

public sealed class LayoutTests : EngineTest
{
    private readonly RectTransform box;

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
        rect.SizeOffset = new(width, height);
        return rect;
    }

    /// <summary>Left, top, width and height within the box, as a picture would show them.</summary>
    private string Show(RectTransform rect)
    {
        var bounds = CanvasSpace.BoundsOf(rect);
        var outer = CanvasSpace.BoundsOf(box);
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
        if (kind.EndsWith("middle")) group.Align = new(0.5f, 0.5f);
        if (kind.EndsWith("right")) group.Align = new(1, 0);
        if (kind.EndsWith("fill"))
        {
            var row = (LineLayout)group;
            row.FitWidth = row.FitHeight = row.FillWidth = row.FillHeight = true;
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
        Assert.Equal(70, box.Height);
        b.SceneObject.SetActive(false);
        Assert.Equal(20, box.Height);
        b.SceneObject.SetActive(true);
        a.SceneObject.AddComponent<LayoutElement>().Ignore = true;
        Assert.Equal(40, box.Height);
        b.SceneObject.Destroy();
        Assert.Equal(0, box.Height);
    }

    [Fact]
    public void Sizes_travel_through_nested_groups_in_the_same_call()
    {
        box.SceneObject.AddComponent<ColumnLayout>().FitHeight = true;
        box.SceneObject.AddComponent<SizeFitter>().Height = Fit.Preferred;
        var inner = Make(box.SceneObject, "inner", 100, 10);
        inner.SceneObject.AddComponent<ColumnLayout>();
        var below = Make(box.SceneObject, "below", 100, 10);
        below.SceneObject.AddComponent<LayoutElement>().PreferredHeight = 10;
        Make(inner.SceneObject, "leaf", 100, 30);
        Assert.Equal("0,30 100x10", Show(below));
        Make(inner.SceneObject, "leaf", 100, 30);
        Assert.Equal("0,60 100x10", Show(below));
        Assert.Equal(70, box.Height);
    }

    [Fact]
    public void Stretched_rectangles_follow_the_window()
    {
        var bar = Make(box.Parent!.SceneObject, "bar", 0, 50);
        (bar.AnchorMin, bar.AnchorMax, bar.SizeOffset) = (new(0, 1), new(1, 1), new(-20, 50));
        Assert.Equal(new Vector2(700, 50), bar.Size);
        Platform.Display.PixelSize = new(1600, 900);
        Engine.StepFrames(1);
        Assert.Equal(1600 / (900 / 1280f) - 20, bar.Width, 0.1f);
        Platform.Display.PixelSize = Platform.Display.DesignSize;
    }
}
