using Zelk.Controls;

namespace GameFramework;

/// <summary>Shows every shared widget alive, for those who make screens. The green key changes the language.</summary>
public sealed class WidgetGallery : BindableBehaviour
{
    private Button closeButton = null!;
    private Dropdown languages = null!;
    private ImageFillProgressBar experience = null!;

    protected override void OnCreated()
    {
        // Opened by itself, it starts what the game otherwise has running.
        if (GameNode.TipsDynamicUIContainer == null)
        {
            GameSceneLoader.InitializeServices();
            GameLauncher.InitializeScreens();
        }
        closeButton.OnClick.AddListener(NextLanguage);
    }

    protected override void OnStarted()
    {
        languages.SetOptions(TextSystem.ValidLanguageList.Select(static language => new DropdownOption(language.displayName)));
        experience.Progress = 1.6f;
    }

    private static void NextLanguage()
    {
        var all = TextSystem.ValidLanguageList;
        var next = all.FirstOrDefault(static language => language != SettingModel.CurrentLanguage);
        if (next != null) SettingModel.SetLanguage(next);
    }
}
