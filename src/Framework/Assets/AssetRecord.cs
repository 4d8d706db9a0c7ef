namespace GameFramework;

/// <summary>An asset that callers wait for while its bundle is being opened.</summary>
public sealed class AssetRecord(string assetName, Type assetType, Action<object?>? callback)
{
    private Action<object?>? callbacks = callback;

    public string AssetName { get; } = assetName;

    public Type AssetType { get; } = assetType;

    public void AddCallback(Action<object?>? callback) => callbacks += callback;

    public void TriggerCallbacks(object? asset) => callbacks.Raise(asset);
}
