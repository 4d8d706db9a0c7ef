/*
 * Holds the bodies of PaymentSystem's four calls to the order service: create, check, report a
 * failure and verify a receipt. Fields of the answers may be null, so their readers test them
 * first.
 */
namespace GameFramework;

// What the order service is asked and answers, as it names it.

public sealed class CreateOrderData
{
    public string userid = "";
    /// <summary>
    /// StartPurchase leaves this null.
    /// </summary>
    public string? password;
    public string packagename = "";
    public string productid = "";
    public int shopitemid;
    public string phonemd = "";
    public string country = "";
    public string rechargetoken = "";
    public string version = "";
    public string paymode = "";
}

public sealed class CreateOrderResponseData
{
    public string? orderid;
}

public sealed class CheckOrderData
{
    public string orderid = "";
    public string rechargetoken = "";
}

public sealed class CheckOrderResponseData
{
    /// <summary>
    /// SettleOrder acts on a single digit only; null or a longer text changes nothing.
    /// </summary>
    public string? orderstate;
}

public sealed class PurchaseFailedData
{
    public string userid = "";
    public string orderid = "";
    public string describe = "";
    public string rechargetoken = "";
}

/// <summary>
/// Has no fields, as PurchaseFailed reads only the success and code around it.
/// </summary>
public sealed class PurchaseFailedResponseData;

public sealed class VerifyReceiptData
{
    public string orderid = "";
    public string userid = "";
    public string receipt = "";
    public string rechargetoken = "";
    public string version = "";
}

public sealed class VerifyReceiptResponseData
{
    public string? userid;
    public string? orderid;
}
