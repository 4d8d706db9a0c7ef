using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A magic ring, owned or not.</summary>
public sealed class MagicRingGameData
{
    private const int PeopleTexts = 1907010;

    private readonly List<RingUpgradeTableData> upgradeTableDatas = [];
    private readonly List<RingStarTableData> starTableDatas = [];

    public MagicRingGameData(RingTableData row)
    {
        BasicTableData = row;
        upgradeTableDatas.AddRange(TableDataSystem.GetAllRingUpgradeTableData().Where(level => level.GrowTeam == row.RingGrowTeamId));
        starTableDatas.AddRange(TableDataSystem.GetAllRingStarTableData().Where(star => star.BuffGroup == row.RingStarGroupId));
    }

    public RingTableData BasicTableData { get; }

    public int ID => BasicTableData.ID;

    public string Name => TextSystem.GetText(BasicTableData.NameTextID);

    /// <summary>Tells the player how to get it.</summary>
    public string GetMothedDes => TextSystem.GetText(BasicTableData.GetMethodID);

    public BelongType BelongType => (BelongType)BasicTableData.Belong;

    public string BelongName => BelongType == BelongType.None ? "" : TextSystem.GetText(PeopleTexts + (int)BelongType);

    public IReadOnlyList<RingUpgradeTableData> UpgradeTableDatas => upgradeTableDatas;

    public IReadOnlyList<RingStarTableData> StarTableDatas => starTableDatas;

    public bool IsActive { get; private set; }

    public int Level { get; private set; }

    public int StarLevel { get; private set; }

    public int BreakExp { get; private set; }

    /// <summary>How often the star's passive attribute counts.</summary>
    public int BuffActivationCount { get; private set; }

    /// <summary>The row of the current level; none beyond the last.</summary>
    public RingUpgradeTableData? UpgradeRow => upgradeTableDatas.Find(row => row.RingLevel == Level);

    public RingStarTableData? StarRow => starTableDatas.Find(row => row.BuffLevel == StarLevel);

    /// <summary>The next step is a break-through.</summary>
    public bool CanBreak => UpgradeRow is { } row && BreakExp >= row.NeedExp;

    public bool IsMaxLevel => upgradeTableDatas is [.., var last] && Level >= last.RingLevel;

    public bool IsMaxStarLevel => starTableDatas is [.., var last] && StarLevel >= last.BuffLevel;

    public long BattlePower { get; private set; }

    /// <summary>Takes over what the server says; it says nothing of a ring that the player hasn't got.</summary>
    public void SetData(RingProtocol? data)
    {
        (IsActive, Level, StarLevel, BreakExp) = (data?.IsActive ?? false, data?.Lv ?? 0, data?.StarLv ?? 0, data?.Exp ?? 0);
        BuffActivationCount = RingStrength.ActivationsOf(StarRow, data?.Count ?? 0);
    }

    public void SetBattlePower(long battlePower) => BattlePower = battlePower;
}
