using Com.Zelk.Protocol;
using HeroUnlockType = Zelk.Tables.HeroUnlockType;

namespace GameFramework;

/// <summary>A hero, owned or not, with what the levels and stars reached bring.</summary>
public sealed class HeroGameData
{
    private readonly List<Hero_Grow> growTabledatas = [];
    private readonly List<Hero_Upgrade> upgradeTabledatas = [];

    public HeroGameData(Hero_Hero row)
    {
        BasicTableData = row;
        growTabledatas.AddRange(TableDataSystem.GetAllHero_Grow().Where(grow => grow.Type == row.GrowID));
        upgradeTabledatas.AddRange(TableDataSystem.GetAllHero_Upgrade().Where(star => star.Group == row.StarID));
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

    public bool IsMaxLevel => growTabledatas is [.., var last] && Level >= last.Level;

    public bool IsMaxStarLevel => upgradeTabledatas is [.., var last] && StarLevel >= last.Level;

    /// <summary>What levels bring to all heroes.</summary>
    public Attributes GlobalUpgradeAdditionDic { get; } = new();

    /// <summary>What stars bring to all heroes.</summary>
    public Attributes GlobalUpStarAdditionDic { get; } = new();

    /// <summary>What levels and the steps to stars bring to this hero.</summary>
    public Attributes AloneUpgradeAdditionDic { get; } = new();

    /// <summary>What stars bring to this hero besides.</summary>
    public Attributes AloneUpStarAdditionDic { get; } = new();

    /// <summary>Everything together; empty for a hero that the player doesn't own.</summary>
    public Attributes AllAttrDic { get; private set; } = new();

    public Attributes BaseAttrDic { get; private set; } = new();

    public long Attack => AllAttrDic.ValueOf(ConstGameData.AttrIDAttack);

    public long HP => AllAttrDic.ValueOf(ConstGameData.AttrIDHP);

    public long Defend => AllAttrDic.ValueOf(ConstGameData.AttrIDDefend);

    public long BaseAttack => BaseAttrDic.ValueOf(ConstGameData.AttrIDAttack);

    public long BaseMaxHp => BaseAttrDic.ValueOf(ConstGameData.AttrIDHP);

    public long BaseDefend => BaseAttrDic.ValueOf(ConstGameData.AttrIDDefend);

    public IReadOnlyList<Hero_Grow> GetAllGrowTableData() => growTabledatas;

    public IReadOnlyList<Hero_Upgrade> GetAllUpgradeTableData() => upgradeTabledatas;

    /// <returns>The last level's row beyond it; none for a hero without levels.</returns>
    public Hero_Grow? GetGrowTableDataByLevel(int level) => growTabledatas.Find(row => row.Level == level) ?? growTabledatas.LastOrDefault();

    /// <returns>The last star's row beyond it; none for a hero without stars.</returns>
    public Hero_Upgrade? GetUpgradeTableDataByStar(int starLevel) =>
        upgradeTabledatas.Find(row => row.Level == starLevel) ?? upgradeTabledatas.LastOrDefault();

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

    public void RefreshAllAttr(Attributes attrDatas) => AllAttrDic = attrDatas;

    public void RefreshBaseAttr(Attributes attrDatas) => BaseAttrDic = attrDatas;

    private void CalculateAllAttr()
    {
        GlobalUpgradeAdditionDic.Clear();
        GlobalUpStarAdditionDic.Clear();
        AloneUpgradeAdditionDic.Clear();
        AloneUpStarAdditionDic.Clear();
        foreach (var row in growTabledatas)
        {
            if (row.Level > Level) continue;
            GlobalUpgradeAdditionDic.Add(row.GlobalType, row.GlobalNum);
            AloneUpgradeAdditionDic.Add(row.HeroType, row.HeroNum);
            // Flat growth is that of the level alone, not a sum.
            if (row.Level == Level) Grow(row.AttackGrow, row.HpGrow, row.DeGrow, 1);
        }
        foreach (var row in upgradeTabledatas)
        {
            if (row.Level > StarLevel) continue;
            GlobalUpStarAdditionDic.Add(row.GlobalType, row.GlobalNum);
            AloneUpStarAdditionDic.Add(row.HeroType, row.HeroNum);
            Grow(row.AttackGrow, row.HpGrow, row.DefGrow, 1);
            Grow(row.EvolutionAtt, row.EvolutionHp, row.EvolutionDef, row.UpTime);
        }
        if (!IsMaxStarLevel && UpStarCount > 0 && StarLevel < upgradeTabledatas.Count)
        {
            var next = upgradeTabledatas[StarLevel];
            Grow(next.EvolutionAtt, next.EvolutionHp, next.EvolutionDef, UpStarCount);
        }
    }

    private void Grow(long attack, long hp, long defend, int times)
    {
        AloneUpgradeAdditionDic.Add(ConstGameData.AttrIDAttack, attack * times);
        AloneUpgradeAdditionDic.Add(ConstGameData.AttrIDHP, hp * times);
        AloneUpgradeAdditionDic.Add(ConstGameData.AttrIDDefend, defend * times);
    }
}
