using Zelk.Controls;

namespace GameFramework;

/// <summary>The ways to the packs of the week and of the month.</summary>
public sealed class TreasuryInnerGiftItem : TreasuryInnerBaseItem
{
    private Button weekGiftPackButton = null!;
    private Button monthGiftPackButton = null!;

    protected override void OnCreate()
    {
        LeadTo(weekGiftPackButton, ModuleName.WeeklyGiftPack, static () => UISystem.Show<WeekAndMonthGiftUI>()?.Choose(isWeek: true));
        LeadTo(monthGiftPackButton, ModuleName.MonthGiftPack, static () => UISystem.Show<WeekAndMonthGiftUI>()?.Choose(isWeek: false));
    }
}
