namespace GameFramework;

/// <summary>How an offer is paid.</summary>
public enum GiftPriceType
{
    Props = 1,
    Fee = 2,
    Ad = 3,
    Free = 4,
}

/// <summary>What is bought, which decides what the server is asked.</summary>
public enum RechargeBuyType
{
    firstRecharge = 1,
    gift = 2,
    card = 3,
    fund = 4,
    direct = 5,
    hero = 6,
    passport = 7,
}

/// <summary>One purchase.</summary>
/// <param name="price">What it costs when it is paid with an item or a currency.</param>
/// <param name="type">How it is paid.</param>
/// <param name="buyType">What is bought.</param>
/// <param name="source">Names the offer when it is paid with a video.</param>
/// <param name="rechargeID">The recharge, when it is paid with real money.</param>
/// <param name="giftID">What the request names: gift, fund, card, pack, hero.</param>
/// <param name="adID">The gift that a watched video brings.</param>
public sealed record BuyParamIDs(IDIntValue price, GiftPriceType type, RechargeBuyType buyType, string source, int rechargeID = 0, int giftID = 0, int adID = 0);
