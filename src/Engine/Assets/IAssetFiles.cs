namespace Zelk.Assets;

/// <summary>Files by path, with "/" between folders, exact in every letter: a folder on disk or an archive.</summary>
public interface IAssetFiles
{
    IEnumerable<string> Paths { get; }

    bool Has(string path);

    /// <returns>The content, or null when there is no such file.</returns>
    byte[]? Read(string path);
}
