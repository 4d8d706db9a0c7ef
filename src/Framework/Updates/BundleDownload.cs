/*
 * Streams one file to disk while hashing it, and throws unless size and MD5 match its
 * UpdateFileInfo. SaveTo runs Fetch first and unpacks a .zip only after that check, while Arrived
 * can be read from another thread to show progress. The byte count is not reset, so each try needs
 * a new instance.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Threading;
using Zelk.Platform;

namespace GameFramework;

/// <summary>One file on its way from the file server. Only what the version list names is kept, and only inside the given folder.</summary>
internal sealed class BundleDownload(string address, UpdateFileInfo file)
{
    // A slow line may take its time; a silent one is dead.
    private static readonly TimeSpan MostSilence = TimeSpan.FromSeconds(30);
    /// <summary>
    /// For SaveTo this limit ends once the headers are in; the body is timed block by block in
    /// Fetch. For GetText it covers the whole answer.
    /// </summary>
    private static readonly HttpClient Client = new() { Timeout = MostSilence };

    private long arrived;

    /// <summary>Bytes so far.</summary>
    public long Arrived => Interlocked.Read(ref arrived);

    public static Task<string> GetText(string address) => Client.GetStringAsync(address);

    /// <summary>What comes packed is unpacked there.</summary>
    public async Task SaveTo(string folder)
    {
        var path = Path.Combine(folder, file.fileName);
        await Fetch(path);
        if (!file.fileName.EndsWith(".zip", StringComparison.Ordinal)) return;
        // The archive is closed when this statement ends, before the delete below.
        await using (var archive = DataFolder.Patiently(() => ZipFile.OpenRead(path)))
            foreach (var entry in archive.Entries)
            {
                if (!AssetSystem.IsBareName(entry.FullName))
                    throw new InvalidDataException($"the archive holds \"{entry.FullName}\", which lies outside the bundle folder");
                await entry.ExtractToFileAsync(Path.Combine(folder, entry.FullName), overwrite: true);
            }
        DataFolder.Patiently(() => File.Delete(path));
    }

    private async Task Fetch(string path)
    {
        using var response = await Client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead);
        response.EnsureSuccessStatusCode();
        await using var body = await response.Content.ReadAsStreamAsync();
        await using var target = File.Create(path);
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        var block = new byte[1 << 16];
        using var silence = new CancellationTokenSource();
        // Reading goes on at exactly fileSize, so that one more read finds either the end or a
        // surplus. A surplus ends the loop and fails the size check, which keeps an endless answer
        // from filling the disk.
        while (Arrived <= file.fileSize)
        {
            // Each block starts the 30 seconds anew, so only a pause of that length cancels the
            // read, not a long download.
            silence.CancelAfter(MostSilence);
            var read = await body.ReadAsync(block, silence.Token);
            if (read == 0) break;
            hash.AppendData(block, 0, read);
            await target.WriteAsync(block.AsMemory(0, read), CancellationToken.None);
            Interlocked.Add(ref arrived, read);
        }
        // The hash is compared as lowercase hex, so the list must write it that way.
        if (Arrived != file.fileSize || Convert.ToHexStringLower(hash.GetHashAndReset()) != file.fileHash)
            throw new InvalidDataException("the file is not the one the version list names");
    }
}
