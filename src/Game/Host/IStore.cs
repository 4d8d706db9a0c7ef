namespace GameFramework;

/// <summary>
/// The store that takes the player's money. It keeps each order until it is told what became of it, and answers through
/// <see cref="NativeCallHost"/>.
/// </summary>
public interface IStore
{
    /// <summary>Answers with a receipt, a failure, the end of the purchase, or that there is no answer.</summary>
    void Purchase(StartPurchaseData purchase);

    /// <summary>Answers with the orders it still holds, or with the end of the restore.</summary>
    void RestorePurchase();

    /// <summary>The order is done.</summary>
    void DeleteOrder(string orderID);

    /// <summary>The player has what was bought.</summary>
    void FinishOrder(string orderID);

    /// <summary>The order is still open: its receipt comes again.</summary>
    void RestoreOrder(string orderID);

    /// <summary>Forgets all orders.</summary>
    void ClearPurchase();
}
