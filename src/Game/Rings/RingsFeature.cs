/*
 * Ties the magic rings to the rest of the game: server pushes go to MagicRingModel, and jumps from
 * modules or conditions open the ring screens. The handlers are only registered here and run
 * later, when a push or a jump comes.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The magic rings.</summary>
internal sealed class RingsFeature : GameFeature
{
    public override void Register()
    {
        OnPush<RingInfoNotify>(MagicRingModel.Initalize, isAwaited: true);
        OnPush<RingInfoUpdateNotify>(MagicRingModel.UpdateRingInfo);
        OnPush<RingBoxNotify>(MagicRingModel.InitRingBox);
        Serves(ModuleName.RingUI, ModuleName.RingUpgrade, ModuleName.RingUpStar);
        Badges(RedDotDefine.MagicLevelUpBtn);
        Jump(ModuleName.RingUI, ShowBook);
        Jump(ModuleName.RingUpgrade, static () => UISystem.Show<RingUpgradeUI>());
        Jump(ModuleName.RingUpStar, static () => UISystem.Show<RingUpStarUI>());
        // The condition's argument is dropped, so these three jumps open the book without choosing
        // a ring.
        Jump(ConditionType.GainRingCount1046, static _ => ShowBook(), ModuleName.RingUI);
        Jump(ConditionType.RingLevelUpNum1047, static _ => ShowBook(), ModuleName.RingUI);
        Jump(ConditionType.RingTotalLevel1072, static _ => ShowBook(), ModuleName.RingUI);
    }

    private static void ShowBook() => UISystem.Show<MagicRingBookUI>();
}
