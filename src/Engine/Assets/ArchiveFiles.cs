using System.IO.Compression;

namespace Zelk.Assets;

/// <summary>The files of a zip archive, held in memory so that the archive's own file may be replaced meanwhile.</summary>
public sealed class ArchiveFiles(byte[] archive) : IAssetFiles
{
    private readonly Dictionary<string, byte[]> contents = Unpack(archive);

    public IEnumerable<string> Paths => contents.Keys;

    public bool Has(string path) => contents.ContainsKey(path);

    public byte[]? Read(string path) => contents.GetValueOrDefault(path);

    private static Dictionary<string, byte[]> Unpack(byte[] archive)
    {
        var contents = new Dictionary<string, byte[]>();
        using var zip = new ZipArchive(new MemoryStream(archive));
        foreach (var entry in zip.Entries)
        {
            if (entry.FullName.EndsWith('/')) continue;
            using var stream = entry.Open();
            var content = new MemoryStream((int)entry.Length);
            stream.CopyTo(content);
            contents[entry.FullName] = content.ToArray();
        }
        return contents;
    }
}
