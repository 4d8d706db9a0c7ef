using Zelk.Platform;

namespace GameFramework;

/// <summary>What the host tells the game. It must do so on the main thread.</summary>
public static partial class NativeCallHost
{
    public static void QuitApplication() => Application.Quit();

    public static void PlatformLoginSuccess(string platformID) => LoginModel.PlatformLoginSuccess(platformID);

    public static void PlatformLoginFailed(string error) => LoginModel.PlatformLoginFailed(error);

    public static void LogMessage(string message) => Debug.Log("android端发送日志：" + message);

    public static void TipMessage(string message) => TipsUIManager.Show("android端发送提示：" + message);

    public static void AddUserCurrencyInfo(string json) => PaymentSystem.AddUserCurrencyInfo(json);

    public static void PurchaseFinish() => PaymentSystem.EndPurchase();

    public static void PurchaseFailed(string errorMessage) => PaymentSystem.PurchaseFailed(errorMessage);

    /// <summary>Nobody knows whether the money was taken. The store keeps the order.</summary>
    public static void PurchaseUnanswered(string orderID) => PaymentSystem.PurchaseUnanswered(orderID);

    public static void EndRestorePurchase() => PaymentSystem.EndRestore();

    public static void VerifyReceipt(string jsonString) => PaymentSystem.VerifyReceipt(jsonString);

    /// <param name="orderIDList">Parted by ",".</param>
    public static void CheckUnFinishedOrders(string orderIDList)
    {
        Debug.Log("发现未完成的订单：" + orderIDList);
        PaymentSystem.CheckOrders(orderIDList.Split(','));
    }
}
