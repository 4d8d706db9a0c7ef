using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The magic rings.</summary>
internal sealed class RingsFeature : GameFeature
{
    public override void Register()
    {
        OnPush<RingInfoNotify>(static message =>
        {
            MagicRingModel.Initalize(message);
            LoginModel.GetMagicRingInfo = true;
        });
        OnPush<RingInfoUpdateNotify>(MagicRingModel.UpdateRingInfo);
        OnPush<RingBoxNotify>(MagicRingModel.InitRingBox);
    }
}
