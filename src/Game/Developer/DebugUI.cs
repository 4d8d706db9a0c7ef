using Zelk.Controls;
using Zelk.Templates;

namespace GameFramework;

/// <summary>
/// Leaves the first scene. Developers do it by hand, from a panel with a few switches; for players it happens at
/// once.
/// </summary>
public sealed class DebugUI : BindableBehaviour
{
    private SceneObject buttons = null!;
    private Button switchSceneButton = null!;
    private Button gmButton = null!;
    private Dropdown serverDropdown = null!;
    private ToggleButton logToggle = null!;

    /// <summary>0 on the servers that players use, where developers' commands are refused.</summary>
    public static int ServerIndex { get; private set; } = 1;

    protected override void OnStarted()
    {
        SceneObject.Persist();
        ServerIndex = BuildConfig.IsExternal || BuildConfig.IsInternal ? 1 : 0;
        if (PerformanceBrowser.Instance is { } overlay) overlay.showFPS = !BuildConfig.IsPublish;
        if (!BuildConfig.DebugUIEnable)
        {
            SwitchScene();
            SceneObject.Destroy();
            return;
        }
        switchSceneButton.OnClick.AddListener(SwitchScene);
        gmButton.OnClick.AddListener(static () => UISystem.Show<GMUI>());
        gmButton.SceneObject.SetActive(false);
        serverDropdown.SetOptions([new DropdownOption("0"), new DropdownOption("1")]);
        serverDropdown.Value = Math.Clamp(LocalSaveSystem.LoadServerIndex(), 0, 1);
        serverDropdown.Interactable = BuildConfig.SwitchServerEnable;
        logToggle.SetIsOnWithoutNotify(!BuildConfig.LogToFileEnable);
    }

    private void SwitchScene()
    {
        LocalSaveSystem.SaveServerIndex(BuildConfig.DebugUIEnable ? serverDropdown.Value : ServerIndex);
        LoginService.ChooseServer(HostCallNative.GetPlatform(), ServerIndex);
        switchSceneButton.SceneObject.SetActive(false);
        buttons.SetActive(false);
        gmButton.SceneObject.SetActive(ServerIndex != 0);
        Scenes.Load("Main");
    }
}
