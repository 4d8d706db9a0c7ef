/*
 * Checks how an animation sheet turns its JSON into clips by name and direction. The number after
 * the underscore is one of eight directions, and a clip for 2 also fills 6 as its mirror image.
 */
using Zelk.Graphics;

namespace Zelk.Survival.Tests;

public sealed class SheetTests : GameTest
{
    private const string Frame = """{"x":0,"y":0,"w":64,"h":64,"ofx":-32,"ofy":-16}""";

    [Fact]
    public void What_a_sheet_draws_to_the_right_also_looks_to_the_left()
    {
        var sheet = Read($$"""{"clips":[{"name":"move_2","frameRate":10,"frames":[{{Frame}}]}]}""");
        var clips = sheet.clipDict["move"];
        Assert.Equal([2, 6], Enumerable.Range(0, 8).Where(direction => clips[direction] != null));
        Assert.False(clips[2]!.isFlipX);
        Assert.True(clips[6]!.isFlipX);
        // The mirrored clip shares the sprites and differs only in its flag.
        Assert.Same(clips[2]!.sprites, clips[6]!.sprites);
        // The pivot is the offset as a share of the size, with Y from the bottom: 32 / 64 = 0.5
        // and 1 - 16 / 64 = 0.75.
        Assert.Equal(new Vector2(0.5f, 0.75f), clips[2]!.sprites[0].Pivot);
    }

    [Theory]
    [InlineData("move_2", "move_6", false)]
    [InlineData("move_6", "move_2", true)]
    public void The_later_clip_of_a_direction_counts(string first, string second, bool isMirrored)
    {
        var sheet = Read($$"""{"clips":[{"name":"{{first}}","frameRate":10,"frames":[]},{"name":"{{second}}","frameRate":10,"frames":[]}]}""");
        // A clip drawn for 6 replaces the mirror, but a later clip for 2 puts the mirror back.
        Assert.Equal(isMirrored, sheet.clipDict["move"][6]!.isFlipX);
    }

    private static AnimationData Read(string json) => new("Sheet", new Texture("Sheet", 256, 256), json);
}
