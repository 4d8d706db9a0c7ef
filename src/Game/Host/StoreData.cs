namespace GameFramework;

/// <summary>The purchase that the host carries out.</summary>
public sealed class StartPurchaseData
{
    public long roleID;
    public string productID = "";
    public string orderID = "";
    public RechargeTableData? tableData;
}

/// <summary>The store's proof that an order was paid.</summary>
public sealed class VerifyPurchaseData
{
    public string orderID = "";
    public string receipt = "";
}

/// <summary>What a product costs in the player's country.</summary>
public sealed class UserCurrencyInfo
{
    public string productId = "";
    public string priceCurrencyCode = "";
    public float price;
}
