/*
 * Ties the funds to the rest of the game: both modules open FundUI, each at its own page, and the
 * server's pushes go to FundModel, which the pages read.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The funds.</summary>
internal sealed class FundsFeature : GameFeature
{
    public override void Register()
    {
        Serves(ModuleName.SignFund, ModuleName.AdventureFund);
        Jump(ModuleName.SignFund, static () => UISystem.Show<FundUI>()?.Choose(isSign: true));
        Jump(ModuleName.AdventureFund, static () => UISystem.Show<FundUI>()?.Choose(isSign: false));
        OnPush<FundNotify>(FundModel.Initialized);
        OnPush<FundUpdateNotify>(static message => FundModel.UpdateFundData(message.Fund));
    }
}
