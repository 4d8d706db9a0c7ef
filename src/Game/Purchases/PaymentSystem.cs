/*
 * Leads a purchase through its steps. StartPurchase creates an order, CreateOrderHandler passes
 * its id to the host's store, and then VerifyReceipt, PurchaseFailed or PurchaseUnanswered brings
 * it to an end. IsPurchasing is set from the first step to EndPurchase and, like IsRestoring,
 * blocks another start. CurrentItem describes the latest purchase, and its order id tells that
 * purchase from orders that a restore brings back. A null response means that no answer came,
 * which is handled apart from a refusal.
 */
using System.Text.Json;

namespace GameFramework;

/// <summary>
/// Buys for real money: an order from the order service, the purchase at the host's store, and the receipt back to the service. The
/// goods come from the game server.
/// </summary>
public static partial class PaymentSystem
{
    private const string ServiceCreateOrder = "/order/create";
    private const string ServicePurchaseFailed = "/order/fail";
    private const string ServiceVerifyReceipt = "/order/verifyReceipt";
    /// <summary>
    /// The answer with this code may carry the id of the open order, which CreateOrderHandler then
    /// restores.
    /// </summary>
    private const int OpenOrderExists = 10001;
    private const int ClosedText = 1917000;
    private const int UnansweredText = 1917001;

    private static readonly Debug logger = new("支付");
    private static readonly Dictionary<string, UserCurrencyInfo> userCurrencyInfoDict = [];

    /// <summary>
    /// The reset covers the changing state of both halves of this class, the restoring fields
    /// included; a new static that changes belongs here, too.
    /// </summary>
    static PaymentSystem() => Statics.Register(typeof(PaymentSystem), () =>
    {
        (RechargeServerHost, IsPurchasing, IsRestoring, CurrentItem, isRestoreDue, restores) = ("", false, false, new(), false, 0);
        userCurrencyInfoDict.Clear();
        waitingCheckOrderIDList.Clear();
    });

    public static string RechargeServerHost { get; private set; } = "";

    /// <summary>The order service is known. Until then nothing can be bought for money.</summary>
    public static bool IsOpen => RechargeServerHost.Length > 0;

    public static bool IsPurchasing { get; private set; }

    public static bool IsRestoring { get; private set; }

    public static bool CanStartPurchase => !IsPurchasing && !IsRestoring;

    /// <summary>
    /// Stays in place after EndPurchase, because PurchaseFailed still reads it; the next
    /// StartPurchase replaces it.
    /// </summary>
    public static StartPurchaseData CurrentItem { get; private set; } = new();

    public static void Initialize(RechargeServerResponseData response)
    {
        // Must be set before BeginRestore, which tests IsOpen and would otherwise only note the
        // restore again.
        RechargeServerHost = LoginService.AddressOf(response.ip, response.port);
        if (isRestoreDue) BeginRestore();
    }

    public static string GetServerURL(string servicePath) => RechargeServerHost + servicePath;

    /// <summary>
    /// Platforms without a case of their own, Guest among them, count as GooglePlay.
    /// </summary>
    public static RechargePlatform GetRechargePlatform(AccountPlatform accountPlatform) => accountPlatform switch
    {
        AccountPlatform.Apple => RechargePlatform.Appstore,
        AccountPlatform.Pelvix => RechargePlatform.Pelvix,
        AccountPlatform.Tirn => RechargePlatform.Tirn,
        _ => RechargePlatform.GooglePlay,
    };

    public static void StartPurchase(RechargeTableData tableData)
    {
        if (!IsOpen)
        {
            TipsUIManager.ShowByTextID(ClosedText);
            return;
        }
        if (!CanStartPurchase)
        {
            logger.I(IsPurchasing ? "无法开始内购：上一次内购进行中" : "无法开始内购：正在恢复内购");
            return;
        }
        logger.I("开始内购：创建订单");
        // Set before the request goes out, so a second click is turned away while the order is
        // still being created.
        IsPurchasing = true;
        // The order id is still missing here; CreateOrderHandler adds it.
        CurrentItem = new() { roleID = UserInfoModel.RoleID, productID = tableData.ProductID, tableData = tableData };
        Post<CreateOrderResponseData>(ServiceCreateOrder, new CreateOrderData
        {
            userid = UserInfoModel.RoleID.ToString(), packagename = HostCallNative.GetPackageName(), productid = tableData.ProductID,
            shopitemid = tableData.ID, phonemd = HostCallNative.GetDeviceInfo(), country = HostCallNative.GetDeviceCountry(),
            rechargetoken = UserInfoModel.RechargeToken, version = HostCallNative.GetAppVersion(),
            paymode = GetRechargePlatform(LoginModel.AccountPlatform).ToString(),
        }, response => CreateOrderHandler(response, tableData));
    }

