using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A gift whose price comes back after a while.</summary>
public sealed class ZeroGiftGameData
{
    public ZeroGiftGameData(int id)
    {
        TableData = TableDataSystem.GetSingleZero_Gift(id)!;
        ReturnedItemDatas = [.. TableData.Content.Select(static item => new PropsRewardData(item.id, item.count))];
    }

    public long CloseTimeMs { get; private set; }

    public Zero_Gift TableData { get; }

    public bool IsBuy { get; private set; }

    /// <summary>In server time.</summary>
    public long BuyTimeMs { get; private set; }

    /// <summary>Of the price that comes back.</summary>
    public ReceiveAwardStatus GetAwardStatus { get; private set; }

    /// <summary>What the gift holds.</summary>
    public IReadOnlyList<PropsRewardData> ReturnedItemDatas { get; }

    public void SetServerData(bool isBuy, ReceiveAwardStatus awardStatus, long buyTime) => (IsBuy, GetAwardStatus, BuyTimeMs) = (isBuy, awardStatus, buyTime);

    public void SetCloseTimeMs(long ms) => CloseTimeMs = ms;
}
