/*
 * Switches between the packs of the week and of the month by two toggles. A panel is filled when
 * its toggle turns on, so OnShow and Choose mostly just set a toggle and let the listeners from
 * OnCreate do the rest.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The packs of the week and of the month.</summary>
public sealed class WeekAndMonthGiftUI : BaseUI
{
    private Button closeButton = null!;
    private ToggleButton toggleWeek = null!;
    private ToggleButton toggleMonth = null!;
    private GiftPackPage weekGiftPanel = null!;
    private GiftPackPage monthGiftPanel = null!;

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        toggleWeek.onValueChanged.AddListener(isOn =>
        {
            if (isOn) weekGiftPanel.Init();
        });
        toggleMonth.onValueChanged.AddListener(isOn =>
        {
            if (isOn) monthGiftPanel.Init();
        });
    }

    public override void OnShow()
    {
        TopBars.Show(diamond: true, coin: true);
        // A toggle that is already on has no change to report, so its panel is filled directly.
        if (toggleWeek.IsOn) weekGiftPanel.Init();
        else toggleWeek.IsOn = true;
    }

    public override void OnHide() => TopBars.Revert();

    public void Choose(bool isWeek) => (isWeek ? toggleWeek : toggleMonth).IsOn = true;
}
