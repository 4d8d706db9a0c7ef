/*
 * Gives a new player experience in two portions and reads the level, the rest and the rewards from
 * the latest push.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class LevelTests : ServerTest
{
    private const int Diamond = 2;
    private const int Experience = 4;

    [Fact]
    public async Task Experience_becomes_levels_with_their_rewards()
    {
        var player = await Player();
        await player.Gain((Experience, 35));
        var push = player.Pushed<UpdateUserExpNotify>();
        // The first two levels cost 30 together, which leaves 5 of 35. Their rewards arrive summed
        // up in one entry.
        Assert.Equal((3, 5), (push.Level, push.Exp));
        Assert.Equal(new ItemProtocol { ItemId = Diamond, ItemCount = 9 }, Assert.Single(push.Rewards));
        Assert.Equal(9, player.Amount(Diamond));

        await player.Gain((Experience, 1000));
        Assert.Equal((4, 40), (player.Pushed<UpdateUserExpNotify>().Level, player.Pushed<UpdateUserExpNotify>().Exp));
    }
}
