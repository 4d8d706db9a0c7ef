/*
 * Takes a player through the growth of heroes: a level, a star, then unlocking and choosing
 * another hero. The resources are given once at the start, and each request spends from them, so
 * the order of the steps matters.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class HeroTests : ServerTest
{
    private const int Gold = 1;
    private const int Experience = 4;

    [Fact]
    public async Task Heroes_grow_for_their_price()
    {
        var player = await Player();
        await player.Gain((Experience, 10), (Gold, 600), (12, 3), (1106, 2), (11, 5));
        // Screens draw the new amounts as soon as the reply comes.
        Assert.Equal(2, (await player.Ask<HeroLvUpResp>(new HeroLvUpReq { Id = 1006 })).Level);
        Assert.Equal(550, player.Amount(Gold));
        // The three pieces of item 12 are used up, and the push has to say so with a count of 0
        // for the screen to follow.
        Assert.Equal((12, 0), (player.Pushed<ItemStuffUpdateNotify>().Item.ItemId, player.Pushed<ItemStuffUpdateNotify>().Item.Count));

        var step = await player.Ask<HeroStarLvUpResp>(new HeroStarLvUpReq { Id = 1006 });
        Assert.Equal((0, 1), (step.StarLv, step.StarLvUpCount));
        var star = await player.Ask<HeroStarLvUpResp>(new HeroStarLvUpReq { Id = 1006 });
        // The second step completes the star and sets the count back to 0.
        Assert.Equal((1, 0), (star.StarLv, star.StarLvUpCount));
        Assert.Equal(ErrorCode.HadMaxLv, await player.Code(new HeroStarLvUpReq { Id = 1006 }));

        Assert.Equal(ErrorCode.HeroNoGet, await player.Code(new HeroChangeReq { Id = 1001 }));
        Assert.Equal(1001, (await player.Ask<HeroUnlockResp>(new HeroUnlockReq { Id = 1001 })).Hero.Id);
        Assert.Equal(ErrorCode.HeroNoOpen, await player.Code(new HeroUnlockReq { Id = 1002 }));
        Assert.Equal(ErrorCode.NoError, await player.Code(new HeroChangeReq { Id = 1001 }));
        // Entering again shows whether the chosen hero was really kept.
        await player.EnterGame();
        Assert.Equal(1001, player.Pushed<HeroInfoNotify>().CurHeroId);
    }
}
