/*
 * Serves the files of one folder over HTTP from memory, together with zipped copies and a
 * generated list of names, MD5 hashes and sizes. Each request that passes the name check goes
 * through Current, which compares the folder with the state last read and, if it differs, has Read
 * load and pack everything again. The files and their state are shared by all requests and change
 * together under the lock.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Zelk.Server.Files;

/// <summary>Hands out asset bundles, each also packed, with a list of their hashes and sizes. All platforms get the same.</summary>
internal sealed class FileService(string folder)
{
    public const string Root = "/files";

    private const string List = "versionInfo.txt";

    // These two are fetched as they are.
    private static readonly string[] unpacked = ["AssetBundle", "assetBundleIni.txt"];

    private readonly Lock access = new();
    private Dictionary<string, byte[]> files = [];
    private string stand = "";

    public void Serve(WebApplication app) => app.MapGet(Root + "/{platform}/AssetBundle/{**name}", Send);

    private async Task Send(HttpContext context)
    {
        var name = (string?)context.Request.RouteValues["name"] ?? "";
        // Only names of the list are known, so none can lead out of the folder.
        if (name.AsSpan().ContainsAny('/', '\\') || name.Contains("..") || name.Contains('%'))
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
        else if (!Current().TryGetValue(name, out var content))
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        else
        {
            context.Response.ContentLength = content.Length;
            await context.Response.Body.WriteAsync(content, context.RequestAborted);
        }
    }

    private Dictionary<string, byte[]> Current()
    {
        lock (access)
        {
            // Sorted, so that the order in which the folder is listed can't pass for a change. A
            // list lying in the folder is left out, as Read makes its own.
            var bundles = new DirectoryInfo(folder).GetFiles()
                .Where(file => file.Name != List).OrderBy(file => file.Name, StringComparer.Ordinal).ToList();
            var now = string.Join('\n', bundles.Select(file => $"{file.Name} {file.Length} {file.LastWriteTimeUtc.Ticks}"));
            // Read runs before either field is set: if it throws, the old state stays and the next
            // request tries again.
            if (now != stand)
                (files, stand) = (Read(bundles), now);
            // Read fills a new dictionary each time and nobody alters it afterwards, so callers
            // may use it outside the lock.
            return files;
        }
    }

    private static Dictionary<string, byte[]> Read(List<FileInfo> bundles)
    {
        var files = new Dictionary<string, byte[]>();
        foreach (var bundle in bundles)
        {
            var content = files[bundle.Name] = File.ReadAllBytes(bundle.FullName);
            if (!unpacked.Contains(bundle.Name))
                files[bundle.Name + ".zip"] = Pack(bundle.Name, content);
        }
        var lines = files.Select(file => $"{file.Key}|{Convert.ToHexStringLower(MD5.HashData(file.Value))}|{file.Value.Length}");
        // The lines are worked out here, before the list itself is added, so it has no line of its
        // own. A bundle "a" alone gives three lines: the heading, "a" and "a.zip".
        files[List] = Encoding.UTF8.GetBytes(string.Join('\n', lines.Prepend("name|md5|size")));
        return files;
    }

    private static byte[] Pack(string name, byte[] content)
    {
        using var packed = new MemoryStream();
        // Disposing the archive writes its closing directory, so the bytes are taken only after
        // this block.
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        {
            var entry = archive.CreateEntry(name);
            // The same bundle gives the same bytes, whenever it is packed.
            entry.LastWriteTime = new DateTimeOffset(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);
            using var stream = entry.Open();
            stream.Write(content);
        }
        return packed.ToArray();
    }
}
