/*
 * Settles open orders one at a time. BeginRestore has the host look for purchases, CheckOrders
 * queues order ids, and CheckOrder asks the service about each until the queue is empty and
 * EndRestore is called. Meanwhile IsRestoring keeps StartPurchase from beginning a new purchase.
 */
namespace GameFramework;

/// <summary>Finds out, after each login, what became of purchases that were interrupted.</summary>
public static partial class PaymentSystem
{
    private const string ServiceCheckOrder = "/order/check";
    private const float RestorePause = 10;

    private static readonly Queue<string> waitingCheckOrderIDList = new();
    private static bool isRestoreDue;
    private static int restores;

    /// <summary>Begins as soon as the order service is known.</summary>
    public static void BeginRestore()
    {
        // Without an address the restore is only noted, and Initialize starts it once the address
        // is there.
        isRestoreDue = !IsOpen;
        if (isRestoreDue) return;
        // Makes any RestoreLater that is still waiting out of date, so it won't start a second
        // restore.
        restores++;
        logger.I("开始恢复内购");
        IsRestoring = true;
        HostCallNative.RestorePurchase();
    }

    // A login that comes first does it, too.
    private static async Task RestoreLater()
    {
        // Only the latest wait counts: if two unanswered orders take the numbers 4 and 5, the
        // first finds 5 after its pause and gives up.
        var restore = ++restores;
        await Wait.UnscaledSeconds(RestorePause);
        if (restore == restores) BeginRestore();
    }

    public static void EndRestore()
    {
        logger.I("结束恢复内购");
        IsRestoring = false;
    }

    /// <summary>Asks for one order after the other.</summary>
    public static void CheckOrders(IEnumerable<string> orderList)
    {
        waitingCheckOrderIDList.Clear();
        foreach (var orderID in orderList)
            waitingCheckOrderIDList.Enqueue(orderID);
        CheckOrder();
    }

    private static void CheckOrder()
    {
        if (!waitingCheckOrderIDList.TryDequeue(out var orderID))
        {
            EndRestore();
            return;
        }
        logger.I("恢复内购-查询订单：" + orderID);
        var request = new CheckOrderData { orderid = orderID, rechargetoken = UserInfoModel.RechargeToken };
        Post<CheckOrderResponseData>(ServiceCheckOrder, request, response =>
        {
            if (response is { IsSucceed: true }) SettleOrder(orderID, response.data?.orderstate);
            else if (response != null) logger.I("查询订单状态失败：" + response.code);
            else RestoreLater().Forget();
            // Goes on whatever the answer was, so one failed check does not hold up the rest or
            // leave IsRestoring set.
            CheckOrder();
        }, isQuiet: true);
    }

    private static void SettleOrder(string orderID, string? state)
    {
        logger.I($"查询订单状态成功：{orderID} {state}");
        if (state is "1" or "5") HostCallNative.DeleteOrder(orderID);
        else if (state is [>= '0' and <= '9']) HostCallNative.RestoreOrder(orderID);
    }
}
