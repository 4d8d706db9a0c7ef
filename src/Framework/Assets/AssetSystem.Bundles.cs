/*
 * Opens, remembers and closes the bundles that an update left in the data folder. ReadBundleSide
 * fills the asset index and the dependency table; LoadAssetFromAssetBundle then goes from an asset
 * name to its bundle, opens what that bundle needs and loads from it. Open bundles are held in
 * cachedAssetBundleDic, which asynchronous loading fills too, through KeepBundle. While a panel is
 * being recorded, newly kept bundles are also listed under its name, so that UnloadUIAsset can
 * close them.
 */
using Zelk.Assets;
using Zelk.Platform;

namespace GameFramework;

public static partial class AssetSystem
{
    /// <summary>
    /// The value is null when a bundle could not be opened. GetCachedAssetBundle returns null for
    /// it, so the next request tries the file again.
    /// </summary>
    private static readonly Dictionary<string, AssetBundle?> cachedAssetBundleDic = [];
    private static readonly Dictionary<string, List<AssetBundle>> uiAssetBundleDict = [];
    private static readonly Dictionary<string, string[]> dependencies = [];
    private static string recordingUI = "";

    /// <summary>Where updated bundles lie.</summary>
    public static string local_ABDirectory => Path.Combine(DataFolder.Path, Directory_AssetBundle);

    public static string GetAssetBundleFullName(string assetBundleName) => Path.Combine(local_ABDirectory, assetBundleName);

    public static bool IsAssetBundleShouldLoad(string assetBundleName) => !cachedAssetBundleDic.ContainsKey(assetBundleName);

    public static bool CheckAssetbundleContains(string assetBundleName) => cachedAssetBundleDic.ContainsKey(assetBundleName);

    public static AssetBundle? GetCachedAssetBundle(string assetBundleName)
    {
        if (!cachedAssetBundleDic.TryGetValue(assetBundleName, out var bundle)) return null;
        if (bundle.IsAlive()) return bundle;
        cachedAssetBundleDic.Remove(assetBundleName);
        return null;
    }

    /// <summary>Closes the bundles that were opened while a panel was being shown.</summary>
    public static void UnloadUIAsset(string uiName)
    {
        if (!uiAssetBundleDict.TryGetValue(uiName, out var bundles)) return;
        foreach (var bundle in bundles)
            UnloadAssetBundle(bundle);
        bundles.Clear();
    }

    public static void StartRecordUIAsset(string uiName)
    {
        recordingUI = uiName;
        // TryAdd leaves an existing list alone, so bundles recorded at an earlier showing stay
        // listed until the panel is unloaded.
        uiAssetBundleDict.TryAdd(uiName, []);
    }

    public static void StopRecordUIAsset() => recordingUI = "";

    private static void ReadBundleSide()
    {
        // Both are emptied before the early returns, so that without updates Load finds nothing
        // here and turns to the built-in assets.
        assetBundleInfo.Clear();
        dependencies.Clear();
        if (IgnoresUpdates) return;
        if (!Directory.Exists(local_ABDirectory))
        {
            Debug.Log("persistentDataPath路径下不存在AssetBundle文件夹,认为不存在热更资源");
            return;
        }
        var manifest = GetAssetBundleFullName(File_AssetBundle);
        if (File.Exists(manifest)) ReadManifest(DataFolder.Patiently(() => File.ReadAllText(manifest)));
        else Debug.Log("本地不存在AssetBundle依赖文件");
        var index = GetAssetBundleFullName(File_AssetBundleIni);
        if (File.Exists(index)) assetBundleInfo.Read(DataFolder.Patiently(() => File.ReadAllText(index)), File_AssetBundleIni);
        else Debug.Log("本地不存在assetbundleIni文件");
    }

    // A line for each bundle that needs others: its name, then theirs in the order they are opened, parted by "|".
    private static void ReadManifest(string text)
    {
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var names = line.Split('|');
            // The line "a|b|c" files [b, c] under a. A name alone gets an empty array, and of two
            // lines for one name the later wins.
            dependencies[names[0]] = names[1..];
        }
    }

    /// <summary>
    /// The index must list the asset with this type, which the callers check beforehand. On a null
    /// result Load falls back to the built-in assets.
    /// </summary>
    private static object? LoadAssetFromAssetBundle(string assetName, Type type)
    {
        if (GetCachedAsset(assetName, type) is { } cached) return cached;
        var name = assetBundleInfo.Find(IndexNameOf(assetName), type)!;
        if (!IsBareName(name))
        {
            Debug.LogError($"资源包索引中的\"{name}\"不是资源包");
            return null;
        }
        foreach (var needed in dependencies.GetValueOrDefault(name, []))
            OpenBundle(needed);
        if (OpenBundle(name) is { } bundle) return Keep(assetName, type, bundle.Load(assetName, type));
        Debug.LogError($"加载AssetBundle:{name}出错");
        return null;
    }

    private static AssetBundle? OpenBundle(string name)
    {
        if (GetCachedAssetBundle(name) is { } open) return open;
        // A file can be opened once: what somebody has begun is waited for.
        if (assetBundleLoaderDic.TryGetValue(name, out var loader)) return Take(loader);
        return KeepBundle(name, IsBareName(name) ? AssetBundle.Open(GetAssetBundleFullName(name)) : null);
    }

    private static AssetBundle? KeepBundle(string name, AssetBundle? bundle)
    {
        cachedAssetBundleDic[name] = bundle;
        // Only a bundle opened during the recording gets here. One that was open already has
        // returned early from OpenBundle, so unloading the panel leaves it open.
        if (bundle != null && uiAssetBundleDict.TryGetValue(recordingUI, out var record)) record.Add(bundle);
        return bundle;
    }

    // Names come from a server: they may name a file in the bundle folder and nothing else.
    internal static bool IsBareName(string name) =>
        name.Length > 0 && name is not ("." or "..") && name.AsSpan().IndexOfAny('/', '\\', ':') < 0 && name.IndexOf('\0') < 0;

    private static void CloseBundles()
    {
        // Take removes entries from this dictionary, hence the copy. It runs first so that
        // half-loaded bundles join the cache and are closed below with the rest.
        foreach (var loader in assetBundleLoaderDic.Values.ToArray())
            Take(loader);
        foreach (var bundle in cachedAssetBundleDic.Values)
            bundle?.Close();
        cachedAssetBundleDic.Clear();
        uiAssetBundleDict.Clear();
        recordingUI = "";
    }
}
