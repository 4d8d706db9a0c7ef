using System.Numerics;
using GameFramework;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Maths;

namespace Zelk.Game.Tests.UI;

public sealed class WidgetTests : UITest
{
    [Theory]
    [InlineData(0.3f, 2.5f, 1.1f, "max max end", 0.5f)]
    [InlineData(0.8f, 0.2f, 0.3f, "end", 0.2f)]
    [InlineData(0.5f, 1f, 0.25f, "end", 1f)]
    [InlineData(0.5f, 2f, 0.75f, "max max end", 0f)]
    [InlineData(0.5f, 0.5f, 0f, "", 0.5f)]
    public void A_bar_runs_to_its_value_through_whole_rounds(float from, float to, float seconds, string told, float shown)
    {
        var core = new ProgressBarCoreLogic();
        core.Initialize(ProgressBarTransition.Animation, 0.5f);
        core.Event_ReachMax += () => Log.Add("max");
        core.Event_TransitionFinish += () => Log.Add("end");
        core.SetProgressInstant(from);
        core.Progress = to;
        core.Progress = to;
        var frames = 0;
        while (core.IsTransitioning && frames < 600)
        {
            Engine.StepFrames(1);
            frames++;
        }
        Assert.Equal(told, TakeLog());
        Assert.Equal(shown, core.Progress);
        Assert.Equal(seconds, frames / 60f, 0.07f);
    }

    // The window, what is safe of it, and how far the frame keeps from its edges in design units.
    [Theory]
    [InlineData(1080, 2400, "0,40,1080,2280", 0, 26.67f, 0, 53.33f)]
    [InlineData(1536, 2048, "0,0,1536,2048", 0, 0, 0, 0)]
    [InlineData(1768, 2208, "0,0,1768,2208", 32.46f, 0, 32.46f, 0)]
    [InlineData(1600, 900, "0,0,1600,900", 657.78f, 0, 657.78f, 0)]
    [InlineData(720, 1800, "0,0,720,1800", 0, 50, 0, 50)]
    public void Panels_keep_to_the_part_of_the_screen_that_can_be_seen(int width, int height, string safe, float left, float bottom, float right, float top)
    {
        var area = safe.Split(',').Select(float.Parse).ToArray();
        var insets = SafeAreaFit.Find(new Rect(area[0], area[1], area[2], area[3]), new(width, height), new(720, 1280), Vector4.Zero);
        Assert.Equal([left, bottom, right, top], [insets.Left, insets.Bottom, insets.Right, insets.Top], (a, b) => Math.Abs(a - b) < 0.01f);
    }

    [Theory]
    [InlineData(0, 5, "abcdefgh", "abcde")]
    [InlineData(18, 12, "abcdefghijklmn", "abcdefghijkl")]
    [InlineData(18, 12, "勇者勇者勇者勇者", "勇者勇者勇者")]
    [InlineData(18, 0, "abc勇者勇者勇者", "abc勇者勇者勇")]
    // A sign of four bytes comes whole or not at all.
    [InlineData(8, 0, "ab🎁🎁🎁", "ab🎁")]
    [InlineData(0, 0, "a@b\n<c>{d}", "abcd")]
    public void Text_fields_take_what_fits(int bytes, int other, string typed, string expected)
    {
        var place = Rect("field", GameNode.TipsDynamicUIContainer);
        var field = place.AddComponent<TextField>();
        field.Label = Widget<Texts.Label>("label", place.Transform);
        var validator = place.AddComponent<InputFieldValidator>();
        Engine.StepFrames(1);
        if (bytes > 0) validator.SetInputBytesLimit(bytes, other);
        else validator.SetInputLengthLimit(other);
        field.Insert(typed);
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void A_bubble_stands_where_there_is_room_and_points_at_what_was_tapped()
    {
        AssetSystem.Initialize();
        foreach (var (x, y, arrow) in (ReadOnlySpan<(float, float, string)>)[(0, 0, "arrowDown"), (-250, 600, "arrowLeft"), (0, 600, "arrowUp"), (300, 600, "arrowRight")])
        {
            var tapped = (Objects.RectTransform)Rect("tapped", GameNode.TipsDynamicUIContainer, 60, 60).Transform;
            tapped.AnchoredPosition = new(x, y);
            SmallTips.SetInfoByText("Name", "Words", tapped);
            var bubble = Objects.All<SmallTips>.First!.SceneObject;
            var arrows = new List<Image>();
            bubble.GetComponentsInTree(arrows);
            Assert.Equal([arrow], arrows.Where(image => image.SceneObject.Name.StartsWith("arrow") && image.Enabled).Select(image => image.SceneObject.Name));
        }
    }

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(1080, 2400)]
    [InlineData(1600, 900)]
    public void A_bubble_stays_on_screens_of_any_shape(int width, int height)
    {
        AssetSystem.Initialize();
        Platform.Display.PixelSize = new(width, height);
        Engine.StepFrames(1);
        var corner = Platform.Display.CanvasSize / 2 - new Vector2(30);
        for (var x = -1; x <= 1; x++)
            for (var y = -1; y <= 1; y++)
            {
                var tapped = (Objects.RectTransform)Rect("tapped", GameNode.TipsDynamicUIContainer, 60, 60).Transform;
                tapped.AnchoredPosition = corner * new Vector2(x, y);
                SmallTips.SetInfoByText("Name", string.Join(' ', Enumerable.Repeat("words", 40)), tapped);
                var bubble = (Objects.RectTransform)Objects.All<SmallTips>.First!.SceneObject.FindChild("contentRT")!.Transform;
                Assert.True(SmallTips.CheckTransInScreen(bubble));
                var away = Vector2.Abs(CanvasSpace.BoundsOf(bubble).Center - CanvasSpace.BoundsOf(tapped).Center);
                Assert.True(away.X >= bubble.Size.X / 2 + 30 || away.Y >= bubble.Size.Y / 2 + 30, "The bubble covers what it explains");
            }
    }
}
