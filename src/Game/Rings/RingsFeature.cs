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
    }
}
