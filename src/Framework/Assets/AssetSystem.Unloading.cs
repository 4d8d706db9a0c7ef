using Zelk.Assets;

namespace GameFramework;

// What is on the screen stays whatever is unloaded; it is the next load that reads the file again.
public static partial class AssetSystem
{
    /// <summary>Closes a bundle and forgets what was loaded from it.</summary>
    public static void UnloadAssetBundle(string assetBundleName)
    {
        if (cachedAssetBundleDic.Remove(assetBundleName, out var bundle)) Unload(bundle);
        else Debug.LogError("你要卸载的资源不归ResMgr管或尚未加载");
    }

    public static void UnloadAssetBundle(AssetBundle assetBundle)
    {
        if (cachedAssetBundleDic.ContainsValue(assetBundle)) Unload(assetBundle);
        else Debug.LogError("(编辑器中请忽略)你要卸载的资源不归ResMgr管，请自行卸载");
    }

    /// <summary>Closes a bundle; what was loaded from it is still handed out.</summary>
    public static void UnloadAssetBundleMemoryImage(string assetBundleName)
    {
        if (cachedAssetBundleDic.Remove(assetBundleName, out var bundle)) bundle?.Close();
        else Debug.LogError("你要卸载的资源不归ResMgr管，请自行卸载");
    }

    public static void UnloadAssetBundleMemoryImage(AssetBundle assetBundle)
    {
        if (cachedAssetBundleDic.ContainsValue(assetBundle)) assetBundle.Close();
        else Debug.LogError("你要卸载的资源不归ResMgr管，请自行卸载");
    }

    /// <param name="asset">What is no longer handed out; its memory comes back once nobody shows it.</param>
    /// <param name="forceTriggerGC">Takes the memory back at once, which holds up the frame.</param>
    public static void UnLoadAsset(object? asset, bool forceTriggerGC)
    {
        if (asset == null) return;
        foreach (var bundle in cachedAssetBundleDic.Values)
            bundle?.Unload(asset);
        Forget(asset);
        if (forceTriggerGC) GC.Collect();
    }

    private static void Unload(AssetBundle? bundle)
    {
        if (bundle == null) return;
        foreach (var asset in bundle.Assets)
            Forget(asset);
        bundle.Close();
    }

    private static void Forget(object asset)
    {
        foreach (var (key, known) in cachedAssetsDic)
            if (ReferenceEquals(known, asset))
                cachedAssetsDic.Remove(key);
    }
}
