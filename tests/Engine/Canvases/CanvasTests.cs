/*
 * Builds small canvases in code, lets the engine step a frame and reads the draw list or the hit
 * test that comes of it. MakeCanvas and MakeImage set up the scene, and Drawn boils the vertices
 * down to a row of colours, so an image's colour stands for its place in the drawing order. Other
 * tests look at the commands of the same list for materials, clips and fades. One long test makes
 * random changes through Change and compares the partly renewed picture with a fully renewed one.
 */
using System.Numerics;
using System.Text;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;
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

    /// <summary>
    /// The size is left alone, which gives 100 by 100 around the given position; the clip windows,
    /// fades and hits expected below are worked out from that.
    /// </summary>
    private static Image MakeImage(Component parent, string name, Vector2 at, uint color = 0xFFFFFFFF)
    {
        var made = SceneObject.CreateRect(name);
        made.Transform.SetParent(parent.Transform);
        var image = made.AddComponent<Image>();
        image.Rect.AnchoredPosition = at;
        image.Color = Color.FromPacked(color);
        return image;
    }

    /// <summary>
    /// Neighbouring vertices of one colour become one entry, so a quad counts once, but two images
    /// of the same colour in a row cannot be told apart. Alpha is the first pair of digits: white
    /// at half alpha reads 80FFFFFF.
    /// </summary>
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
        // Order 10 comes before 20 although its canvas was made later; within a canvas, siblings
        // follow in the order they were added.
        Assert.Equal("FF000002 FF000003 FF000001", Drawn());
        var version = CanvasSystem.Draw().Version;
        Engine.StepFrames(3);
        // The version is the sign of a new drawing: three frames without a change must leave it as
        // it was.
        Assert.Equal(version, CanvasSystem.Draw().Version);

        bottom.SortingOrder = 30;
        // There are only two siblings, so an index of 5 puts b last, and it is now drawn over
        // inner.
        b.Transform.SiblingIndex = 5;
        Assert.Equal("FF000001 FF000003 FF000002", Drawn());

        // With its own order of 5, inner leaves its parent's place at 30 and comes before the
        // canvas of order 20 as well.
        var own = inner.SceneObject.AddComponent<Canvas>();
        (own.OverrideSorting, own.SortingOrder) = (true, 5);
        Assert.Equal("FF000003 FF000001 FF000002", Drawn());
        inner.SceneObject.SetActive(false);
        Assert.Equal("FF000001 FF000002", Drawn());
    }

    [Fact]
    public void A_graphic_builds_its_mesh_only_when_it_changed_itself()
    {
        var panel = MakeImage(MakeCanvas("canvas", 0), "panel", default);
        // The counter sits beside the Image on one object, so it goes through the same moves and
        // switches as a real graphic.
        var counter = MakeImage(panel, "counter", default).SceneObject.AddComponent<BuildCounter>();
        Drawn();
        panel.Rect.AnchoredPosition = new(100, 0);
        panel.Transform.LocalScale = new(2);
        Drawn();
        panel.SceneObject.SetActive(false);
        panel.SceneObject.SetActive(true);
        Drawn();
        // Moving, scaling and switching the parent may place the mesh anew but must not rebuild
        // it, so the count is still that of the first drawing.
        Assert.Equal(1, counter.Count);
        counter.Color = Color.Black;
        Drawn();
        counter.Rect.Width = 20;
        Drawn();
        // The colour and the width each cost one build on top of the first, which makes 3.
        Assert.Equal(3, counter.Count);
    }

    private sealed class BuildCounter : Graphic
    {
        public int Count { get; private set; }

        protected override void BuildMesh(GraphicMesh mesh) => Count++;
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
        // Alphas multiply down the tree: 0.5 gives 80, and 0.5 * 0.5 = 0.25 gives 40.
        Assert.Equal("80FFFFFF 40FFFFFF", Drawn());
        group.Alpha = 0;
        // At alpha zero the image adds no vertices at all, rather than invisible ones.
        Assert.Equal("80FFFFFF", Drawn());
    }

    [Fact]
    public void Effects_lie_between_canvases_and_fade_and_end_with_what_is_around_them()
    {
        var panel = MakeCanvas("panel", 1000);
        MakeImage(MakeCanvas("bars", 1001), "bar", default, 0xFF000002);
        var list = MakeImage(panel, "list", default, 0xFF000001);
        var spark = MakeImage(list, "row", new(60, 0)).SceneObject;
        // The row's own picture is switched off, so its white does not show up between the colours
        // that are compared.
        spark.GetComponent<Image>()!.Enabled = false;
        spark.AddComponent<Spark>();
        Assert.Equal("FF000001 FF000003 FF000002", Drawn());

        list.SceneObject.AddComponent<ClipArea>();
        list.SceneObject.AddComponent<CanvasGroup>().Alpha = 0.5f;
        Assert.Equal("80000001 80000003 FF000002", Drawn());
        // The list is 100 wide around the middle of the screen, hence -50 to 50 both ways.
        Assert.Equal(new Rect(-50, -50, 100, 100), CanvasSystem.Draw().Commands[0].Clip?.Window);
        spark.AddComponent<ClipArea>();
        Drawn();
        // Clips intersect: the row reaches from 10 to 110 and the list ends at 50, which leaves 10
        // to 50, a width of 40. Command 1 is the spark's, after the list's own.
        Assert.Equal(new Rect(10, -50, 40, 100), CanvasSystem.Draw().Commands[1].Clip?.Window);
        // The spark takes its order from the canvas around it, so it has to move behind the bars
        // together with the list.
        panel.SortingOrder = 2000;
        Assert.Equal("FF000002 80000001 80000003", Drawn());
    }

    private sealed class Spark : Component, IFlat
    {
        /// <summary>
        /// Layer and order are asked of the surrounding canvas at each call, so the effect follows
        /// when that canvas is sorted anew. Without a canvas above it this fails.
        /// </summary>
        public int SortingLayer => Canvas.Of(Transform)!.SortingLayer;

        public int SortingOrder => Canvas.Of(Transform)!.SortingOrder;

        public void Draw(DrawList list, Camera? camera)
        {
            list.Use(Texture.White, Material.Default);
            // One value fills all the corners; they lie on one point, since only the colour is
            // looked at.
            list.AddTriangles(3).Fill(new(default, default, 0xFF000003));
        }
    }

    [Fact]
    public void A_control_that_is_off_is_gray_with_all_that_belongs_to_it()
    {
        var button = MakeImage(MakeCanvas("canvas", 0), "button", default).SceneObject.AddComponent<Button>();
        var inner = MakeImage(MakeImage(button, "caption", default), "inner", default).SceneObject.AddComponent<Button>();
        // Neighbours of the same material share a command, so three images give the name just
        // once.
        Assert.Equal("Default", Materials());
        button.Interactable = false;
        // The caption belongs to the outer button and turns gray with it, while inner has a button
        // of its own and keeps its look.
        Assert.Equal("Gray Default", Materials());
        inner.Interactable = false;
        Assert.Equal("Gray", Materials());
        (button.Interactable, inner.KeepsColor) = (true, true);
        // What is only blocked for a moment keeps its look.
        button.SceneObject.AddComponent<CanvasGroup>().Interactable = false;
        Assert.Equal("Default", Materials());

        string Materials()
        {
            Drawn();
            return string.Join(' ', CanvasSystem.Draw().Commands.ToArray().Select(command => command.Material.Name));
        }
    }

    // A window of 100 on a content of 300, moved by so much; how far the content fades at the upper and the lower edge.
    [Theory]
    [InlineData(0, 0, 40)]
    [InlineData(10, 10, 40)]
    [InlineData(100, 40, 40)]
    [InlineData(200, 40, 0)]
    public void A_scroll_area_fades_out_where_more_follows(float moved, float above, float below)
    {
        var area = MakeImage(MakeCanvas("canvas", 0), "area", default).SceneObject;
        var content = MakeImage(area.Transform, "content", default).Rect;
        (content.Size, content.Pivot, content.AnchorMin, content.AnchorMax) = (new(300), new(0.5f, 1), new(0.5f, 1), new(0.5f, 1));
        content.AnchoredPosition = new(0, moved);
        area.AddComponent<ClipArea>();
        area.AddComponent<ScrollArea>().Content = content;
        Drawn();
        var commands = CanvasSystem.Draw().Commands;
        // Each fade is as long as what is hidden on that side, up to 40: moved by 10, 10 lie above
        // and 300 - 100 - 10 = 190 below, giving 10 and 40. The area's own command comes first and
        // does not fade.
        Assert.Equal([default, new Vector4(0, above, 0, below)], [commands[0].Clip!.Value.Fade, commands[1].Clip!.Value.Fade]);
    }

    [Fact]
    public void Pointers_hit_the_frontmost_thing_that_is_to_be_hit()
    {
        var back = MakeCanvas("back", 0);
        var front = MakeCanvas("front", 1);
        MakeImage(back, "wide", default).Rect.Size = new(400);
        var turned = MakeImage(front, "turned", new(100, 0));
        // Turned by 45 degrees, the square reaches 50 * 1.41 = 70.7 along the axes instead of 50.
        turned.Transform.LocalAngles = new(0, 0, 45);
        var window = MakeImage(front, "window", new(-200, 0));
        window.SceneObject.AddComponent<ClipArea>();
        MakeImage(window, "clipped", new(60, 0));

        // No frame is stepped in this test, so the hit test itself has to take in whatever was
        // changed just before.
        Assert.Equal("turned", Hit(100, 0));
        // 65 from the middle is outside the upright square but inside the turned one.
        Assert.Equal("turned", Hit(165, 0));
        // This corner is inside the upright square, but 45 + 45 = 90 is beyond 70.7, so the
        // pointer falls through to the canvas behind.
        Assert.Equal("wide", Hit(145, 45));
        // The window ends at -150 and the clipped image spans -190 to -90: at -155 it is hit, at
        // -145 its clipped part lets the pointer through.
        Assert.Equal("clipped", Hit(-155, 0));
        Assert.Equal("wide", Hit(-145, 0));
        Assert.Null(Hit(300, 300));

        turned.RaycastTarget = false;
        Assert.Equal("wide", Hit(100, 0));
        window.SceneObject.AddComponent<CanvasGroup>().BlocksRaycasts = false;
        Assert.Equal("wide", Hit(-155, 0));
        back.TakesInput = false;
        Assert.Null(Hit(100, 0));

        // Points are given in canvas units from the middle of the screen, like the positions
        // above.
        static string? Hit(float x, float y) => CanvasSystem.FindHit(CanvasSpace.ToScreen(new(x, y)))?.Name;
    }

    /// <summary>Whatever changes, only what changed is drawn anew: the picture must be that of drawing everything.</summary>
    [Fact]
    public void Drawing_what_changed_gives_what_drawing_all_would_give()
    {
        // The fixed seed makes a failure come back in the same round.
        var random = new Random(3);
        var images = new List<Image> { MakeImage(MakeCanvas("root", 0), "first", default), MakeImage(MakeCanvas("other", 0), "second", default) };
        for (var round = 0; round < 3000; round++)
        {
            Change(images[random.Next(images.Count)], random, images);
            // Two rounds in three go on without looking, so that several changes pile up before
            // the picture is renewed.
            if (random.Next(3) != 0) continue;
            var shown = Look();
            // The order matters: shown has to be taken before the images are marked, or both
            // pictures would be complete renewals and the comparison would prove nothing.
            images.ForEach(image => image.MarkStale());
            Assert.Equal(Look(), shown);
        }
        // Guards the test itself: with few images the random changes would hardly meet one
        // another.
        Assert.True(images.Count > 20);

        static string Look()
        {
            var (text, list) = (new StringBuilder(), CanvasSystem.Draw());
            // Positions are rounded to whole units, so tiny differences in the arithmetic do not
            // count.
            foreach (var vertex in list.Vertices) text.Append($"{vertex.Position.X:0},{vertex.Position.Y:0} {vertex.Color:X} ");
            foreach (var command in list.Commands) text.Append($"{command.IndexCount} {command.Clip} ");
            // Seven points on a slanted line, from (-90, -60) to (90, 60), check that hits follow
            // the changes as the drawing does.
            for (var i = -3; i <= 3; i++) text.Append(CanvasSystem.FindHit(CanvasSpace.ToScreen(new(i * 30, i * 20)))?.Name);
            return text.ToString();
        }
    }

    /// <summary>
    /// Makes one random change to the image or its object. A case whose condition fails does
    /// nothing in that round, which is harmless to the comparison.
    /// </summary>
    private static void Change(Image image, Random random, List<Image> images)
    {
        var thing = image.SceneObject;
        switch (random.Next(15))
        {
            // The space after the number keeps the names of neighbouring hits apart in Look.
            case 0 or 1 when images.Count < 30: images.Add(MakeImage(image, $"{images.Count} ", new(random.Next(-50, 50), random.Next(-50, 50)))); break;
            case 2: image.Rect.AnchoredPosition = new(random.Next(-50, 50), random.Next(-50, 50)); break;
            case 3: (image.Rect.Size, image.Rect.Pivot) = (new(random.Next(10, 100)), new(random.Next(3) / 2f)); break;
            // A width scale of zero is among the choices, so images that collapse to a line are
            // covered too.
            case 4: image.Transform.LocalScale = new(random.Next(3), random.Next(1, 3), 1); break;
            case 5: image.Transform.LocalAngles = new(0, 0, random.Next(3) * 45); break;
            case 6: image.Color = Color.FromPacked((uint)random.Next()); break;
            case 7: image.RaycastTarget = random.Next(3) != 0; break;
            case 8: image.Enabled = random.Next(3) != 0; break;
            case 9: thing.SetActive(random.Next(3) != 0); break;
            case 10: image.Transform.SiblingIndex = random.Next(4); break;
            case 11:
                var group = thing.GetComponent<CanvasGroup>() ?? thing.AddComponent<CanvasGroup>();
                (group.Alpha, group.BlocksRaycasts, group.IgnoreParentGroups) = (random.Next(4) / 3f, random.Next(3) != 0, random.Next(5) == 0);
                break;
            case 12: (thing.GetComponent<ClipArea>() ?? thing.AddComponent<ClipArea>()).Enabled = random.Next(2) == 0; break;
            case 13:
                var canvas = thing.GetComponent<Canvas>() ?? thing.AddComponent<Canvas>();
                (canvas.OverrideSorting, canvas.SortingOrder, canvas.TakesInput) = (random.Next(2) == 0, random.Next(-1, 2), random.Next(4) != 0);
                canvas.Enabled = random.Next(4) != 0;
                break;
            case 14:
                var other = images[random.Next(images.Count)].Transform;
                // An image is put neither below itself nor below one of its own descendants, as
                // that would close the tree into a ring.
                if (other != image.Transform && !other.IsBelow(image.Transform)) image.Transform.SetParent(other);
                break;
        }
    }

    [Fact]
    public void Screen_canvas_widgets_and_world_agree_on_where_things_are()
    {
        Display.PixelSize = new(1080, 2400);
        Engine.StepFrames(1);
        var image = MakeImage(MakeCanvas("canvas", 0), "image", new(100, 50));
        (image.Transform.LocalScale, image.Transform.LocalAngles) = (new(2), new(0, 0, 90));
        // The design width of 720 fills 1080 pixels, a scale of 1.5; from the middle at (540,
        // 1200) this gives 540 + 150 and 1200 + 75.
        Assert.Equal(new Vector2(690, 1275), CanvasSpace.ToScreen(new(100, 50)));
        // The point is 30 pixels above the image's middle, which is 20 canvas units. Turned by 90
        // degrees the image's x axis points up, and its scale of 2 halves the 20 to 10.
        Assert.Equal(0, Vector2.Distance(new(10, 0), CanvasSpace.ScreenToLocal(image.Rect, new(690, 1305))), 0.01f);

        var camera = new SceneObject("camera").AddComponent<Camera>();
        (camera.IsOrthographic, camera.HalfHeight, camera.Transform.Position) = (true, 10, new(0, 0, -5));
        // World height 5 is half of the camera's half height. The canvas is 2400 / 1.5 = 1600
        // high, so half of its upper 800 is 400.
        Assert.Equal(new Vector2(0, 400), CanvasSpace.FromWorld(camera, new(0, 5, 0)));
        Display.PixelSize = Display.DesignSize;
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
        // The radial amounts are ones where area and amount agree. Half of a corner's right angle
        // covers half a square, but a quarter of it would cover only about 0.21.
        var image = MakeImage(MakeCanvas("canvas", 0), "bar", default);
        image.Rect.Size = new(200);
        (image.Kind, image.FillMethod, image.FillOrigin, image.FillAmount) = (ImageKind.Filled, method, origin, amount);
        Engine.StepFrames(1);
        var list = CanvasSystem.Draw();
        var area = 0f;
        for (var i = 0; i < list.Indices.Length; i += 3)
        {
            var a = list.Vertices[list.Indices[i]].Position;
            // Half the length of the cross product is a triangle's area whichever way it winds.
            // Overlapping triangles would count twice and so be noticed.
            area += Vector3.Cross(list.Vertices[list.Indices[i + 1]].Position - a, list.Vertices[list.Indices[i + 2]].Position - a).Length() / 2;
        }
        // 40000 is the full 200 by 200. An amount that is not a number must come out as an empty
        // image.
        Assert.Equal(share, area / 40000, 0.002f);
    }
}
