using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What a draw costs: the item made for it while the player has enough, and diamonds otherwise.</summary>
internal static class DrawPrice
{
    /// <summary>Shows the price that will be taken, in red when the player can't pay it.</summary>
    public static void Show(Image icon, Label label, IDIntValue item, IDIntValue diamonds)
    {
        var price = IsPayable(item) ? item : diamonds;
        icon.Sprite = SpriteAtlasSystem.GetProps(price.id);
        label.Text = ColorDefine.Amount(price.value, IsPayable(price));
    }

    public static bool IsPayable(IDIntValue price) => GameDataUtil.CheckPropsIsEnough(price.id, price.value);

    /// <summary>Whether the player can pay in either way; if not, they are told what is missing: diamonds, unless it is said otherwise.</summary>
    public static bool CanPay(IDIntValue item, IDIntValue diamonds, IDIntValue? missing = null)
    {
        if (IsPayable(item) || IsPayable(diamonds)) return true;
        TipsUIManager.ShowPropsNotEnoughTips((missing ?? diamonds).id);
        return false;
    }

    /// <summary>The same price, so many times.</summary>
    public static IDIntValue Times(IDIntValue price, int times) => new(price.id, price.value * times);
}
