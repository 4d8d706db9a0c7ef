using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What rings still need, as the ring screens check and show it. At the highest level and star the last rows decide.</summary>
public static class RingCosts
{
    extension(MagicRingGameData ring)
    {
        public bool CanActivate => !ring.IsActive && IsEnough(ring.BasicTableData.Cost);

        public bool CanStrengthen => ring.UpgradeRow is { } row && IsEnough(row.CostProp) && UserInfoModel.Gold >= row.CostCoin;

        public bool CanBreakThrough => ring.UpgradeRow is { } row && IsEnough(row.BreakCost);

        public bool CanRaiseStar => ring.StarRow is { } row && IsEnough(row.RingCost1) && IsEnough(row.RingCost2) && ring.Level >= row.RingBreak;

        /// <summary>The next level comes within reach, by strengthening or by the break-through.</summary>
        public bool CanRise => ring.CanBreak ? ring.CanBreakThrough : ring.CanStrengthen;
    }

    extension(IDIntValue cost)
    {
        /// <summary>Shows an item's picture, and how much of it is there and needed.</summary>
        public void ShowOn(Image icon, Label amount)
        {
            icon.Sprite = SpriteAtlasSystem.GetProps(cost.id);
            var owned = GameDataUtil.GetPropsCountByID(cost.id);
            amount.Text = $"{ColorDefine.Amount(owned, owned >= cost.value)}/{cost.value}";
        }
    }

    extension(Image icon)
    {
        /// <summary>A tap explains the item.</summary>
        public void ExplainItem(Func<int> item) => icon.GetComponent<Button>()?.OnClick.AddListener(() => SmallTips.SetPropsInfo(item(), icon.Rect));
    }

    public static bool IsEnough(IDIntValue cost) => GameDataUtil.CheckPropsIsEnough(cost.id, cost.value);
}
