using Zelk.Assets;

namespace GameFramework;

/// <summary>Gets ready, in the first scene, what every later step needs.</summary>
public sealed class GameSceneLoader : Component
{
    static GameSceneLoader() => Statics.Register(typeof(GameSceneLoader), static () => TableDataSystem.Event_OnLoadOneTableData -= LoadTableDataHandler);

    protected override void OnCreated()
    {
        SceneObject.Persist();
        InitializeServices();
        Debug.Init(BuildConfig.LogToFileEnable, 10);
        StartStep.Try(CollectDataSystem.Initialize);
        StartStep.Try(ADSystem.Initialize);
    }

    /// <summary>Makes assets, tables, texts and settings ready: all that a screen needs to be shown.</summary>
    public static void InitializeServices()
    {
        EngineLog.ErrorSink = static (message, exception) => Debug.LogError(exception == null ? message : $"{message}: {exception}");
        EngineLog.WarningSink = static message => Debug.LogWarning(message);
        BuildConfig.Initialize();
        NotchScreenAdaptor.AndroidScreenSafeAreaProvider = HostCallNative.GetAndroidScreenSafeArea;
        AssetSystem.Initialize();
        TableDataSystem.Host = new GameTableHost();
        TableDataSystem.Event_OnLoadOneTableData += LoadTableDataHandler;
        TextTableMgr.Event_OnLoadOneTableData += LoadTableDataHandler;
        SettingModel.InitializeLocalData();
    }

    // The local server looks tables up on threads of its own, where no asset may be loaded: the shipped file does for it.
    private static string? LoadTableDataHandler(string assetName)
    {
        if (MainThread.IsCurrent) return AssetSystem.Load<TextAsset>(assetName)?.Text;
        return BuiltInAssets.Load<TextAsset>("tables/" + assetName)?.Text;
    }
}
