using Zelk.Controls;
using Zelk.Templates;

namespace GameFramework;

/// <summary>
/// Leaves the first scene. Developers do it by hand, from a panel with a few switches; for players it happens at once, after a look at how
/// fast their computer is.
/// </summary>
public sealed class DebugUI : BindableBehaviour
{
    private const string TestScene = "Map07_L";
    private const int SlowestNormalRate = 28;
    private const float MostPatience = 10;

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
        if (!LocalSaveSystem.HasNoAccountKey(NoAccountKey.IsPoorDevice) && AssetSystem.Have(TestScene))
        {
            MeasureDevice().Forget();
            return;
        }
        Debug.Log("已经做过性能测试：" + (LocalSaveSystem.LoadIsPoorDevice() ? "差设备" : "普通设备"));
        Scenes.Load("Main");
    }

    // Once for each installation. A scene that never gets ready measures nothing, and keeps nobody waiting.
    private static async Task MeasureDevice()
    {
        var start = Clock.RealTime;
        await Scenes.LoadAdditive(TestScene);
        while (RoomControl.instance == null && Clock.RealTime - start < MostPatience)
            await Wait.NextFrame();
        if (RoomControl.instance != null && PerformanceBrowser.Instance is { } overlay)
        {
            await Wait.Seconds(0.5f);
            overlay.ResetFPS();
            await Wait.Seconds(1);
            var isPoor = overlay.AverageFPS < SlowestNormalRate;
            Debug.Log($"性能测试结果：帧率:{overlay.AverageFPS}，认定为{(isPoor ? "差设备" : "普通设备")}");
            LocalSaveSystem.SaveIsPoorDevice(isPoor);
        }
        Scenes.Load("Main");
    }
}
