namespace Zelk.Assets;

/// <summary>The files below a folder. Names are compared exactly, also on systems that would not.</summary>
public sealed class FolderFiles : IAssetFiles
{
    private readonly string root;
    private readonly HashSet<string> paths;

    public FolderFiles(string root)
    {
        this.root = Path.GetFullPath(root);
        paths = [.. Directory.EnumerateFiles(this.root, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(this.root, file).Replace('\\', '/'))];
    }

    public IEnumerable<string> Paths => paths;

    public bool Has(string path) => paths.Contains(path);

    public byte[]? Read(string path) => paths.Contains(path) ? File.ReadAllBytes(Path.Combine(root, path)) : null;
}
