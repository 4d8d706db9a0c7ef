using Zelk.Controls;

namespace GameFramework;

/// <summary>The way to diamonds and star coins.</summary>
public sealed class TreasuryInnerBuyDiamondItem : TreasuryInnerBaseItem
{
    private Button operateButton = null!;

    protected override void OnCreate() => operateButton.OnClick.AddListener(static () => UISystem.Show<CoinUI>());
}
