using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Rewarded videos and what was bought before.</summary>
internal sealed class PurchasesFeature : GameFeature
{
    public override void Register()
    {
        OnPush<DailyMovieWeekNotify>(MovieModel.InitMovieData);
        OnPush<UpdateDailyMovieNotify>(MovieModel.UpdateMovieData);
        OnPush<DirectRechargeNotify>(static message => RechargeModel.UpdateFristRecordData(message.DirectRechargeFirstRecord));
    }
}
