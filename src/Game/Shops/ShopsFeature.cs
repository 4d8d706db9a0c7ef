/*
 * Registers the daily shop and the golden touch: how they are opened, which badges are served and
 * which push feeds GoldTouchModel.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The shops of the day and the golden touch.</summary>
internal sealed class ShopsFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.FreeGold, static () => UISystem.Show<GoldTouchUI>());
        Serves(ModuleName.DailySelect);
        Badges(RedDotDefine.DaySelect, RedDotDefine.FreeGold);
        Jump(ModuleName.DailySelect, static () => UISystem.Show<MallUI>());
        OnPush<CoinDoubleInfoNotify>(GoldTouchModel.Initalize);
        // GameLauncher also passes over a refusal of a quiet request.
        Quiet(GameProtocolNumber.CmdShopItemsReq);
        Quiet(GameProtocolNumber.CmdShopWarItemsReq);
    }
}
