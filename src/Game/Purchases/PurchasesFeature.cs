/*
 * Connects the shops and the rewarded videos to the rest of the game. Register ties lobby ways and
 * jumps to the screens they open, and server pushes to the models that keep their data. The
 * lambdas run on use, not during registration.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Rewarded videos and what was bought before.</summary>
internal sealed class PurchasesFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.BuyActionPoint, static () => UISystem.Show<BuyActionPointUI>());
        Way(LobbyWay.BuyDiamond, static () => UISystem.Show<CoinUI>()?.SelectRechargeToggle(false));
        // CoinUI turns to the diamonds in OnShow, so the turn to the star coins has to follow
        // Show.
        Way(LobbyWay.BuyCoin, static () => UISystem.Show<CoinUI>()?.SelectRechargeToggle(true));
        Way(LobbyWay.Treasury, static () => UISystem.Show<VevozTreasuryUI>()?.Init(0, false));
        // HasSomething is passed as a lambda so that it is read when asked for, not once at
        // registration.
        Way(LobbyWay.DailyAd, static () => UISystem.Show<MovieUI>(), static () => DailyMoviePanel.HasSomething);
        // Each module named here has its Jump below.
        Serves(ModuleName.BuyActionPoint, ModuleName.VevozTreasury, ModuleName.DailyMovie, ModuleName.WeekMovie);
        Badges(RedDotDefine.Treasury, RedDotDefine.ActionPoint);
        Jump(ModuleName.BuyActionPoint, static () => UISystem.Show<BuyActionPointUI>());
        Jump(ModuleName.VevozTreasury, static () => UISystem.Show<VevozTreasuryUI>()?.Init(0, false));
        Jump(ModuleName.DailyMovie, static () => UISystem.Show<MovieUI>());
        // Opens the same screen as the daily videos, with the week's index as its argument.
        Jump(ModuleName.WeekMovie, static () => UISystem.Show<MovieUI>(ValueTuple.Create(MovieDisplayIndex.WeekMovie)));
        Jump(ConditionType.WatchVideos1002, static _ => UISystem.Show<MovieUI>(), ModuleName.DailyMovie);
        OnPush<AdvBoxNotify>(AdBoxModel.InitAdBoxData);
        OnPush<AdvBoxUpdateNotify>(AdBoxModel.UpdateAdBoxData);
        OnPush<DailyMovieWeekNotify>(MovieModel.InitMovieData);
        OnPush<UpdateDailyMovieNotify>(MovieModel.UpdateMovieData);
        OnPush<DirectRechargeNotify>(static message => RechargeModel.UpdateFristRecordData(message.DirectRechargeFirstRecord));
    }
}
