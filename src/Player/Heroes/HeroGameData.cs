using Com.Zelk.Protocol;
using HeroUnlockType = Zelk.Tables.HeroUnlockType;

namespace GameFramework;

/// <summary>A hero, owned or not, with what the levels and stars reached bring.</summary>
public sealed class HeroGameData
{
    private readonly HeroStrength strength;

    public HeroGameData(Hero_Hero row)
    {
        BasicTableData = row;
        strength = new(row);
        Take(null);
    }

    public Hero_Hero BasicTableData { get; }

    public int ID => BasicTableData.ID;

    public string Name => TextSystem.GetText(BasicTableData.NameTextID);

    /// <summary>A line of who they are.</summary>
    public string Story => TextSystem.GetText(BasicTableData.DescTextID);

    public int SkillID => BasicTableData.SkillID;

    public HeroUnlockType HeroUnlockType => BasicTableData.UnlockType;

    public int ItemCost => BasicTableData.ItemCost;

    public int UnlockCost => BasicTableData.UnlockCost;

    public bool HadOwned { get; private set; }

    public int Level { get; private set; }

    public int StarLevel { get; private set; }

    /// <summary>Steps done towards the next star.</summary>
    public int UpStarCount { get; private set; }

    public bool IsMaxLevel => strength.Levels is [.., var last] && Level >= last.Level;

    public bool IsMaxStarLevel => strength.Stars is [.., var last] && StarLevel >= last.Level;

    /// <summary>What levels bring to all heroes.</summary>
    public Attributes GlobalUpgradeAdditionDic => strength.ToAllByLevel;

    /// <summary>What stars bring to all heroes.</summary>
    public Attributes GlobalUpStarAdditionDic => strength.ToAllByStar;

    /// <summary>What levels and the steps to stars bring to this hero.</summary>
    public Attributes AloneUpgradeAdditionDic => strength.ToOneByLevel;

    /// <summary>What stars bring to this hero besides.</summary>
    public Attributes AloneUpStarAdditionDic => strength.ToOneByStar;

    /// <summary>Everything together; empty for a hero that the player doesn't own.</summary>
    public Attributes AllAttrDic { get; private set; } = new();

    public Attributes BaseAttrDic { get; private set; } = new();

    public long Attack => AllAttrDic.ValueOf(ConstGameData.AttrIDAttack);

    public long HP => AllAttrDic.ValueOf(ConstGameData.AttrIDHP);

    public long Defend => AllAttrDic.ValueOf(ConstGameData.AttrIDDefend);

    public long BaseAttack => BaseAttrDic.ValueOf(ConstGameData.AttrIDAttack);

    public long BaseMaxHp => BaseAttrDic.ValueOf(ConstGameData.AttrIDHP);

    public long BaseDefend => BaseAttrDic.ValueOf(ConstGameData.AttrIDDefend);

    public IReadOnlyList<Hero_Grow> GetAllGrowTableData() => strength.Levels;

    public IReadOnlyList<Hero_Upgrade> GetAllUpgradeTableData() => strength.Stars;

    /// <returns>The last level's row beyond it; none for a hero without levels.</returns>
    public Hero_Grow? GetGrowTableDataByLevel(int level) => strength.Levels.FirstOrDefault(row => row.Level == level) ?? strength.Levels.LastOrDefault();

    /// <returns>The last star's row beyond it; none for a hero without stars.</returns>
    public Hero_Upgrade? GetUpgradeTableDataByStar(int starLevel) =>
        strength.Stars.FirstOrDefault(row => row.Level == starLevel) ?? strength.Stars.LastOrDefault();

    /// <param name="owned">None for a hero that the player doesn't own.</param>
    public void Take(Hero? owned)
    {
        HadOwned = owned != null;
        (Level, StarLevel, UpStarCount) = (Math.Max(owned?.Lv ?? 1, 1), owned?.StartLv ?? 0, owned?.StarLvUpCount ?? 0);
        AllAttrDic = new();
        CalculateAllAttr();
    }

    public void SetLevel(int level)
    {
        Level = level;
        CalculateAllAttr();
    }

    public void SetStarLevel(int star, int upStarCount)
    {
        (StarLevel, UpStarCount) = (star, upStarCount);
        CalculateAllAttr();
    }

    /// <summary>Works out the hero's attributes.</summary>
    /// <param name="toAll">What all owned heroes bring to each.</param>
    public void AddUp(Attributes toAll, int vipLevel) => (AllAttrDic, BaseAttrDic) = strength.AddUp(toAll, vipLevel);

    private void CalculateAllAttr() => strength.Reach(Level, StarLevel, UpStarCount);
}
