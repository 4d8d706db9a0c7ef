using Zelk.Assets;

namespace GameFramework;

/// <summary>
/// Turns an asset's name and type into the loaded asset. Bundles brought by an update win over what the game shipped with.
/// What is loaded stays loaded and is shared.
/// </summary>
public static partial class AssetSystem
{
    public const string Directory_AssetBundle = "AssetBundle";
    public const string File_AssetBundle = "AssetBundle";
    public const string File_AssetBundleIni = "assetBundleIni.txt";
    public const string File_ResourcesConfig = "ResourcesConfig";

    private static readonly AssetIndex resourcesInfo = new();
    private static readonly AssetIndex assetBundleInfo = new();
    private static readonly Dictionary<(string Name, string TypeName), object> cachedAssetsDic = [];
    private static bool isInitialized;

    /// <summary>Updated content was taken up: whoever keeps some of it reads it anew.</summary>
    public static event Action? Event_Renewed;

    static AssetSystem() => Statics.Register(typeof(AssetSystem), () =>
    {
        isInitialized = IgnoresUpdates = false;
        resourcesInfo.Clear();
        assetBundleInfo.Clear();
        cachedAssetsDic.Clear();
        CloseBundles();
        waitingLoaders.Clear();
        runningLoaders.Clear();
    });

    /// <summary>
    /// Only what the game came with counts. Whoever plays without a server that updates the game sets it before the start, or bundles of an
    /// earlier one would hide what is newer.
    /// </summary>
    public static bool IgnoresUpdates { get; set; }

    /// <summary>Reads both indexes. A second call does nothing.</summary>
    public static void Initialize()
    {
        if (isInitialized) return;
        isInitialized = true;
        // A package has its index written down; while developing, content comes and goes between two starts.
        var config = BuiltInAssets.Load<TextAsset>("texts/" + File_ResourcesConfig)?.Text ?? AssetLookup.IndexOf(BuiltInAssets.Files);
        resourcesInfo.Read(config, File_ResourcesConfig);
        ReadBundleSide();
        // Templates name their assets; those too may have been updated.
        AssetLookup.Find = static (name, type) => Load(name, type);
        UISystem.Event_UIWillShow += static panel => StartRecordUIAsset(panel.Name);
        UISystem.Event_UIShow += static _ => StopRecordUIAsset();
    }

    /// <summary>Takes up updated bundles. Pictures on the screen stay as they are; texts there, and all that is loaded from now on, are new.</summary>
    public static void ReInitialize()
    {
        CloseBundles();
        cachedAssetsDic.Clear();
        SpriteAtlasSystem.Clear();
        ReadBundleSide();
        TableDataSystem.UnloadAllTableData();
        TextTableMgr.UnloadAllTableData();
        TextSystem.Reinitialize();
        SettingModel.RenewLanguage();
        Event_Renewed.Raise();
    }

    /// <returns>None, with a line in the log, when neither index lists the asset with its type.</returns>
    public static T? Load<T>(string assetName) where T : class => (T?)Load(assetName, typeof(T));

    public static object? Load(string assetName, Type type)
    {
        if (type.IsAssignableTo(typeof(Component)))
            return ((SceneObject?)Load(assetName, typeof(SceneObject)))?.Components.FirstOrDefault(type.IsInstanceOfType);
        var isUpdated = assetBundleInfo.Find(IndexNameOf(assetName), type) != null;
        if (isUpdated && LoadAssetFromAssetBundle(assetName, type) is { } updated) return updated;
        // A lost bundle must not keep the game from starting, since the start brings it back.
        if (resourcesInfo.Find(assetName, type) != null) return LoadAssetFromResource(assetName, type);
        if (!isUpdated) Debug.LogError("你要加载的资源不存在 资源名称：" + assetName);
        return null;
    }

    public static T? LoadFromAssetBundle<T>(string assetName) where T : class =>
        assetBundleInfo.Find(IndexNameOf(assetName), typeof(T)) == null ? null : (T?)LoadAssetFromAssetBundle(assetName, typeof(T));

    public static T? LoadFromResource<T>(string assetName) where T : class =>
        resourcesInfo.Find(assetName, typeof(T)) == null ? null : (T?)LoadAssetFromResource(assetName, typeof(T));

    /// <summary>Whether an asset of that name exists, of whatever type.</summary>
    public static bool Have(string assetName) => assetBundleInfo.Have(assetName) || resourcesInfo.Have(assetName);

    /// <returns>None when it was not loaded yet.</returns>
    public static T? GetCachedAsset<T>(string assetName) where T : class => (T?)GetCachedAsset(assetName, typeof(T));

    private static object? GetCachedAsset(string assetName, Type type)
    {
        var key = (assetName, AssetKind.NameOf(type));
        if (!cachedAssetsDic.TryGetValue(key, out var asset)) return null;
        if (asset is not ILiving { IsDestroyed: true }) return asset;
        cachedAssetsDic.Remove(key);
        return null;
    }

    private static object? LoadAssetFromResource(string assetName, Type type)
    {
        if (GetCachedAsset(assetName, type) is { } cached) return cached;
        var folder = resourcesInfo.Find(assetName, type)!;
        return Keep(assetName, type, BuiltInAssets.Load(folder.Length == 0 ? assetName : folder + "/" + assetName, type));
    }

    private static object? Keep(string assetName, Type type, object? asset)
    {
        if (asset != null) cachedAssetsDic[(assetName, AssetKind.NameOf(type))] = asset;
        return asset;
    }

    private static string IndexNameOf(string assetName)
    {
        var slash = assetName.IndexOf('/');
        return slash < 0 ? assetName : assetName[..slash];
    }
}
