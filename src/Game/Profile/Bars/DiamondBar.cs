/*
 * Shows the player's diamonds in short form, redrawn on each change event until the bar is
 * destroyed. The plus button leads to buying more and is hidden where that way is missing.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The player's diamonds.</summary>
public sealed class DiamondBar : BindableBehaviour
{
    private Label diamondText = null!;
    private Button plusButton = null!;

    protected override void OnStarted()
    {
        plusButton.LeadTo(LobbyWay.BuyDiamond);
        UserInfoModel.Event_DiamondChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => UserInfoModel.Event_DiamondChanged -= Refresh;

    private void Refresh() => diamondText.Text = TextUtil.ToKMB(UserInfoModel.Diamond);
}
