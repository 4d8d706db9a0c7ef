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
            BattlePower = all.BattlePower + RunesModel.AllAttrDataDic.PowerRaisedBy(ConstGameData.GlobalHeroLevel, all);
    }

    /// <returns>What the VIP level adds to an attribute.</returns>
    public static int GetVipAttrAddition(int attrID) => HeroStrength.PatronBonus(VipModel.VipLevel, attrID);

    private static void CalculateOwned()
    {
        globalAdditionDic.Clear();
        foreach (var hero in heroGameDataList)
        {
            if (!hero.HadOwned) continue;
            globalAdditionDic.Add(hero.GlobalUpgradeAdditionDic);
            globalAdditionDic.Add(hero.GlobalUpStarAdditionDic);
        }
        globalAdditionDic.Add(UserInfoModel.AvatarGains);
        foreach (var hero in heroGameDataList)
            if (hero.HadOwned)
                hero.AddUp(globalAdditionDic, VipModel.VipLevel);
    }
}
