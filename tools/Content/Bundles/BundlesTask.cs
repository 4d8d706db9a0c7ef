using System.IO.Compression;
using Zelk.Assets;

namespace Zelk.Content.Bundles;

/// <summary>Packs each folder of the content into a bundle that running clients can be updated with.</summary>
public sealed class BundlesTask : IContentTask
{
    private static readonly DateTimeOffset anyTime = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    // Packed files gain nothing from being packed again.
    private static readonly string[] packedEndings = [".png", ".jpg", ".ogg", ".mp3"];

    public string Verb => "bundles";

    public string Summary => "Packs the content into artifacts/bundles, for a file server.";

    public int Order => 100;

    public bool Run(ContentFolder content)
    {
        var target = Path.Combine(content.Root, "..", "artifacts", "bundles");
        if (Directory.Exists(target)) Directory.Delete(target, recursive: true);
        Directory.CreateDirectory(target);
        var index = new List<string>();
        foreach (var folder in Directory.EnumerateDirectories(content.Root).Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileName(folder);
            // Shaders and fonts are part of the program, not of what it shows.
            if (name is "shaders" or "fonts") continue;
            var bundle = Path.Combine(target, name);
            Pack(folder, bundle);
            var files = new ArchiveFiles(File.ReadAllBytes(bundle));
            index.AddRange(AssetLookup.List(files).Select(asset => $"{asset.Name}|{asset.TypeName}|{name}").Distinct());
        }
        File.WriteAllLines(Path.Combine(target, "assetBundleIni.txt"), index);
        // Bundles find each other's assets through the index, so none must be opened before another.
        File.WriteAllText(Path.Combine(target, "AssetBundle"), "");
        Console.WriteLine($"  {index.Count} assets in {target}");
        return true;
    }

    private static void Pack(string folder, string target)
    {
        using var archive = ZipFile.Open(target, ZipArchiveMode.Create);
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var level = packedEndings.Contains(Path.GetExtension(file)) ? CompressionLevel.NoCompression : CompressionLevel.Optimal;
            // The folder stays part of the path: templates below "ui" are rectangles.
            var entry = archive.CreateEntry(Path.GetRelativePath(Path.GetDirectoryName(folder)!, file).Replace('\\', '/'), level);
            entry.LastWriteTime = anyTime;
            using var stream = entry.Open();
            stream.Write(File.ReadAllBytes(file));
        }
    }
}
