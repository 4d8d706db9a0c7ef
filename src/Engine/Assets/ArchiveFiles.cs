using System.IO.Compression;
using System.IO.Hashing;
using Zelk.Platform;

namespace Zelk.Assets;

/// <summary>
/// The files of a zip archive, read from the disk when somebody asks for them. The archive stays open as long as anything refers to it:
/// pictures are read when they are first drawn. Its name may go to another file meanwhile.
/// </summary>
public sealed class ArchiveFiles : IAssetFiles
{
    private readonly ZipArchive archive;
    private readonly Dictionary<string, ZipArchiveEntry> entries = [];

    /// <exception cref="InvalidDataException">The file is no archive.</exception>
    public ArchiveFiles(string file)
    {
        var stream = HeldFile.Patiently(() => new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete));
        try
        {
            archive = new ZipArchive(stream);
            foreach (var entry in archive.Entries)
                if (!entry.FullName.EndsWith('/'))
                    entries[entry.FullName] = entry;
        }
        catch
        {
            stream.Dispose();
            throw;
        }
    }

    public IEnumerable<string> Paths => entries.Keys;

    public bool Has(string path) => entries.ContainsKey(path);

    public byte[]? Read(string path)
    {
        if (!entries.TryGetValue(path, out var entry)) return null;
        // All entries share one place in the file.
        lock (archive)
        {
            using var stream = entry.Open();
            var content = new MemoryStream((int)entry.Length);
            stream.CopyTo(content);
            // Damage that leaves something readable would show as a wrong screen.
            var bytes = content.ToArray();
            return Crc32.HashToUInt32(bytes) == entry.Crc32 ? bytes : throw new InvalidDataException($"\"{path}\" is damaged");
        }
    }
}
