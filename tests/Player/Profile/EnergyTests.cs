/*
 * Checks that points counted up on screen (10 + 5 = 15) give way to the server's total: after 41
 * arrives, counting 5 more leaves it at 41.
 */
using GameFramework;

namespace Zelk.Player.Tests.Profile;

public sealed class EnergyTests : GameTest
{
    [Fact]
    public void Bought_energy_that_the_server_tells_of_while_it_is_on_its_way_counts_once()
    {
        UserInfoModel.ChangeActionPoint(10, 0);
        UserInfoModel.AwaitActionPoints(30);
        UserInfoModel.CountActionPoints(5);
        Assert.Equal(15, UserInfoModel.ActionPoint);

        UserInfoModel.ChangeActionPoint(41, 0);
        UserInfoModel.CountActionPoints(5);
        Assert.Equal(41, UserInfoModel.ActionPoint);
    }
}
