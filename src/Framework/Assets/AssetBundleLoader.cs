using Zelk.Assets;

namespace GameFramework;

/// <summary>Opens one bundle without holding up a frame, after the bundles that it needs.</summary>
public sealed class AssetBundleLoader(string assetBundleName, string assetBundlePath)
{
    private readonly Dictionary<(string Name, Type Type), AssetRecord> assetRecords = [];
    private readonly List<AssetBundleLoader> dependList = [];
    private Task<AssetBundle?>? request;

    public string AssetBundleName { get; } = assetBundleName;

    public IReadOnlyCollection<AssetRecord> AssetRecords => assetRecords.Values;

    /// <summary>The file was tried, whether or not it could be read.</summary>
    public bool IsDone => request is { IsCompleted: true };

    /// <summary>None until it is done, or when the file can't be read.</summary>
    public AssetBundle? AssetBundle => IsDone ? request!.Result : null;

    public bool CanStartLoad => dependList.TrueForAll(static needed => needed.IsDone);

    public void AddDepend(AssetBundleLoader depend)
    {
        // Two that need each other would wait for ever.
        if (depend != this && !depend.Needs(this)) dependList.Add(depend);
    }

    public void AddAssetRecord(string assetName, Type assetType, Action<object?>? callback)
    {
        if (assetRecords.TryGetValue((assetName, assetType), out var known)) known.AddCallback(callback);
        else assetRecords.Add((assetName, assetType), new AssetRecord(assetName, assetType, callback));
    }

    /// <summary>Begins; any number of callers share one reading.</summary>
    public void DoLoad() => DoLoadAsync();

    /// <inheritdoc cref="DoLoad"/>
    public Task<AssetBundle?> DoLoadAsync() => request ??= Task.Run(() => Zelk.Assets.AssetBundle.Open(assetBundlePath));

    private bool Needs(AssetBundleLoader other) => dependList.Exists(needed => needed == other || needed.Needs(other));
}
