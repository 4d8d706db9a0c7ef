using System.IO.Compression;
using Zelk.Assets;

namespace Zelk.Content.Bundles;

/// <summary>
/// Packs the content into bundles that running clients can be updated with: large assets such as atlases and music each into one of their
/// own, the others by folder, so that a change costs its players little.
/// </summary>
public sealed class BundlesTask : IContentTask
{
    private const int LargeBytes = 64 * 1024;

    private static readonly DateTimeOffset anyTime = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    // Packed files gain nothing from being packed again.
    private static readonly string[] packedEndings = [".png", ".jpg", ".ogg", ".mp3"];

    // Shaders and fonts are part of the program, not of what it shows.
    private static readonly string[] leftOut = ["shaders/", "fonts/"];

    public string Verb => "bundles";

    public string Summary => "Packs the content into artifacts/bundles, for a file server.";

    public int Order => 100;

    public bool Run(ContentFolder content)
    {
        var files = new FolderFiles(content.Root);
        var changed = ChangedAssets(files, content.Shipped);
        var target = Path.Combine(content.Root, "..", "artifacts", "bundles");
        if (Directory.Exists(target)) Directory.Delete(target, recursive: true);
        Directory.CreateDirectory(target);
        var bundles = changed.ToDictionary(static asset => asset.Key, asset => BundleOf(files, asset));
        foreach (var bundle in changed.GroupBy(asset => bundles[asset.Key]))
            Pack(files, bundle.SelectMany(static asset => asset), Path.Combine(target, bundle.Key));
        // The whole content decides what a name means, also where only one of two sprites with that name is here.
        var index = AssetLookup.List(files).DistinctBy(static asset => (asset.Name, asset.TypeName))
            .Select(asset => (asset.Name, asset.TypeName, Bundle: bundles.GetValueOrDefault(HomeOf(asset))))
            .Where(static asset => asset.Bundle != null)
            .Select(static asset => $"{asset.Name}|{asset.TypeName}|{asset.Bundle}").ToList();
        File.WriteAllLines(Path.Combine(target, "assetBundleIni.txt"), index);
        // Bundles find each other's assets through the index, so none must be opened before another.
        File.WriteAllText(Path.Combine(target, "AssetBundle"), "");
        Console.WriteLine($"  {index.Count} assets in {bundles.Values.Distinct().Count()} bundles in {Path.GetFullPath(target)}");
        if (content.Shipped == null) Console.WriteLine("  With --shipped FOLDER, the content of the released game, only what differs from it is packed.");
        return true;
    }

    /// <summary>The files of each asset that players don't have as it is now, by the asset's path.</summary>
    private static List<IGrouping<string, string>> ChangedAssets(FolderFiles files, string? shippedFolder)
    {
        var assets = files.Paths.Where(static path => path.Contains('/') && !leftOut.Any(path.StartsWith))
            .Order(StringComparer.Ordinal).GroupBy(AssetOf);
        if (shippedFolder == null) return [.. assets];
        var shipped = new FolderFiles(shippedFolder);
        var shippedCounts = shipped.Paths.CountBy(AssetOf).ToDictionary();
        return [.. assets.Where(asset => shippedCounts.GetValueOrDefault(asset.Key) != asset.Count()
            || asset.Any(path => !files.Read(path).AsSpan().SequenceEqual(shipped.Read(path))))];
    }

    // An asset may lie in several files: "NAME.png", "NAME.PAGE.atlas" and so on.
    private static string AssetOf(string path) => path[..(path.IndexOf('.', path.LastIndexOf('/') + 1) is > 0 and var dot ? dot : path.Length)];

    private static string HomeOf((string Name, string TypeName, string Folder) asset) =>
        AssetOf(asset.TypeName == "Sprite" ? asset.Folder : asset.Folder + "/" + asset.Name);

    private static string BundleOf(FolderFiles files, IGrouping<string, string> asset)
    {
        var isLarge = asset.Sum(path => files.Read(path)!.Length) > LargeBytes;
        return (isLarge ? asset.Key : asset.Key[..asset.Key.LastIndexOf('/')]).Replace('/', '.');
    }

    private static void Pack(FolderFiles files, IEnumerable<string> paths, string target)
    {
        using var archive = ZipFile.Open(target, ZipArchiveMode.Create);
        foreach (var path in paths)
        {
            var level = packedEndings.Contains(Path.GetExtension(path)) ? CompressionLevel.NoCompression : CompressionLevel.Optimal;
            // The folder stays part of the path: templates below "ui" are rectangles.
            var entry = archive.CreateEntry(path, level);
            entry.LastWriteTime = anyTime;
            using var stream = entry.Open();
            stream.Write(files.Read(path));
        }
    }
}
