/*
 * Shows two shop pages behind a pair of toggles. A toggle that turns on sets the top bars for its
 * shop and then has its page initialize; one that turns off does nothing here. OnShow and OnHide
 * pair TopBars.Show with TopBars.Revert.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The shops whose offers change every day.</summary>
public sealed class MallUI : BaseUI
{
    private Button closeButton = null!;
    private ToggleButton dailySelectToggle = null!;
    private ToggleButton warToggle = null!;
    private MallPage dailySelectPanel = null!;
    private MallPage warPanel = null!;

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.DaySelectShop, dailySelectToggle.SceneObject, false);
        closeButton.OnClick.AddListener(Close);
        dailySelectToggle.onValueChanged.AddListener(isOn =>
        {
            if (isOn) ShowDay();
        });
        warToggle.onValueChanged.AddListener(isOn =>
        {
            if (isOn) ShowWar();
        });
    }

    public override void OnShow()
    {
        TopBars.Show();
        // A toggle that is already on has no change to report, so ShowDay is called directly;
        // otherwise the listener added in OnCreate calls it.
        if (dailySelectToggle.IsOn) ShowDay();
        else dailySelectToggle.IsOn = true;
    }

    public override void OnHide() => TopBars.Revert();

    private void ShowDay()
    {
        TopBars.Set(gold: true, diamond: true);
        dailySelectPanel.OnInit();
    }

    private void ShowWar()
    {
        TopBars.Set(item: (int)Currency.MowTalentPoint);
        warPanel.OnInit();
    }
}
