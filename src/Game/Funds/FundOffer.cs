using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What both kinds of funds ask of the server. What succeeds comes back as a push.</summary>
internal static class FundOffer
{
    /// <summary>Buys a fund, or claims all that it has ready.</summary>
    public static void Operate(FundCollectionTableData row, bool isBought, string source)
    {
        if (isBought) NetworkSystem.Send(new FundAllReceiveReq { FundGroup = row.ID }, ShowRefusal);
        else UserInfoModel.Buy(new(row.Price, GiftPriceType.Props, RechargeBuyType.fund, source, giftID: row.ID), ShowRefusal);
    }

    /// <returns>Whether there was anything to claim.</returns>
    public static bool Claim(int fund, int step, bool isFree, ReceiveAwardStatus status)
    {
        if (status != ReceiveAwardStatus.CanReceive) return false;
        NetworkSystem.Send(new FundOnceReceiveReq { FundGroup = fund, FundId = step, IsFree = isFree }, ShowRefusal);
        return true;
    }

    /// <summary>A step may bring other things than the sum on the page speaks of.</summary>
    public static int DiamondsIn(IDCount[] reward) => reward is [{ id: (int)Currency.Diamond } diamonds, ..] ? diamonds.count : 0;

    private static void ShowRefusal(NetworkGameData data)
    {
        data.IsGranted();
    }
}
