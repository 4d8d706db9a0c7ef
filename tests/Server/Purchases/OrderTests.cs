using Com.Zelk.Protocol;
using Zelk.Tables;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class OrderTests : ServerTest
{
    [Fact]
    public async Task A_purchase_reaches_the_wallet_once_and_at_once()
    {
        var player = await Player();
        var userid = $"{player.RoleId}";
        var rechargetoken = player.Login!.RechargeToken;
        var create = new { userid, productid = "coins.60", shopitemid = 1, rechargetoken };

        var order = (await player.Post("/order/create", create)).GetProperty("data").GetProperty("orderid").GetString();
        var again = await player.Post("/order/create", create);
        Assert.Equal((10001, order), (again.GetProperty("code").GetInt32(), again.GetProperty("data").GetProperty("orderid").GetString()));
        Assert.Equal("0", await State());

        var paid = await player.Post("/store/pay", new { orderid = order, rechargetoken });
        var receipt = paid.GetProperty("data").GetProperty("text").GetString();
        await player.Post("/order/verifyReceipt", new { orderid = order, userid, receipt, rechargetoken });
        await player.Listen();
        var coins = Assert.Single(player.Pushed<CurrencyUpdateNotify>().CurrencyInfoList);
        Assert.Equal(((int)Currency.Coin, 60), (coins.CurrencyId, coins.Count));
        Assert.Equal(60, Assert.Single(player.Pushed<ShowGainItemsNotify>().Item).ItemCount);
        Assert.Equal("1", await State());

        // Those that come to nothing neither stay for ever nor lend others their number.
        var ids = new HashSet<string?> { order };
        for (var i = 0; i < 50; i++)
        {
            var id = (await player.Post("/order/create", create)).GetProperty("data").GetProperty("orderid").GetString();
            Assert.True(ids.Add(id));
            await player.Post("/order/fail", new { userid, orderid = id, describe = "", rechargetoken });
        }
        var known = 0;
        foreach (var id in ids)
            known += (await player.Post("/order/check", new { orderid = id, rechargetoken })).GetProperty("code").GetInt32() == 0 ? 1 : 0;
        Assert.InRange(known, 2, 25);
        Assert.Equal("1", await State());

        async Task<string?> State()
        {
            var answer = await player.Post("/order/check", new { orderid = order, rechargetoken });
            return answer.GetProperty("data").GetProperty("orderstate").GetString();
        }
    }
}
