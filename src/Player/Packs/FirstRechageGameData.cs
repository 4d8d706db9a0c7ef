using Com.Zelk.Protocol;
using HeroUnlockType = Zelk.Tables.HeroUnlockType;

namespace GameFramework;

/// <summary>A pack that is bought once and unpacked day by day.</summary>
public sealed class FirstRechageGameData(First_Gift tableData, bool isUnlock)
{
    private readonly List<FirstRechageOneGameData> dayOfRewards = [];

    /// <summary>It was bought.</summary>
    public bool IsUnlock => isUnlock;

    /// <summary>It can be bought, and brings no hero whom the player has already.</summary>
    public bool IsOffered => !isUnlock && !HeroModel.HeroGameDataList.Any(hero => hero.HadOwned && Brings(hero.BasicTableData));

    public First_Gift TableData => tableData;

    public IReadOnlyList<FirstRechageOneGameData> DayOfRewardDatas => dayOfRewards;

    public void AddDayAwardData(FirstRechageOneGameData data) => dayOfRewards.Add(data);

    private bool Brings(Hero_Hero hero) => hero.UnlockType == HeroUnlockType.eHeroPiece
        && tableData.Rewards.SelectMany(static day => day).Where(reward => reward.id == hero.ItemCost).Sum(static reward => reward.count) >= hero.UnlockCost;
}

/// <summary>What such a pack holds for one day.</summary>
public sealed class FirstRechageOneGameData(IDCount[] rewards, ReceiveAwardStatus status)
{
    public ReceiveAwardStatus ReceiveAwardStatus { get; private set; } = status;

    public IReadOnlyList<PropsRewardData> PropsRewardDatas { get; } = [.. rewards.Select(static reward => new PropsRewardData(reward.id, reward.count))];

    /// <summary>The first day that has not come yet.</summary>
    public bool Next { get; private set; }

    public void SetReceiveStatus(ReceiveAwardStatus awardStatus) => ReceiveAwardStatus = awardStatus;

    public void SetNext(bool isNext) => Next = isNext;
}
