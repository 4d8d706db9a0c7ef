/*
 * Shows the player's gold, a button to get more for free, and a red dot on that offer. The amount
 * follows the gold event, while the dot follows battle screens opening and closing.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The player's gold.</summary>
public sealed class GoldBar : BindableBehaviour
{
    /// <summary>
    /// Compared with the Name of the screen, so renaming a battle screen means changing it here
    /// too.
    /// </summary>
    private static readonly string[] BattleScreens = ["BattleUI", "DungeonBattleUI"];

    private Label goldText = null!;
    private Button plusButton = null!;
    private SceneObject redDot = null!;

    /// <summary>Whether a tap leads to more gold.</summary>
    public void OfferMore(bool isOffered) => plusButton.SceneObject.SetActive(isOffered && LobbyWays.Has(LobbyWay.FreeGold));

    protected override void OnCreated()
    {
        plusButton.LeadTo(LobbyWay.FreeGold);
        UserInfoModel.Event_GoldChanged += Refresh;
        UISystem.Event_UIShow += UISystem_Event_UIShow;
        UISystem.Event_UIHide += UISystem_Event_UIHide;
    }

    protected override void OnStarted() => Refresh();

    protected override void OnDestroyed()
    {
        UserInfoModel.Event_GoldChanged -= Refresh;
        UISystem.Event_UIShow -= UISystem_Event_UIShow;
        UISystem.Event_UIHide -= UISystem_Event_UIHide;
    }

    // Nobody takes free gold in the middle of a battle.
    private void UISystem_Event_UIShow(BaseUI panel)
    {
        if (BattleScreens.Contains(panel.Name)) redDot.SetActive(false);
    }

    private void UISystem_Event_UIHide(BaseUI panel)
    {
        // The dot is asked for anew, since the offer may have changed during the battle.
        if (BattleScreens.Contains(panel.Name)) redDot.SetActive(RedDotManager.IsValid(RedDotDefine.FreeGold));
    }

    private void Refresh() => goldText.Text = TextUtil.ToKMB(UserInfoModel.Gold);
}
