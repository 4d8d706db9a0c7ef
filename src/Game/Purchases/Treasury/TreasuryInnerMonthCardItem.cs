/*
 * Leads from three buttons to pages of one privilege screen and paints the state of each button.
 * Refresh does all the painting, and runs both for a refreshed row and for events of the card, VIP
 * and gift pack models. It goes through Show for each button, which handles grey and red dot and
 * reports whether the module is open.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>The ways to the month cards and the ranks of patrons. What runs already is marked, and what is still locked is grey.</summary>
public sealed class TreasuryInnerMonthCardItem : TreasuryInnerBaseItem
{
    private Button normalButton = null!;
    private Button superButton = null!;
    private Button vipButton = null!;
    private SceneObject effectMonthCard = null!;
    private SceneObject effectSuperMonthCard = null!;
    private SceneObject normalRedDot = null!;
    private SceneObject superRedDot = null!;
    private SceneObject vipRedDot = null!;

    public override void RefreshItem(Treasury_Treasury tableData) => Refresh();

    protected override void OnCreate()
    {
        // Each handler opens PrivilegeUI at its own page, handed over in a tuple of one element.
        LeadTo(vipButton, ModuleName.VIP, static () => Open(PrivilegeDisplayIndex.Vip));
        LeadTo(superButton, ModuleName.SuperMonthCard, static () => Open(PrivilegeDisplayIndex.SuperMonthCard));
        LeadTo(normalButton, ModuleName.MonthCard, static () => Open(PrivilegeDisplayIndex.MonthCard));
        MonthCardModel.Event_MonthCardDataUpdate += Refresh;
        VipModel.Event_VipDataUpdate += Refresh;
        GiftPackModel.Event_GiftGroupUpdate += Refresh;
    }

    /// <summary>
    /// The events belong to the models, which would otherwise go on calling Refresh on a destroyed
    /// view.
    /// </summary>
    protected override void OnDestroyed()
    {
        MonthCardModel.Event_MonthCardDataUpdate -= Refresh;
        VipModel.Event_VipDataUpdate -= Refresh;
        GiftPackModel.Event_GiftGroupUpdate -= Refresh;
    }

    private static void Open(PrivilegeDisplayIndex page) => UISystem.Show<PrivilegeUI>(ValueTuple.Create(page));

    private void Refresh()
    {
        Show(vipButton, ModuleName.VIP, vipRedDot, RedDotDefine.Vip);
        // The effect is set for an open module alone, so a locked card keeps the effect state it
        // had.
        if (Show(normalButton, ModuleName.MonthCard, normalRedDot, RedDotDefine.MonthCard)) effectMonthCard.SetActive(MonthCardModel.IsHasMonthCard);
        if (Show(superButton, ModuleName.SuperMonthCard, superRedDot, RedDotDefine.SuperMonthCard)) effectSuperMonthCard.SetActive(MonthCardModel.IsHasSuperMonthCard);
    }

    private static bool Show(Button button, ModuleName module, SceneObject badge, string key)
    {
        var isOpen = ModuleUnlockSystem.IsModuleUnlocked(module);
        // The grey material is optional: a button without that component just isn't greyed.
        button.GetComponent<SetGrayMat>()?.SetGray(!isOpen);
        // The key is looked up for an open module; a locked one leaves its badge unchanged.
        if (isOpen) badge.SetActive(RedDotManager.IsValid(key));
        return isOpen;
    }
}
