/*
 * Ties gift packs and the first recharge to the rest of the game. Register maps the lobby way, the
 * modules and a charge condition to the windows they open, and hands each pushed message to the
 * model method that takes it in.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Gift packs and the first recharge.</summary>
internal sealed class PacksFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.FirstRecharge, static () => UISystem.Show<FirstRechargeUI>(), static () => FirstRechargeModel.HasFirstRechargeReward);
        Serves(ModuleName.FirstRecharge, ModuleName.WeeklyGiftPack, ModuleName.MonthGiftPack);
        Badges(RedDotDefine.FirstRecharge, RedDotDefine.ChapterGiftBtn);
        Jump(ModuleName.FirstRecharge, static () => UISystem.Show<FirstRechargeUI>());
        // The week and the month share one window, so the toggle is chosen after Show; if Show
        // returns null, nothing is chosen.
        Jump(ModuleName.WeeklyGiftPack, static () => UISystem.Show<WeekAndMonthGiftUI>()?.Choose(isWeek: true));
        Jump(ModuleName.MonthGiftPack, static () => UISystem.Show<WeekAndMonthGiftUI>()?.Choose(isWeek: false));
        Jump(ConditionType.ChargeCount1028, static _ => UISystem.Show<FirstRechargeUI>(), ModuleName.FirstRecharge);
        OnPush<GiftInfoListNotify>(GiftPackModel.InitGiftPackInfoDict);
        OnPush<GiftInfoUpdateNotify>(GiftPackModel.UpdateGiftGroupInfo);
        OnPush<FirstRechargeNotify>(FirstRechargeModel.InitFirstRechage);
        OnPush<PayFeedbackNotify>(SuperValueModel.InitSuperValueGameData);
    }
}
