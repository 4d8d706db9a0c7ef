using Zelk.Assets;

namespace GameFramework;

public static partial class AssetSystem
{
    // The bundles that somebody has asked for and that are not open yet.
    private static readonly Dictionary<string, AssetBundleLoader> assetBundleLoaderDic = [];
    private static readonly List<AssetBundleLoader> waitingLoaders = [];
    private static readonly List<AssetBundleLoader> runningLoaders = [];

    /// <summary>Loads without holding up a frame for the bundle's file; any number of callers share one reading.</summary>
    public static async Task<T?> LoadAsync<T>(string assetName) where T : class
    {
        if (ClosedBundleOf(assetName, typeof(T)) is { } home)
            foreach (var name in dependencies.GetValueOrDefault(home, []).Append(home))
                if (GetCachedAssetBundle(name) == null && IsBareName(name))
                {
                    var loader = GetAssetBundleLoader(name);
                    await loader.DoLoadAsync();
                    Take(loader);
                }
        return Load<T>(assetName);
    }

    /// <summary>The same for callers that don't wait: the callback comes at once for what is there, and in a later frame otherwise.</summary>
    public static void LoadAsync<T>(string assetName, Action<T?> loadCallback) where T : class
    {
        if (ClosedBundleOf(assetName, typeof(T)) is not { } home)
        {
            loadCallback(Load<T>(assetName));
            return;
        }
        if (waitingLoaders.Count + runningLoaders.Count == 0) UpdateUntilDone().Forget();
        Queue(home).AddAssetRecord(assetName, typeof(T), asset => loadCallback((T?)asset));
    }

    /// <summary>Hands over what has arrived and starts what was waiting for it. It comes by itself each frame while somebody waits.</summary>
    public static void Update()
    {
        // Callbacks may ask for more.
        for (var i = 0; i < runningLoaders.Count; i++)
            if (runningLoaders[i] is { IsDone: true } loader)
            {
                runningLoaders.RemoveAt(i--);
                AsyncLoadFinish(loader);
            }
        for (var i = 0; i < waitingLoaders.Count; i++)
            if (waitingLoaders[i] is { CanStartLoad: true } loader)
            {
                waitingLoaders.RemoveAt(i--);
                runningLoaders.Add(loader);
                loader.DoLoad();
            }
    }

    private static async Task UpdateUntilDone()
    {
        do
        {
            await Wait.NextFrame();
            Update();
        }
        while (waitingLoaders.Count + runningLoaders.Count > 0);
    }

    private static void AsyncLoadFinish(AssetBundleLoader loader)
    {
        Take(loader);
        foreach (var record in loader.AssetRecords)
            record.TriggerCallbacks(Load(record.AssetName, record.AssetType));
    }

    /// <summary>Waits for a bundle and puts it among the open ones, from where everybody takes it.</summary>
    private static AssetBundle? Take(AssetBundleLoader loader)
    {
        var name = loader.AssetBundleName;
        // Waiting can run whoever else waits for this bundle, and then they have taken it.
        var bundle = loader.DoLoadAsync().GetAwaiter().GetResult();
        if (assetBundleLoaderDic.GetValueOrDefault(name) != loader) return GetCachedAssetBundle(name);
        assetBundleLoaderDic.Remove(name);
        return KeepBundle(name, bundle);
    }

    private static AssetBundleLoader Queue(string name)
    {
        var loader = GetAssetBundleLoader(name);
        if (waitingLoaders.Contains(loader) || runningLoaders.Contains(loader)) return loader;
        waitingLoaders.Add(loader);
        foreach (var needed in dependencies.GetValueOrDefault(name, []))
            if (GetCachedAssetBundle(needed) == null && IsBareName(needed))
                loader.AddDepend(Queue(needed));
        return loader;
    }

    private static AssetBundleLoader GetAssetBundleLoader(string name)
    {
        if (!assetBundleLoaderDic.TryGetValue(name, out var loader))
            assetBundleLoaderDic[name] = loader = new AssetBundleLoader(name, GetAssetBundleFullName(name));
        return loader;
    }

    private static string? ClosedBundleOf(string assetName, Type type) =>
        assetBundleInfo.Find(IndexNameOf(assetName), type) is { } home && IsBareName(home)
        && GetCachedAsset(assetName, type) == null && GetCachedAssetBundle(home) == null ? home : null;
}
