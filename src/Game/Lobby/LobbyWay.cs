namespace GameFramework;

/// <summary>The features that the lobby and its bars lead to.</summary>
public enum LobbyWay
{
    World,
    Call,
    Equip,
    Secret,
    StageDetail,
    Survival,

    Rank,
    Mail,
    Bag,
    Chat,
    Task,
    Welfare,
    Treasury,
    LimitTime,
    FirstRecharge,
    RunesBox,
    RingBox,
    NoAds,
    DailyAd,
    MonsterBook,
    SeasonPass,

    Profile,
    Vip,
    BuyActionPoint,
    FreeGold,
    BuyDiamond,
    BuyCoin,
}
