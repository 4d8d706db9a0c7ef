namespace GameFramework;

/// <summary>What the heroes are worth. What one hero brings to all changes all of them.</summary>
public static partial class HeroModel
{
    private static readonly Attributes globalAdditionDic = new();

    /// <returns>The attributes that the hero in use takes into battle.</returns>
    public static List<AttributeData> GetAllAttrs() => [.. CurUseHeroGameData?.AllAttrDic ?? new()];

    public static List<AttributeData> GetAllBaseAttrs() => [.. CurUseHeroGameData?.BaseAttrDic ?? new()];

    /// <summary>Adds up the hero in use, and with it the player's battle power.</summary>
    public static void RefreshBattlePower()
    {
        AddUpHeroInUse();
        UserInfoModel.RefreshBattlePower(true);
    }

    internal static void AddUpHeroInUse()
    {
        if (CurUseHeroGameData is { AllAttrDic: var all })
            BattlePower = all.BattlePower + RunesModel.RaisedBattlePower(ConstGameData.GlobalHeroLevel, all);
    }

    /// <returns>What the VIP level adds to an attribute.</returns>
    public static int GetVipAttrAddition(int attrID)
    {
        if (VipModel.GetVipTableDataFromLevel(VipModel.VipLevel) is not { } row) return 0;
        if (row.Nature3.id == attrID) return row.Nature3.value;
        if (row.Nature2.id == attrID) return row.Nature2.value;
        return row.Nature1.id == attrID ? row.Nature1.value : 0;
    }

    private static void CalculateOwned()
    {
        globalAdditionDic.Clear();
        foreach (var hero in heroGameDataList)
        {
            if (!hero.HadOwned) continue;
            globalAdditionDic.Add(hero.GlobalUpgradeAdditionDic);
            globalAdditionDic.Add(hero.GlobalUpStarAdditionDic);
        }
        foreach (var hero in heroGameDataList)
            if (hero.HadOwned)
                CalculateHeroAttr(hero);
    }

    private static void CalculateHeroAttr(HeroGameData hero)
    {
        var own = new Attributes();
        own.Add(hero.AloneUpgradeAdditionDic);
        own.Add(hero.AloneUpStarAdditionDic);
        var all = new Attributes();
        foreach (var addition in globalAdditionDic.Concat(own))
            if (!IsBasic(addition.id))
                all.Add(addition.id, addition.value);
        var basics = new Attributes();
        var row = hero.BasicTableData;
        Total(ConstGameData.AttrIDAttack, ConstGameData.AttrIDAttackPercent, row.Attack);
        Total(ConstGameData.AttrIDHP, ConstGameData.AttrIDHPPercent, row.Hp);
        Total(ConstGameData.AttrIDDefend, ConstGameData.AttrIDDefendPercent, row.Defense);
        hero.RefreshAllAttr(all);
        hero.RefreshBaseAttr(basics);

        void Total(int id, int percentID, long start)
        {
            const float Whole = ConstGameData.PercentAttrBasicValue;
            var ownFlat = start + own.ValueOf(id);
            var ownPercent = own.ValueOf(percentID);
            var flat = ownFlat + globalAdditionDic.ValueOf(id);
            var percent = ownPercent + globalAdditionDic.ValueOf(percentID);
            all.Set(AttributeData.GetOne(id, (float)percent / Whole * (float)flat + (float)flat + (float)GetVipAttrAddition(id)));
            basics.Set(AttributeData.GetOne(id, (float)flat + (float)ownPercent / Whole * (float)ownFlat));
        }
    }

    private static bool IsBasic(int id) => id is ConstGameData.AttrIDAttack or ConstGameData.AttrIDAttackPercent or ConstGameData.AttrIDHP
        or ConstGameData.AttrIDHPPercent or ConstGameData.AttrIDDefend or ConstGameData.AttrIDDefendPercent;
}
