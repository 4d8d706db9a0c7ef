using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>VIP levels and month cards.</summary>
internal sealed class VipFeature : GameFeature
{
    public override void Register()
    {
        OnPush<UpdateVipNotify>(VipModel.UpdateVipData);
        OnPush<CardNotify>(MonthCardModel.UpdateMonthCardData);
    }
}
