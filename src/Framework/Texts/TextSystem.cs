using Zelk.Texts;

namespace GameFramework;

/// <summary>Gives texts by id in the player's language, and keeps the labels that show one in it.</summary>
public static class TextSystem
{
    private static readonly List<LanguageTableData> validLanguageList = [];
    private static readonly Dictionary<Label, int> staticTextDict = [];

    static TextSystem() => Statics.Register(typeof(TextSystem), () =>
    {
        validLanguageList.Clear();
        staticTextDict.Clear();
    });

    /// <summary>The languages that the texts are written in.</summary>
    public static IReadOnlyList<LanguageTableData> ValidLanguageList => validLanguageList;

    public static void Initialize()
    {
        Reinitialize();
        SettingModel.Event_LanguageChanged -= LanguageChangedHandler;
        SettingModel.Event_LanguageChanged += LanguageChangedHandler;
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
        TableDataSystem.GetSingleLanguageTableDataByDeviceLanguage(Device.Language);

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

    private static void LanguageChangedHandler()
    {
        ForgetDead(staticTextDict);
        foreach (var (label, id) in staticTextDict)
            label.Text = GetText(id);
    }

    /// <summary>Drops labels that are gone.</summary>
    public static void ForgetDead<T>(Dictionary<Label, T> labels)
    {
        foreach (var label in labels.Keys)
            if (!label.IsAlive())
                labels.Remove(label);
    }
}
