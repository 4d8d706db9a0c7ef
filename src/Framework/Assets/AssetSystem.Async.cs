using Zelk.Assets;

namespace GameFramework;

public static partial class AssetSystem
{
    private static readonly Dictionary<string, Task> openings = [];

    /// <summary>Loads without holding up a frame for the bundle's file; any number of callers share one reading.</summary>
    public static async Task<T?> LoadAsync<T>(string assetName) where T : class
    {
        var home = assetBundleInfo.Find(IndexNameOf(assetName), typeof(T));
        if (home != null && GetCachedAsset(assetName, typeof(T)) == null)
            foreach (var name in dependencies.GetValueOrDefault(home, []).Append(home))
                if (GetCachedAssetBundle(name) == null && IsBareName(name))
                    await OpenBundleAsync(name);
        return Load<T>(assetName);
    }

    public static void LoadAsync<T>(string assetName, Action<T?> loadCallback) where T : class
    {
        Run().Forget();

        async Task Run() => loadCallback(await LoadAsync<T>(assetName));
    }

    private static async Task OpenBundleAsync(string name)
    {
        if (!openings.TryGetValue(name, out var opening))
            openings[name] = opening = Open();
        try
        {
            await opening;
        }
        finally
        {
            openings.Remove(name);
        }

        async Task Open()
        {
            var file = GetAssetBundleFullName(name);
            var bundle = await Task.Run(() => AssetBundle.Open(file));
            // Somebody may have opened it meanwhile without waiting; then the file was refused here.
            if (bundle != null) cachedAssetBundleDic[name] = bundle;
        }
    }
}
