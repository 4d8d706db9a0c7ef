using Zelk.Texts;

namespace GameFramework;

/// <summary>
/// Gives texts by id in the player's language, and keeps labels up to date: those with a text id follow the language, those that show a
/// price follow the wallet.
/// </summary>
public static class TextSystem
{
    private static readonly List<LanguageTableData> validLanguageList = [];
    private static readonly Dictionary<Label, int> staticTextDict = [];
    private static readonly Dictionary<Label, CurrencyTextData> currencyTextDict = [];

    static TextSystem() => Statics.Register(typeof(TextSystem), () =>
    {
        validLanguageList.Clear();
        staticTextDict.Clear();
        currencyTextDict.Clear();
    });

    private sealed class CurrencyTextData
    {
        public Currency currency;
        public long count;
        public Color defaultColor = Color.White;
    }

    /// <summary>The languages that the texts are written in.</summary>
    public static IReadOnlyList<LanguageTableData> ValidLanguageList => validLanguageList;

    public static void Initialize()
    {
        Reinitialize();
        SettingModel.Event_LanguageChanged -= LanguageChangedHandler;
        SettingModel.Event_LanguageChanged += LanguageChangedHandler;
        UserInfoModel.Event_CurrencyChanged -= CurrencyChangedHandler;
        UserInfoModel.Event_CurrencyChanged += CurrencyChangedHandler;
    }

    public static void Reinitialize()
    {
        validLanguageList.Clear();
        if (TextTableMgr.GetAllTextTableData() is not [var first, ..]) return;
        foreach (var (language, text) in first.dataDic)
            if (text.Length > 0 && TableDataSystem.GetSingleLanguageTableDataByLanguage(language) is { } row)
                validLanguageList.Add(row);
    }

    /// <summary>The language this device is set to, or English.</summary>
    public static LanguageTableData? GetDeviceLanguageData() =>
        TableDataSystem.GetSingleLanguageTableDataByDeviceLanguage(HostCallNative.GetDeviceLanguage());

    /// <returns>The id in digits when there is no text.</returns>
    public static string GetText(int id) =>
        TextTableMgr.GetSingleTextTableData(id)?.dataDic.GetValueOrDefault(SettingModel.CurrentLanguage?.name ?? "") is { Length: > 0 } text
            ? text
            : id.ToString();

    /// <summary>A text with its placeholders filled.</summary>
    public static string Format(int id, params object?[] values) => string.Format(GetText(id), values);

    public static bool HasText(int id) => TextTableMgr.GetSingleTextTableData(id) != null;

    /// <summary>Shows a text and keeps the label in the player's language from now on.</summary>
    public static void SetText(Label label, int id)
    {
        staticTextDict[label] = id;
        label.Text = GetText(id);
    }

    /// <summary>Shows a text that belongs to no id; the label no longer follows the language.</summary>
    public static void SetText(Label label, string text)
    {
        staticTextDict.Remove(label);
        label.Text = text;
    }

    /// <summary>Shows a price, in the colour of what can't be paid while the wallet holds less.</summary>
    public static void SetCurrency(Label label, Currency currency, long count)
    {
        if (!currencyTextDict.TryGetValue(label, out var data))
            currencyTextDict[label] = data = new CurrencyTextData { defaultColor = label.Color };
        (data.currency, data.count) = (currency, count);
        label.Text = count.ToString();
        RefreshCurrencyColor(label, currency, count);
    }

    public static void RefreshCurrencyColor(Label label, Currency currency, long count)
    {
        if (currencyTextDict.TryGetValue(label, out var data))
            label.Color = UserInfoModel.IsCurrencySufficient(currency, count) ? data.defaultColor : ColorDefine.InsufficientCurrency;
    }

    private static void LanguageChangedHandler()
    {
        Forget(staticTextDict);
        foreach (var (label, id) in staticTextDict)
            label.Text = GetText(id);
    }

    private static void CurrencyChangedHandler(Currency currency)
    {
        Forget(currencyTextDict);
        foreach (var (label, data) in currencyTextDict)
            if (data.currency == currency)
                RefreshCurrencyColor(label, currency, data.count);
    }

    private static void Forget<T>(Dictionary<Label, T> labels)
    {
        foreach (var label in labels.Keys)
            if (!label.IsAlive())
                labels.Remove(label);
    }
}
