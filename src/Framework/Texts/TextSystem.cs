using Zelk.Texts;

namespace GameFramework;

/// <summary>Gives texts by id in the player's language, and keeps the labels that show one in it.</summary>
public static class TextSystem
{
    private static readonly List<LanguageTableData> validLanguageList = [];
    private static readonly Dictionary<Label, (int ID, string Text)> staticTextDict = [];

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
        var text = GetText(id);
        staticTextDict[label] = (id, text);
        Write(label, id, text);
    }

    /// <summary>Shows a text that belongs to no id; the label no longer follows the language.</summary>
    public static void SetText(Label label, string text)
    {
        staticTextDict.Remove(label);
        Write(label, 0, text);
    }

    private static void LanguageChangedHandler()
    {
        ForgetDead(staticTextDict);
        foreach (var (label, (id, text)) in staticTextDict)
            // What was written over it since is not for us to take away.
            if (label.Text == text) SetText(label, id);
            else staticTextDict.Remove(label);
    }

    // The template's own text must not come back when the label is first shown.
    private static void Write(Label label, int id, string text)
    {
        if (label.GetComponent<TextComponent>() is { } authored) authored.textID = id;
        label.Text = text;
    }

    /// <summary>Drops labels that are gone.</summary>
    public static void ForgetDead<T>(Dictionary<Label, T> labels)
    {
        foreach (var label in labels.Keys)
            if (!label.IsAlive())
                labels.Remove(label);
    }
}
