/*
 * Shows the player's coins in short form and follows their changes by event from start to
 * destruction. The plus button leads to buying more and is hidden where that way is missing.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The player's coins, which real money buys.</summary>
public sealed class CoinBar : BindableBehaviour
{
    private Label coinText = null!;
    private Button plusButton = null!;

    protected override void OnStarted()
    {
        plusButton.LeadTo(LobbyWay.BuyCoin);
        UserInfoModel.Event_CoinChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => UserInfoModel.Event_CoinChanged -= Refresh;

    private void Refresh() => coinText.Text = TextUtil.ToKMB(UserInfoModel.Coin);
}
