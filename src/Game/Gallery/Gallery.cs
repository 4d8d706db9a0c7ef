/*
 * The button and the dropdown change the language by one path: NextLanguage only sets the
 * dropdown's value, and the dropdown's listener passes the chosen language to SettingModel.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>Shows every control, text and picture alive, for those who make screens. The green key changes the language.</summary>
public sealed class Gallery : BindableBehaviour
{
    private Button closeButton = null!;
    private Dropdown languages = null!;
    private ImageFillProgressBar experience = null!;

    protected override void OnStarted()
    {
        closeButton.OnClick.AddListener(NextLanguage);
        languages.SetOptions(TextSystem.ValidLanguageList.Select(static language => new DropdownOption(language.displayName)));
        // Set before the listener is added, so showing the current language doesn't set it again.
        languages.Value = LanguageIndex;
        languages.OnValueChanged.AddListener(static index => SettingModel.SetLanguage(TextSystem.ValidLanguageList[index]));
        experience.Progress = 1.6f;
    }

    /// <summary>
    /// Counts the languages before the current one. With 3 languages and the last one current this
    /// is 2, and the next is (2 + 1) % 3 = 0.
    /// </summary>
    private static int LanguageIndex => TextSystem.ValidLanguageList.TakeWhile(static language => language != SettingModel.CurrentLanguage).Count();

    private void NextLanguage() => languages.Value = (LanguageIndex + 1) % TextSystem.ValidLanguageList.Count;
}
