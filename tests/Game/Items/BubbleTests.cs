/*
 * Checks where SmallTips puts its bubble for something tapped: which side it takes, shown by its
 * arrow, and that it stays on the screen without covering its target. Both tests set a display
 * size, step one frame and place a 60 by 60 rectangle as the target.
 */
using System.Numerics;
using GameFramework;
using Zelk.Canvases;

namespace Zelk.Game.Tests.Items;

public sealed class BubbleTests : UITest
{
    [Fact]
    public void A_bubble_stands_where_there_is_room_and_points_at_what_was_tapped()
    {
        AssetSystem.Initialize();
        Platform.Display.PixelSize = new(720, 1280);
        Engine.StepFrames(1);
        // Positions count from the middle of the canvas. In the middle the arrow points down, so
        // the bubble stands above; near the top it has to go below or to a side.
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
        // Half the canvas less half the target's 60, so targets in the corners touch the edges but
        // stay inside.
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
                // Two boxes are clear of each other if their centres are at least half of both
                // sizes apart along one axis: for a bubble 400 wide, 200 + 30 = 230.
                Assert.True(away.X >= bubble.Size.X / 2 + 30 || away.Y >= bubble.Size.Y / 2 + 30, "The bubble covers what it explains");
            }
    }
}
