namespace GameFramework;

/// <summary>What the bars on top show while a screen is open. Each that changes them puts them back when it closes.</summary>
internal static class TopBars
{
    /// <summary>Shows what a shop takes, and no portrait.</summary>
    /// <param name="gold">Shows the gold.</param>
    /// <param name="diamond">Shows the diamonds.</param>
    /// <param name="coin">Shows the star coins.</param>
    /// <param name="item">An item that shows as well; 0 for none.</param>
    public static void Show(bool gold = false, bool diamond = false, bool coin = false, int item = 0)
    {
        UISystem.Get<PlayerInfoHeadUI>()?.SaveCurrentStatus().SetFullContentVisible(false);
        UISystem.Get<PlayerInfoPropsUI>()?.SaveCurrentStatus();
        Set(gold, diamond, coin, item);
    }

    /// <summary>The same for another page of the shop.</summary>
    public static void Set(bool gold = false, bool diamond = false, bool coin = false, int item = 0) => UISystem.Get<PlayerInfoPropsUI>()?
        .SetGoldVisible(gold).SetDiamondVisible(diamond).SetCoinVisible(coin).SetPropsOrActionPointVisible(false, item).SetFullContentVisible(true);

    /// <summary>Shows what growth costs, whatever the screen below has hidden.</summary>
    public static void ShowMoney() => Show(gold: true, diamond: true);

    public static void Hide()
    {
        UISystem.Get<PlayerInfoPropsUI>()?.SaveCurrentStatus().SetFullContentVisible(false);
        UISystem.Get<PlayerInfoHeadUI>()?.SaveCurrentStatus().SetFullContentVisible(false);
    }

    public static void Revert()
    {
        UISystem.Get<PlayerInfoPropsUI>()?.RevertLastStatus();
        UISystem.Get<PlayerInfoHeadUI>()?.RevertLastStatus();
    }
}
