/*
 * Plays the app store by fetching receipts from the payment server. Purchase and RestoreOrder
 * share Pay, which notes the order, asks for its receipt and reports to NativeCallHost. An order
 * stays noted until it is finished, deleted or cleared, so RestorePurchase can still find it after
 * a restart.
 */
using Zelk.Platform;

namespace GameFramework;

/// <summary>The local server's own store, which takes no money. Orders that were interrupted are kept over a restart.</summary>
public sealed class DesktopStore : IStore
{
    private const string OrdersKey = "StoreOrders";
    private const string ServicePay = "/store/pay";

    private static string[] Orders
    {
        // Empty text must give no orders, as splitting it would give one with an empty id. Ids are
        // joined by commas and so can't contain any.
        get => Preferences.GetText(OrdersKey) is { Length: > 0 } text ? text.Split(',') : [];
        set
        {
            Preferences.Set(OrdersKey, string.Join(',', value));
            Preferences.Save();
        }
    }

    public void Purchase(StartPurchaseData purchase) => Pay(purchase.orderID, isPurchase: true);

    public void RestorePurchase() => MainThread.Post(static () =>
    {
        if (Orders is { Length: > 0 } open) NativeCallHost.CheckUnFinishedOrders(string.Join(',', open));
        else NativeCallHost.EndRestorePurchase();
    });

    public void DeleteOrder(string orderID) => Orders = [.. Orders.Where(open => open != orderID)];

    public void FinishOrder(string orderID) => DeleteOrder(orderID);

    public void RestoreOrder(string orderID) => Pay(orderID, isPurchase: false);

    public void ClearPurchase() => Orders = [];

    private static void Pay(string orderID, bool isPurchase)
    {
        // Noted before the request goes out, so an interruption in between loses nothing. A
        // restored order is already listed and isn't added twice.
        if (!Orders.Contains(orderID)) Orders = [.. Orders, orderID];
        var request = new PayData { orderid = orderID, rechargetoken = UserInfoModel.RechargeToken };
        LoginService.PostTo<ReceiptData>(PaymentSystem.GetServerURL(ServicePay), request, reply =>
        {
            // A null reply means no answer came, which is reported apart from a refusal. A refusal
            // is reported only for a new purchase, not for a restored order.
            if (reply is { IsSucceed: true, data: { } receipt })
                NativeCallHost.VerifyReceipt(LoginService.ToJson(new VerifyPurchaseData { orderID = receipt.orderid, receipt = receipt.text }));
            else if (reply == null)
                NativeCallHost.PurchaseUnanswered(orderID);
            else if (isPurchase)
                NativeCallHost.PurchaseFailed("The store gave no receipt.");
        });
    }

    private sealed class PayData
    {
        public string orderid = "";
        public string rechargetoken = "";
    }

    private sealed class ReceiptData
    {
        public string orderid = "";
        public string text = "";
    }
}
