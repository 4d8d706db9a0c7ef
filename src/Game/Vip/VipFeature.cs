/*
 * Registers the VIP panels, the lobby ways, jumps and badge of this feature, and the server
 * notices that feed VipModel and MonthCardModel. Ways and jumps all end in Open, which shows
 * PrivilegeUI at the page asked for.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>VIP levels and month cards.</summary>
internal sealed class VipFeature : GameFeature
{
    public override void Register()
    {
        // Their questions must lie above them, however often they are opened.
        Panel<VipAwardUI>(2411);
        Panel<VipBuyExpUI>(2412);
        Panel<VipLevelUpUI>(3390);
        Way(LobbyWay.Vip, static () => Open(PrivilegeDisplayIndex.Vip));
        Way(LobbyWay.NoAds, static () => Open(PrivilegeDisplayIndex.SuperMonthCard));
        Serves(ModuleName.VIP, ModuleName.MonthCard, ModuleName.SuperMonthCard);
        Badges(RedDotDefine.MainVIP);
        Jump(ModuleName.VIP, static () => Open(PrivilegeDisplayIndex.Vip));
        Jump(ModuleName.MonthCard, static () => Open(PrivilegeDisplayIndex.MonthCard));
        Jump(ModuleName.SuperMonthCard, static () => Open(PrivilegeDisplayIndex.SuperMonthCard));
        OnPush<UpdateVipNotify>(VipModel.UpdateVipData);
        OnPush<CardNotify>(MonthCardModel.UpdateMonthCardData);
        GetItemTipsUI.Event_AllSeen += static () =>
        {
            // The celebration waits until the item tips are done. The flag stays set until the
            // player confirms in VipLevelUpUI, so the tips alone do not use it up.
            if (VipModel.isVIPLevelUp) UISystem.Show<VipLevelUpUI>()?.ShowVipLevelInfo(VipModel.VipLevel);
        };
    }

    private static void Open(PrivilegeDisplayIndex page) => UISystem.Show<PrivilegeUI>(ValueTuple.Create(page));
}
