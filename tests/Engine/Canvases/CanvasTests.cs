using System.Numerics;
using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Tests.Canvases;

public sealed class CanvasTests : EngineTest
{
    private static Canvas MakeCanvas(string name, int order)
    {
        var made = SceneObject.CreateRect(name);
        var canvas = made.AddComponent<Canvas>();
        canvas.SortingOrder = order;
        return canvas;
    }

    private static Image MakeImage(Component parent, string name, Vector2 at, uint color = 0xFFFFFFFF)
    {
        var made = SceneObject.CreateRect(name);
        made.Transform.SetParent(parent.Transform);
        var image = made.AddComponent<Image>();
        image.Rect.AnchoredPosition = at;
        image.Color = Color.FromPacked(color);
        return image;
    }

    private string Drawn()
    {
        Engine.StepFrames(1);
        var colors = new List<string>();
        foreach (var vertex in CanvasSystem.Draw().Vertices)
            if (colors.Count == 0 || colors[^1] != vertex.Color.ToString("X8"))
                colors.Add(vertex.Color.ToString("X8"));
        return string.Join(' ', colors);
    }

    [Fact]
    public void Canvases_are_drawn_by_their_order_and_a_still_screen_is_drawn_once()
    {
        var top = MakeCanvas("top", 20);
        var bottom = MakeCanvas("bottom", 10);
        MakeImage(top, "a", default, 0xFF000001);
        var b = MakeImage(bottom, "b", default, 0xFF000002);
        var inner = MakeImage(bottom, "inner", default, 0xFF000003);
        Assert.Equal("FF000002 FF000003 FF000001", Drawn());
        var version = CanvasSystem.Draw().Version;
        Engine.StepFrames(3);
        Assert.Equal(version, CanvasSystem.Draw().Version);

        bottom.SortingOrder = 30;
        b.Transform.SiblingIndex = 5;
        Assert.Equal("FF000001 FF000003 FF000002", Drawn());

        var own = inner.SceneObject.AddComponent<Canvas>();
        (own.OverrideSorting, own.SortingOrder) = (true, 5);
        Assert.Equal("FF000003 FF000001 FF000002", Drawn());
        inner.SceneObject.SetActive(false);
        Assert.Equal("FF000001 FF000002", Drawn());
    }

    [Fact]
    public void Groups_fade_what_is_below_them()
    {
        var canvas = MakeCanvas("canvas", 0);
        var image = MakeImage(canvas, "a", default);
        image.SceneObject.AddComponent<CanvasGroup>().Alpha = 0.5f;
        var inner = MakeImage(image, "inner", default);
        var group = inner.SceneObject.AddComponent<CanvasGroup>();
        group.Alpha = 0.5f;
        Assert.Equal("80FFFFFF 40FFFFFF", Drawn());
        group.Alpha = 0;
        Assert.Equal("80FFFFFF", Drawn());
    }

    [Fact]
    public void Pointers_hit_the_frontmost_thing_that_is_to_be_hit()
    {
        var back = MakeCanvas("back", 0);
        var front = MakeCanvas("front", 1);
        MakeImage(back, "wide", default).Rect.Size = new(400);
        var turned = MakeImage(front, "turned", new(100, 0));
        turned.Transform.LocalAngles = new(0, 0, 45);
        var window = MakeImage(front, "window", new(-200, 0));
        window.SceneObject.AddComponent<ClipArea>();
        MakeImage(window, "clipped", new(60, 0));

        Assert.Equal("turned", Hit(100, 0));
        Assert.Equal("turned", Hit(165, 0));
        Assert.Equal("wide", Hit(145, 45));
        Assert.Equal("clipped", Hit(-155, 0));
        Assert.Equal("wide", Hit(-145, 0));
        Assert.Null(Hit(300, 300));

        turned.RaycastTarget = false;
        Assert.Equal("wide", Hit(100, 0));
        window.SceneObject.AddComponent<CanvasGroup>().BlocksRaycasts = false;
        Assert.Equal("wide", Hit(-155, 0));
        back.TakesInput = false;
        Assert.Null(Hit(100, 0));

        static string? Hit(float x, float y) => CanvasSystem.FindHit(CanvasSpace.ToScreen(new(x, y)))?.Name;
    }

    [Theory]
    [InlineData(FillMethod.Horizontal, 0, 0.25f, 0.25f)]
    [InlineData(FillMethod.Vertical, 1, 0.7f, 0.7f)]
    [InlineData(FillMethod.Radial90, 2, 0.5f, 0.5f)]
    [InlineData(FillMethod.Radial180, 1, 0.5f, 0.5f)]
    [InlineData(FillMethod.Radial360, 0, 0.75f, 0.75f)]
    [InlineData(FillMethod.Radial360, 0, float.NaN, 0f)]
    public void A_filled_image_covers_its_share(FillMethod method, int origin, float amount, float share)
    {
        var image = MakeImage(MakeCanvas("canvas", 0), "bar", default);
        image.Rect.Size = new(200);
        (image.Kind, image.FillMethod, image.FillOrigin, image.FillAmount) = (ImageKind.Filled, method, origin, amount);
        Engine.StepFrames(1);
        var list = CanvasSystem.Draw();
        var area = 0f;
        for (var i = 0; i < list.Indices.Length; i += 3)
        {
            var a = list.Vertices[list.Indices[i]].Position;
            area += Vector3.Cross(list.Vertices[list.Indices[i + 1]].Position - a, list.Vertices[list.Indices[i + 2]].Position - a).Length() / 2;
        }
        Assert.Equal(share, area / 40000, 0.002f);
    }

    [Fact]
    public void A_click_needs_press_and_release_and_a_dragged_list_takes_it_away()
    {
        var canvas = MakeCanvas("canvas", 0);
        var list = MakeImage(canvas, "list", default);
        list.Rect.Size = new(400);
        var dragged = list.SceneObject.AddComponent<Witness>();
        var row = MakeImage(list, "row", default);
        var pressed = row.SceneObject.AddComponent<Clicked>();

        Point(0, 0, true);
        Point(3, 0, true);
        Point(3, 0, false);
        Assert.Equal("down up click", pressed.Said);
        Assert.Equal("", dragged.Said);

        Point(0, 0, true);
        Point(0, 30, true);
        Point(0, 300, true);
        Point(0, 300, false);
        Assert.Equal("down up click down up", pressed.Said);
        Assert.Equal("begin drag drag end", dragged.Said);

        static void Point(float x, float y, bool isDown)
        {
            InputState.BeginFrame();
            InputState.Report(new(PointerData.Mouse, CanvasSpace.ToScreen(new(x, y)), isDown));
            Engine.StepFrames(1);
        }
    }

    private abstract class Speaker : Component
    {
        public string Said { get; private set; } = "";

        protected void Say(string word) => Said += Said.Length == 0 ? word : " " + word;
    }

    private sealed class Clicked : Speaker, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler
    {
        public void OnPointerDown(PointerData pointer) => Say("down");
        public void OnPointerUp(PointerData pointer) => Say("up");
        public void OnPointerClick(PointerData pointer) => Say("click");
    }

    private sealed class Witness : Speaker, IBeginDragHandler, IDragHandler, IEndDragHandler
    {
        public void OnBeginDrag(PointerData pointer) => Say("begin");
        public void OnDrag(PointerData pointer) => Say("drag");
        public void OnEndDrag(PointerData pointer) => Say("end");
    }
}
