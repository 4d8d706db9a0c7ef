namespace Zelk.Assets;

/// <summary>
/// Atlases and JSON tables may lie in several files, so that each feature adds to them in one of its own:
/// "NAME.json", "NAME.FEATURE.json" and so on are one asset called NAME.
/// </summary>
public static class AssetParts
{
    private static readonly string[] Endings = [".atlas", ".json"];

    /// <returns>The path that the whole asset has, whichever of its files was given.</returns>
    public static string WholeOf(string path)
    {
        foreach (var ending in Endings)
            if (path.EndsWith(ending, StringComparison.Ordinal))
                return path[..path.IndexOf('.', path.LastIndexOf('/') + 1)] + ending;
        return path;
    }

    /// <returns>The paths of all files of an asset, in the same order everywhere.</returns>
    internal static string[] Of(IAssetFiles files, string whole)
    {
        var ending = Path.GetExtension(whole);
        if (!Endings.Contains(ending)) return files.Has(whole) ? [whole] : [];
        var start = whole[..^ending.Length] + ".";
        return [.. files.Paths
            .Where(path => path.StartsWith(start, StringComparison.Ordinal) && path.EndsWith(ending, StringComparison.Ordinal))
            .Order(StringComparer.Ordinal)];
    }
}
