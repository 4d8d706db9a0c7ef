/*
 * Handles a recharge order from its creation to its end. Create opens an order, Pay hands out a
 * receipt for it, and Deliver takes that receipt and gives the coins, while Fail closes an order
 * that came to nothing and Check only reads. Each call has to pass Buyer, which ties a role id and
 * a recharge token to a player. Fail, Deliver and Pay share Change, which accepts nothing but an
 * open order. The orders live in the player's PurchaseState and are changed inside player.Change.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Accounts;
using Zelk.Server.Players;
using Zelk.Server.Storage;
using Zelk.Tables;

namespace Zelk.Server.Features.Purchases;

/// <summary>Orders of recharge packs, and the store that stands in for a real one: it takes no money and gives receipts.</summary>
internal sealed class OrderService(AccountBook accounts, RoleBook roles, Secrets secrets, bool takesPlayMoney)
{
    private const int OpenOrderExists = 10001;

    private const int Open = 0;
    private const int Delivered = 1;
    private const int Closed = 5;

    // A client may still ask what became of the last ones.
    private const int MostClosed = 20;

    public void Serve(WebApplication app)
    {
        app.Serve<CreateOrderCall>("/order/create", Create);
        app.Serve<CheckOrderCall>("/order/check", Check);
        app.Serve<FailOrderCall>("/order/fail", Fail);
        app.Serve<VerifyReceiptCall>("/order/verifyReceipt", Deliver);
        if (takesPlayMoney)
            app.Serve<PayCall>("/store/pay", Pay);
    }

    private Envelope Create(CreateOrderCall call)
    {
        if (Buyer(call.Userid, call.Rechargetoken) is not { } player)
            return Refusal(ErrorCode.UserNoLogin);
        if (TableDataSystem.GetSingleRechargeTableData(call.Shopitemid) is not { } pack || pack.ProductID != call.Productid)
            return Refusal(ErrorCode.NoConfig);

        // The lambda answers through this variable, and its return code goes unused here; this
        // refusal stands only if the lambda never sets another answer.
        var answer = Refusal(ErrorCode.RechargeError);
        player.Change(player =>
        {
            var (state, orders) = (player.State<PurchaseState>(), player.State<PurchaseState>().Orders);
            // A pack has one open order at a time: asking again returns the id of that order with
            // OpenOrderExists instead of making a second one.
            if (orders.FirstOrDefault(order => order.ProductId == pack.ID && order.State == Open) is { } open)
            {
                answer = Envelope.Refusal(OpenOrderExists, new CreatedOrder(open.Id));
                return ErrorCode.NoError;
            }
            // A receipt is good for every order of its number: none may come again, also where an older game hasn't kept the last one.
            state.LastOrder = orders.Select(NumberOf).Append(state.LastOrder).Max() + 1;
            // What came to nothing doesn't stay for ever.
            foreach (var old in orders.Where(static order => order.State == Closed).SkipLast(MostClosed).ToList())
                orders.Remove(old);
            // With role 42, LastOrder 6 and a kept order 42-7, the highest number is 7, so
            // LastOrder becomes 8 and the id 42-8. OwnerOf and NumberOf rely on this shape.
            var id = $"{player.RoleId}-{state.LastOrder}";
            orders.Add(new Order { Id = id, ProductId = pack.ID });
            answer = Envelope.Of(new CreatedOrder(id));
            return ErrorCode.NoError;
        });
        return answer;
    }

    private Envelope Check(CheckOrderCall call)
    {
        // The call names no user, so the owner comes from the order id, and the token still has to
        // be theirs.
        var orders = Buyer(OwnerOf(call.Orderid), call.Rechargetoken)?.Look<PurchaseState>().Orders;
        // The state goes out as digits, such as 0 for an open order. An unknown order gets the
        // same refusal as a failed login.
        return orders?.FirstOrDefault(order => order.Id == call.Orderid) is { } order
            ? Envelope.Of(new CheckedOrder(order.State.ToString()))
            : Refusal(ErrorCode.UserNoLogin);
    }

    private Envelope Fail(FailOrderCall call) => Change(call.Userid, call.Orderid, call.Rechargetoken, new { }, (_, order) =>
    {
        // Change finds open orders only, so a delivered one can't be closed here.
        order.State = Closed;
        return ErrorCode.NoError;
    });

    /// <summary>Gives the player what was paid for, once.</summary>
    private Envelope Deliver(VerifyReceiptCall call) =>
        Change(call.Userid, call.Orderid, call.Rechargetoken, new VerifiedReceipt(call.Userid!, call.Orderid!), (player, order) =>
        {
            if (!secrets.Matches("receipt", order.Id, call.Receipt))
                return ErrorCode.RechargeError;
            // As the order is no longer open, a second call doesn't find it and gets RechargeError
            // instead of coins.
            order.State = Delivered;
            var coins = TableDataSystem.GetSingleRechargeTableData(order.ProductId)!.Coin;
            player.GainAndShow(((int)Currency.Coin, coins));
            player.Report(ConditionType.ChargeCount1028, order.ProductId);
            player.Report(ConditionType.ChargeOnceNum1051, amount: coins);
            player.Report(ConditionType.ChargeAccNum1052, amount: coins);
            return ErrorCode.NoError;
        });

    private Envelope Pay(PayCall call)
    {
        var receipt = new Receipt(call.Orderid ?? "", secrets.Of("receipt", call.Orderid ?? ""));
        // The order stays open here; Deliver is what ends it. The receipt made above goes out only
        // if Change accepts the order.
        return Change(OwnerOf(call.Orderid), call.Orderid, call.Rechargetoken, receipt, (_, _) => ErrorCode.NoError);
    }

    /// <summary>Changes an open order of the role that asks.</summary>
    private Envelope Change(string? roleId, string? orderId, string? token, object data, Func<Player, Order, ErrorCode> change)
    {
        if (Buyer(roleId, token) is not { } player)
            return Refusal(ErrorCode.UserNoLogin);
        var code = player.Change(player =>
        {
            // An order that is missing, delivered or closed ends as RechargeError, and the change
            // isn't run.
            var order = player.State<PurchaseState>().Orders.FirstOrDefault(order => order.Id == orderId && order.State == Open);
            return order == null ? ErrorCode.RechargeError : change(player, order);
        });
        return code == ErrorCode.NoError ? Envelope.Of(data) : Refusal(code);
    }

    /// <summary>
    /// Null when the id is no number, the role isn't found or the token isn't accepted for the
    /// role's Uuid.
    /// </summary>
    private Player? Buyer(string? roleId, string? token) =>
        long.TryParse(roleId, out var id) && roles.Find(id) is { } player && accounts.IsRechargeToken(player.Uuid, token)
            ? player
            : null;

    /// <summary>
    /// 42-8 gives 42. Text without a dash comes back whole and is then judged by Buyer.
    /// </summary>
    private static string? OwnerOf(string? orderId) => orderId?.Split('-')[0];

    // One that was saved from a damaged file may have lost it.
    private static long NumberOf(Order order) => long.TryParse(order.Id.AsSpan(order.Id.IndexOf('-') + 1), out var number) ? number : 0;

    private static Envelope Refusal(ErrorCode code) => Envelope.Refusal((int)code);
}
