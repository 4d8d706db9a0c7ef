/*
 * Enters the game on two days, a clock step of one day apart, and expects exactly one item in the
 * shop's reply both times.
 */
using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class MallTests : ServerTest
{
    [Fact]
    public async Task One_free_offer_waits_each_day_whatever_money_its_row_names()
    {
        for (var day = 0; day < 2; day++)
        {
            var player = await Player();
            Assert.Single((await player.Ask<ShopItemsResp>(GameProtocolNumber.CmdShopItemsReq)).ShopItems);
            clock.Pass(TimeSpan.FromDays(1));
        }
    }
}
