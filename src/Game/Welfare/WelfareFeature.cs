/*
 * Registers the lobby way, badge and jumps that lead to WelfareUI, and hands three server notices
 * to ActivityModel, whose data the gift pages read.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Gifts for stages, for signing in and for staying.</summary>
internal sealed class WelfareFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.Welfare, static () => UISystem.Show<WelfareUI>());
        Serves(ModuleName.Welfare, ModuleName.VevozFeed, ModuleName.DailySign, ModuleName.DailyOffer, ModuleName.SuperValueFeed);
        Badges(RedDotDefine.WelfareGift);
        Jump(ModuleName.Welfare, static () => UISystem.Show<WelfareUI>());
        Jump(ModuleName.VevozFeed, static () => UISystem.Show<WelfareUI>());
        Jump(ConditionType.ChapterAwardReceiveCount1063, static _ => UISystem.Show<WelfareUI>(), ModuleName.Welfare);
        // The panel opens on the stage gifts, so another page can be chosen only after Show. The
        // jump for stage gifts above needs no such step.
        Jump(ConditionType.GiftPack1007, static _ => UISystem.Show<WelfareUI>()?.ToDaliyPrivile(), ModuleName.Welfare);
        Jump(ConditionType.SignAwardReceiveCount1064, static _ => UISystem.Show<WelfareUI>()?.ToToggleType(WelfareUI.OperateType.eDaliySign), ModuleName.Welfare);
        OnPush<ChapterAwardReceiveListNotify>(ActivityModel.InitStageGiftReceiveList);
        OnPush<AwardSignNotify>(ActivityModel.InitDailySignAward);
        OnPush<OnlineGiftInfoNotify>(ActivityModel.InitOnlineReward);
    }
}
