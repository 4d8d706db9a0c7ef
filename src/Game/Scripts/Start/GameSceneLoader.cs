using Zelk.Assets;
using Zelk.Platform;
using Zelk.Templates;

namespace GameFramework;

/// <summary>Gets ready, in the first scene, what every later step needs, and goes on to the scene "Main".</summary>
public sealed class GameSceneLoader : Component
{
    protected override void OnCreated()
    {
        SceneObject.Persist();
        InitializeServices();
        Debug.Init(BuildConfig.LogToFileEnable, 10);
        CollectDataSystem.Initialize();
        ADSystem.Initialize();
        Scenes.Load("Main");
    }

    /// <summary>Makes assets, tables, texts and settings ready: all that a screen needs to be shown.</summary>
    public static void InitializeServices()
    {
        EngineLog.ErrorSink = static (message, exception) => Debug.LogError(exception == null ? message : $"{message}: {exception}");
        EngineLog.WarningSink = static message => Debug.LogWarning(message);
        BuildConfig.Initialize();
        AssetSystem.Initialize();
        TableDataSystem.Host = new GameTableHost();
        TableDataSystem.Event_OnLoadOneTableData += LoadTableDataHandler;
        TextTableMgr.Event_OnLoadOneTableData += LoadTableDataHandler;
        SettingModel.InitializeLocalData();
    }

    // Tables are also read on other threads, where no asset may be made: their text is all they need.
    private static string? LoadTableDataHandler(string assetName) => AssetSystem.Load<TextAsset>(assetName)?.Text;
}
