/*
 * Takes orders over HTTP from their creation through payment to the receipt that delivers the
 * goods. An order is created, paid at /store/pay, which returns a receipt, and delivered by
 * /order/verifyReceipt with that receipt. All these calls carry the recharge token of the login.
 * The second test puts a purchase state straight into the database between two runs of the server,
 * to see that an older order can still be delivered.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Purchases;
using Zelk.Tables;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class OrderTests : StorageTest
{
    [Fact]
    public async Task A_purchase_reaches_the_wallet_once_and_at_once()
    {
        var player = await Player();
        var userid = $"{player.RoleId}";
        var rechargetoken = player.Login!.RechargeToken;
        var create = new { userid, productid = "coins.60", shopitemid = 1, rechargetoken };

        var order = (await player.Post("/order/create", create)).GetProperty("data").GetProperty("orderid").GetString();
        // Asking again while the order is open gives code 10001 and the same order, not a second
        // one.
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
            // Add returns false for an id already in the set, so a number used again fails here.
            Assert.True(ids.Add(id));
            await player.Post("/order/fail", new { userid, orderid = id, describe = "", rechargetoken });
        }
        var known = 0;
        foreach (var id in ids)
            known += (await player.Post("/order/check", new { orderid = id, rechargetoken })).GetProperty("code").GetInt32() == 0 ? 1 : 0;
        // Of the 51 orders, old ones must be forgotten, but at least two remain known. The paid
        // one is among these, as the next check shows, though 50 others came after it.
        Assert.InRange(known, 2, 25);
        Assert.Equal("1", await State());

        async Task<string?> State()
        {
            var answer = await player.Post("/order/check", new { orderid = order, rechargetoken });
            return answer.GetProperty("data").GetProperty("orderstate").GetString();
        }
    }

    [Fact]
    public async Task A_receipt_from_before_an_update_is_taken_once()
    {
        // Open and Closed are states, whereas Paid is the number of the order that gets paid.
        const int Open = 0, Closed = 5, Paid = 22;
        var options = Options with { DataFolder = folder };
        long role;
        using (var server = LocalServer.Start(options))
        using (var beginner = await TestClient.Playing(server.Address, "|||a|b|"))
            role = beginner.RoleId;
        // The last order's number wasn't kept, and nothing was removed.
        var old = new PurchaseState { Orders = { Enumerable.Range(1, 30).Select(i => new Order { Id = $"{role}-{i}", ProductId = 1, State = i == Paid ? Open : Closed }) } };
        // The first server and its client are disposed by now, so the row is in place before the
        // next server starts. It is keyed by the role and the message's full name and holds the
        // message's bytes as a hex blob.
        Run(Path.Combine(folder, "server.db"), $"INSERT OR REPLACE INTO states VALUES ({role}, '{PurchaseState.Descriptor.FullName}', x'{Convert.ToHexString(old.ToByteArray())}')");

        using var updated = LocalServer.Start(options);
        using var player = await TestClient.Playing(updated.Address, "|||a|b|");
        var (userid, orderid, rechargetoken) = ($"{role}", $"{role}-{Paid}", player.Login!.RechargeToken);
        var receipt = (await player.Post("/store/pay", new { orderid, rechargetoken })).GetProperty("data").GetProperty("text").GetString();
        Assert.Equal(0, await Deliver());
        // Another order is created in between, and the old receipt must still be refused after it.
        await player.Post("/order/create", new { userid, productid = "coins.60", shopitemid = 1, rechargetoken });
        Assert.NotEqual(0, await Deliver());

        async Task<int> Deliver() =>
            (await player.Post("/order/verifyReceipt", new { orderid, userid, receipt, rechargetoken })).GetProperty("code").GetInt32();
    }
}
