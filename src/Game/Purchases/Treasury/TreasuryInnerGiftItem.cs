using Zelk.Controls;

namespace GameFramework;

/// <summary>The ways to the packs of the week, of the month and of the stages.</summary>
public sealed class TreasuryInnerGiftItem : TreasuryInnerBaseItem
{
    private Button weekGiftPackButton = null!;
    private Button monthGiftPackButton = null!;
    private Button chapterGiftPackButton = null!;
    private SceneObject chapterRedDot = null!;

    public override void RefreshItem(Treasury_Treasury tableData) => RefreshRedDot();

    protected override void OnCreate()
    {
        LeadTo(weekGiftPackButton, ModuleName.WeeklyGiftPack, static () => UISystem.Show<WeekAndMonthGiftUI>()?.Choose(isWeek: true));
        LeadTo(monthGiftPackButton, ModuleName.MonthGiftPack, static () => UISystem.Show<WeekAndMonthGiftUI>()?.Choose(isWeek: false));
        chapterGiftPackButton.OnClick.AddListener(ChapterGiftPackUI.Open);
        GiftPackModel.Event_GiftGroupUpdate += RefreshRedDot;
    }

    protected override void OnDestroyed() => GiftPackModel.Event_GiftGroupUpdate -= RefreshRedDot;

    private void RefreshRedDot() => chapterRedDot.SetActive(RedDotManager.IsValid(RedDotDefine.ChapterGiftBtn));
}
