using System.IO.Compression;
using System.Security.Cryptography;
using System.Threading;

namespace GameFramework;

/// <summary>One file on its way from the file server. Only what the version list names is kept, and only inside the given folder.</summary>
internal sealed class BundleDownload(string address, UpdateFileInfo file)
{
    // A slow line may take its time; a silent one is dead.
    private static readonly TimeSpan MostSilence = TimeSpan.FromSeconds(30);
    private static readonly HttpClient Client = new() { Timeout = MostSilence };

    private long arrived;

    /// <summary>Bytes so far.</summary>
    public long Arrived => Interlocked.Read(ref arrived);

    public static Task<string> GetText(string address) => Client.GetStringAsync(address);

    public async Task SaveTo(string folder)
    {
        var content = await Fetch();
        if (content.Length != file.fileSize || Convert.ToHexStringLower(MD5.HashData(content)) != file.fileHash)
            throw new InvalidDataException("the file is not the one the version list names");
        if (!file.fileName.EndsWith(".zip", StringComparison.Ordinal))
        {
            await File.WriteAllBytesAsync(Path.Combine(folder, file.fileName), content);
            return;
        }
        using var archive = new ZipArchive(new MemoryStream(content));
        foreach (var entry in archive.Entries)
        {
            if (!AssetSystem.IsBareName(entry.FullName))
                throw new InvalidDataException($"the archive holds \"{entry.FullName}\", which lies outside the bundle folder");
            await entry.ExtractToFileAsync(Path.Combine(folder, entry.FullName), overwrite: true);
        }
    }

    private async Task<byte[]> Fetch()
    {
        using var response = await Client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead);
        response.EnsureSuccessStatusCode();
        await using var body = await response.Content.ReadAsStreamAsync();
        var content = new MemoryStream();
        var block = new byte[1 << 16];
        using var silence = new CancellationTokenSource();
        while (content.Length <= file.fileSize)
        {
            silence.CancelAfter(MostSilence);
            var read = await body.ReadAsync(block, silence.Token);
            if (read == 0) break;
            content.Write(block, 0, read);
            Interlocked.Add(ref arrived, read);
        }
        return content.ToArray();
    }
}
