using Com.Zelk.Protocol;
using Google.Protobuf;
using Currency = Zelk.Tables.Currency;

namespace GameFramework;

/// <summary>How everything is bought that may cost star coins: packs, cards, funds, the season's pass, diamonds and heroes.</summary>
public static class PurchaseRouter
{
    private const int Coin = (int)Currency.Coin;
    private const int Diamond = (int)Currency.Diamond;

    extension(UserInfoModel)
    {
        /// <summary>Checks the price, asks where it is paid in coins, and sends the request.</summary>
        /// <param name="data">What is bought, and how it is paid.</param>
        /// <param name="callback">Gets the reply. It never comes when the player can't pay or changes their mind.</param>
        public static void Buy(BuyParamIDs data, NetworkCallback? callback)
        {
            switch (data.type)
            {
                case GiftPriceType.Ad:
                    MovieModel.StartMoviePlay(isWatched =>
                    {
                        if (isWatched) NetworkSystem.Send(new GiftBuyReq { GiftId = data.adID }, callback);
                    }, source: data.source);
                    break;
                case GiftPriceType.Fee:
                    NetworkSystem.Send(new RechargeReq { RechargeId = data.rechargeID }, callback);
                    break;
                case GiftPriceType.Free:
                    NetworkSystem.Send(new GiftBuyReq { GiftId = data.giftID }, callback);
                    break;
                case GiftPriceType.Props when !GameDataUtil.CheckPropsIsEnough(data.price.id, data.price.value):
                    if (data.price.id == Coin) OfferCoins(data.price.value - UserInfoModel.Coin);
                    else TipsUIManager.ShowPropsNotEnoughTips(data.price.id);
                    break;
                case GiftPriceType.Props:
                    UserInfoModel.CallBack(TextSystem.GetText(1140616), TextSystem.Format(1140626, data.price.value), TextSystem.GetText(1140627), data.price.id, isConfirmed =>
                    {
                        if (isConfirmed) Send(data, callback);
                    });
                    break;
            }
        }

        /// <summary>Asks before coins are spent; diamonds go without a question.</summary>
        public static void CallBack(string title, string content1, string content2, int id, ConfirmUI.ResultCallback? callback)
        {
            if (id == Coin) UISystem.Show<ConfirmUI>()?.SetDisplayInfo(title, content1, callback, content2, Coin);
            else if (id == Diamond) callback?.Invoke(true);
        }
    }

    // The smallest pack that is enough decides which are offered.
    private static void OfferCoins(long missing)
    {
        var packs = TableDataSystem.GetAllRechargeTableData();
        var fitting = packs.TakeWhile(pack => pack.Coin < missing).Count();
        UISystem.Show<CoinUITips>()?.RefreshUI(fitting >= CoinUITips.SmallPacks);
    }

    private static void Send(BuyParamIDs data, NetworkCallback? callback)
    {
        IMessage? request = data.buyType switch
        {
            RechargeBuyType.firstRecharge => new FirstRechargeBuyReq { GiftId = data.giftID },
            RechargeBuyType.gift => new GiftBuyReq { GiftId = data.giftID },
            RechargeBuyType.card => new CardBuyReq { CardTypeId = data.giftID },
            RechargeBuyType.fund => new FundBuyReq { Groupid = data.giftID },
            RechargeBuyType.direct => new DirectBuyReq { DirectId = data.giftID },
            RechargeBuyType.hero => new HeroUnlockReq { Id = data.giftID },
            _ => null,
        };
        if (request != null) NetworkSystem.Send(request, callback);
        else if (data.buyType == RechargeBuyType.passport) NetworkSystem.Send(GameProtocolNumber.CmdBattlePassBuyReq, callback: callback);
    }
}
