using System.Globalization;

namespace GameFramework;

/// <summary>Tells the attribution service what players do, so that the company knows which of its advertisements bring them.</summary>
public static class CollectDataSystem
{
    static CollectDataSystem() => Statics.Register(typeof(CollectDataSystem), () => Send = Log);

    /// <summary>The service: takes an event's name and its values, if it has any.</summary>
    public static Action<string, IReadOnlyDictionary<string, string>?> Send { get; set; } = Log;

    /// <summary>Starts listening to the player's level; once.</summary>
    public static void Initialize()
    {
        UserInfoModel.Event_LevelChanged -= RecordLevel;
        UserInfoModel.Event_LevelChanged += RecordLevel;
    }

    public static void RecordLevel() => Send("af_level_achieved", new Dictionary<string, string>
    {
        ["af_level"] = UserInfoModel.Level.ToString(),
        ["af_score"] = $"{MainStageModel.UnlockedStageID}-{MainStageModel.UnlockedSubStageID}",
    });

    public static void RecordRegister(AccountPlatform platform) =>
        Send("af_complete_registration", new Dictionary<string, string> { ["af_registration_method"] = platform.ToString() });

    public static void RecordLogin() => Send("af_login", null);

    public static void RecordCompleteTutorial(string guideSectionName) =>
        Send("af_tutorial_completion", new Dictionary<string, string> { ["af_content_id"] = guideSectionName });

    /// <param name="rechargeTableData">What is bought.</param>
    /// <param name="userCurrencyInfo">Its price at the player's store, if the store has said it.</param>
    public static void RecordStartPurchase(RechargeTableData rechargeTableData, UserCurrencyInfo? userCurrencyInfo) => Send("af_purchase", new Dictionary<string, string>
    {
        ["af_currency"] = userCurrencyInfo?.priceCurrencyCode ?? "USD",
        ["af_revenue"] = userCurrencyInfo?.price.ToString("F5", CultureInfo.InvariantCulture) ?? rechargeTableData.PriceUS.ToString(CultureInfo.InvariantCulture),
        ["af_quantity"] = rechargeTableData.Coin.ToString(),
        ["af_content_type"] = rechargeTableData.ProductID,
        ["af_content_id"] = rechargeTableData.ID.ToString(),
    });

    public static void RecordCancelPurchase(RechargeTableData rechargeTableData) => Send("cancel_purchase", new Dictionary<string, string>
    {
        ["af_currency"] = "USD",
        ["af_revenue"] = (-rechargeTableData.PriceUS).ToString(CultureInfo.InvariantCulture),
        ["af_quantity"] = rechargeTableData.Coin.ToString(),
        ["af_content_type"] = rechargeTableData.ProductID,
    });

    public static void RecordWatchAD() => Send("af_ad_view", null);

    private static void Log(string name, IReadOnlyDictionary<string, string>? values) =>
        Debug.Log(values == null ? name : $"{name} {string.Join(", ", values.Select(static pair => $"{pair.Key}={pair.Value}"))}");
}