    /// <summary>The store has taken the money, and says so.</summary>
    public static void VerifyReceipt(string jsonString)
    {
        var purchase = JsonSerializer.Deserialize<VerifyPurchaseData>(jsonString, LoginService.Json)!;
        Post<VerifyReceiptResponseData>(ServiceVerifyReceipt, new VerifyReceiptData
        {
            orderid = purchase.orderID, userid = UserInfoModel.RoleID.ToString(), receipt = purchase.receipt,
            rechargetoken = UserInfoModel.RechargeToken, version = HostCallNative.GetAppVersion(),
        }, response =>
        {
            if (response == null)
            {
                // The order is not deleted at the host, so a later restore can find it again.
                PurchaseUnanswered(purchase.orderID);
                return;
            }
            if (response.IsSucceed)
            {
                logger.I("发送凭据成功：" + purchase.orderID);
                // The receipt's own order: a restore may have gone on to another one meanwhile.
                FinishOrder(purchase.orderID);
                OfferBinding();
            }
            else logger.I("发送凭据失败：" + response.code);
            // A restored order does not end the purchase of another.
            if (IsPurchasing && purchase.orderID == CurrentItem.orderID) EndPurchase();
        });
    }

    public static void PurchaseFailed(string reason)
    {
        logger.I("内购失败: " + reason);
        // Ends at once, without waiting for the service to take note, so the player can try again.
        EndPurchase();
        // Kept in a local because a new purchase may have replaced CurrentItem by the time the
        // answer comes.
        var row = CurrentItem.tableData;
        Post<PurchaseFailedResponseData>(ServicePurchaseFailed, new PurchaseFailedData
        {
            userid = UserInfoModel.RoleID.ToString(), orderid = CurrentItem.orderID, describe = reason, rechargetoken = UserInfoModel.RechargeToken,
        }, response =>
        {
            if (response is { IsSucceed: false }) logger.I("通知服务器取消内购失败：" + response.code);
            else if (response != null && row != null) CollectDataSystem.RecordCancelPurchase(row);
        });
    }

    /// <summary>No answer is no failure: the order stays open, and a restore finds out what became of it.</summary>
    public static void PurchaseUnanswered(string orderID)
    {
        logger.I("没有回应，订单保留：" + orderID);
        // Only the purchase in progress gets a tip and an end; a restored order is tried again
        // without a word.
        if (orderID == CurrentItem.orderID)
        {
            TipsUIManager.ShowByTextID(UnansweredText);
            EndPurchase();
        }
        RestoreLater().Forget();
    }

    public static void EndPurchase()
    {
        logger.I("完成内购");
        IsPurchasing = false;
    }

    /// <summary>Takes over the store's prices.</summary>
    public static void AddUserCurrencyInfo(string json)
    {
        // Parsed before the old prices are cleared, so unreadable JSON throws and leaves them in
        // place. A JSON null gives an empty list, and of two entries for one product the last
        // wins.
        var prices = JsonSerializer.Deserialize<UserCurrencyInfo[]>(json, LoginService.Json) ?? [];
        userCurrencyInfoDict.Clear();
        foreach (var price in prices)
            userCurrencyInfoDict[price.productId] = price;
    }

    private static void CreateOrderHandler(HTTPResponseData<CreateOrderResponseData>? response, RechargeTableData tableData)
    {
        // A success without data or without an order id does not match and is treated as a
        // failure.
        if (response is { IsSucceed: true, data.orderid: { } orderID })
        {
            logger.I($"创建订单成功：{orderID}，拉起支付");
            CollectDataSystem.RecordStartPurchase(tableData, userCurrencyInfoDict.GetValueOrDefault(tableData.ProductID));
            // Must come before Purchase, which hands the item to the host, and VerifyReceipt later
            // compares against this id.
            CurrentItem.orderID = orderID;
            HostCallNative.Purchase(CurrentItem);
            // Leaves IsPurchasing set, since the store's result is still to come.
            return;
        }
        logger.I("创建订单失败：" + response?.code);
        // The earlier order is taken up again instead of a new one being made; its receipt then
        // goes through VerifyReceipt like any other.
        if (response is { code: OpenOrderExists, data.orderid: { } open })
        {
            CurrentItem.orderID = open;
            HostCallNative.RestoreOrder(open);
        }
        else
        {
            TipsUIManager.ShowByTextID(ClosedText);
        }
        EndPurchase();
    }

    private static void FinishOrder(string orderID)
    {
        logger.I("完成订单：" + orderID);
        HostCallNative.DeleteOrder(orderID);
    }

    // Who has paid should not lose it with this device.
    private static void OfferBinding()
    {
        // Only a guest account is asked, and only in PlatformUID mode.
        if (LoginModel.AccountMode != AccountMode.PlatformUID || LoginModel.AccountPlatform != AccountPlatform.Guest) return;
        // Takes the first login the host offers; with none, or null, there is nothing to bind to.
        if (HostCallNative.GetLogins() is not [var platform, ..]) return;
        ConfirmUI.Ask(TextSystem.GetText(1010066), TextSystem.GetText(1010067), confirm =>
        {
            if (confirm) LoginModel.PlatformBind(platform);
        }, ConfirmUI.ButtonLayout.All, 1010068, 1010069);
    }

    /// <summary>
    /// Restoring passes isQuiet for its order checks; the calls of a purchase leave it off.
    /// </summary>
    private static void Post<T>(string service, object request, Action<HTTPResponseData<T>?> callback, bool isQuiet = false) =>
        LoginService.PostTo(GetServerURL(service), request, callback, isQuiet);
}
