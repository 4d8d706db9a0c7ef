/*
 * Joins a gift row with the player's buy count and holds its rewards as ready records.
 */
namespace GameFramework;

/// <summary>A gift pack, and how often the player has it.</summary>
public sealed class GiftPackData(Gift_Gift tableData)
{
    private readonly List<PropsRewardData> propsRewardDatas = [.. tableData.GiftProps.Select(static reward => new PropsRewardData(reward.id, reward.value))];

    public int ID => tableData.ID;

    public int Group => tableData.Gift_Team;

    public Gift_Gift TableData => tableData;

    public bool CanBuy { get; private set; }

    public int BuyCount { get; private set; }

    public bool IsBuy => BuyCount > 0;

    public IReadOnlyList<PropsRewardData> PropsRewardDatas => propsRewardDatas;

    /// <summary>
    /// Sets both together so that they agree: with a limit of 3, a count of 2 can buy and 3 can't.
    /// </summary>
    public void SetBuyCount(int count) => (BuyCount, CanBuy) = (count, count < tableData.Buy_Limit);
}
