using System.Security.Cryptography;
using Zelk.Platform;

namespace GameFramework;

/// <summary>
/// Brings the local bundles up to date with a file server before the player signs in. It says what it would download and waits for
/// <see cref="StartDownloadAssetBundles"/>. A player who leaves half-way starts again with the old, complete set, and later downloads only
/// what had not arrived. Once it is over, assets come from the new one.
/// </summary>
public static class HotPatchSystem
{
    private const string File_Version = "versionInfo.txt";
    private const int MaxRetries = 3;

    // These come as they are; every other bundle travels as an archive. They tell which bundle holds what, so they are put in place last.
    private static readonly string[] uncompressedFile = [AssetSystem.File_AssetBundle, AssetSystem.File_AssetBundleIni];

    private static readonly Debug logger = new("热更");
    private static readonly List<UpdateFileInfo> willDownloadFiles = [];

    // What an earlier try has brought and the list still names.
    private static readonly HashSet<string> arrivedFiles = [];

    private static BundleDownload? current;
    private static string baseAddress = "";
    private static string serverVersionInfo = "";
    private static long downloadedSize;

    // The player isn't asked again for what is left of it.
    private static long agreedSize;
    private static bool hasChanged;
    private static int run;

    static HotPatchSystem() => Statics.Register(typeof(HotPatchSystem), () =>
    {
        Clear();
        hasChanged = false;
    });

    public enum Phase
    {
        None = 0,
        CalculateLocalVersion = 1,
        DownloadServerVersion = 2,
        CompareVersion = 3,
        DownloadAssetBundle = 4,
        UpdateCompleted = 5,
    }

    /// <summary>With the reason, in the player's words.</summary>
    public static event Action<string>? Event_DownloadVersionError;

    public static event Action? Event_DownloadVersionFinished;

    /// <summary>There is something to download, so many bytes in all.</summary>
    public static event Action<long>? Event_NeedPatch;

    public static event Action? Event_DownloadStart;

    public static event Action? Event_DownloadError;

    public static event Action? Event_DownloadFinished;

    /// <summary>The update is over, whether or not there was anything new.</summary>
    public static event Action? Event_HotPatchFinished;

    public static Phase CurrentPhase { get; private set; }

    /// <summary>Why the last download failed, in the player's words.</summary>
    public static string Fault { get; private set; } = "";

    /// <summary>From 0 to 1.</summary>
    public static float CurrentProgress => TotalSize == 0 ? 0 : DownloadedSize / TotalSize;

    public static long TotalSize { get; private set; }

    public static float DownloadedSize => downloadedSize + (current?.Arrived ?? 0);

    private static string LocalFolder => AssetSystem.local_ABDirectory;

    // What arrives waits here until all is there.
    private static string NewFolder => LocalFolder + ".new";

    // Computers are served what phones are.
    private static string ServerFolder => baseAddress.TrimEnd('/') + "/Android/AssetBundle/";

    /// <summary>Compares the local bundles with the server's; without an address the client does without bundles.</summary>
    public static void CheckToUpdate(string? baseUrl)
    {
        if (baseAddress != baseUrl) agreedSize = 0;
        baseAddress = baseUrl ?? "";
        CheckToUpdate();
    }

    private static void CheckToUpdate()
    {
        Clear();
        if (baseAddress.Length == 0)
        {
            logger.I("热更地址为空,清除本地AssetBundle");
            ClearLocalAssetbundle();
            Finish();
            return;
        }
        logger.I("开始检查热更:" + baseAddress);
        Check(run).Forget();
    }

    /// <summary>Downloads what the last check found; after a failure it checks again first.</summary>
    public static void StartDownloadAssetBundles()
    {
        if (CurrentPhase != Phase.CompareVersion)
        {
            CheckToUpdate();
            return;
        }
        agreedSize = TotalSize;
        logger.I("开始下载热更文件");
        Event_DownloadStart.Raise();
        Download(run).Forget();
    }

    public static void ClearLocalAssetbundle()
    {
        foreach (var folder in new[] { NewFolder, LocalFolder })
            if (Directory.Exists(folder))
                Delete(folder);
    }

    public static void Clear()
    {
        run++;
        CurrentPhase = Phase.None;
        willDownloadFiles.Clear();
        arrivedFiles.Clear();
        current = null;
        TotalSize = downloadedSize = 0;
    }

    private static void Delete(string folder)
    {
        hasChanged = true;
        try
        {
            DataFolder.Patiently(() => Directory.Delete(folder, recursive: true));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            logger.E($"{folder} can't be deleted, and is left aside: {exception.Message}");
            AssetSystem.IgnoresUpdates = true;
        }
    }

    private static async Task Check(int thisRun)
    {
        try
        {
            Directory.CreateDirectory(LocalFolder);
            CurrentPhase = Phase.CalculateLocalVersion;
            var (local, arrived) = await Task.Run(static () => (HashFiles(LocalFolder), HashFiles(NewFolder)));
            if (thisRun != run) return;
            CurrentPhase = Phase.DownloadServerVersion;
            logger.I("从服务器下载version文件,用以对比并得出需要下载的资源");
            serverVersionInfo = await BundleDownload.GetText(ServerFolder + File_Version);
            if (thisRun != run) return;
            if (string.IsNullOrWhiteSpace(serverVersionInfo)) throw new FormatException("下载versionInfo.txt内容为空");
            Compare(local, arrived, UpdateFileInfo.ReadList(serverVersionInfo));
            CurrentPhase = Phase.CompareVersion;
        }
        catch (Exception exception)
        {
            // Whatever it was, the player is asked: nobody else goes on from here.
            if (thisRun != run) return;
            logger.E($"请求{ServerFolder + File_Version}出错：{exception.Message}");
            Clear();
            Event_DownloadVersionError.Raise(TellFault(exception));
            return;
        }
        Event_DownloadVersionFinished.Raise();
        if (willDownloadFiles.Count + arrivedFiles.Count == 0)
        {
            logger.I("没有热更文件需要更新");
            Finish();
        }
        else if (TotalSize > agreedSize)
        {
            Event_NeedPatch.Raise(TotalSize);
        }
        else
        {
            StartDownloadAssetBundles();
        }
    }

    private static Dictionary<string, UpdateFileInfo> HashFiles(string folder)
    {
        var files = new Dictionary<string, UpdateFileInfo>();
        if (!Directory.Exists(folder)) return files;
        foreach (var path in Directory.EnumerateFiles(folder))
        {
            using var stream = DataFolder.Patiently(() => File.OpenRead(path));
            var name = Path.GetFileName(path);
            files[name] = new(name, Convert.ToHexStringLower(MD5.HashData(stream)), stream.Length);
        }
        return files;
    }

    private static void Compare(Dictionary<string, UpdateFileInfo> local, Dictionary<string, UpdateFileInfo> arrived, List<UpdateFileInfo> server)
    {
        var byName = server.ToDictionary(file => file.fileName);
        foreach (var file in server)
        {
            if (file.fileName.EndsWith(".zip", StringComparison.Ordinal) || local.GetValueOrDefault(file.fileName) == file) continue;
            var key = uncompressedFile.Contains(file.fileName) ? file.fileName : file.fileName + ".zip";
            if (!byName.TryGetValue(key, out var wanted)) throw new FormatException($"The version list lacks \"{key}\"");
            if (arrived.GetValueOrDefault(file.fileName) == file)
            {
                arrivedFiles.Add(file.fileName);
                continue;
            }
            logger.I((local.ContainsKey(file.fileName) ? "需要更新文件：" : "需要新增文件：") + key);
            willDownloadFiles.Add(wanted);
            TotalSize += wanted.fileSize;
        }
    }

    private static async Task Download(int thisRun)
    {
        CurrentPhase = Phase.DownloadAssetBundle;
        try
        {
            Directory.CreateDirectory(NewFolder);
            foreach (var path in Directory.GetFiles(NewFolder))
                if (!arrivedFiles.Contains(Path.GetFileName(path)))
                    DataFolder.Patiently(() => File.Delete(path));
            if (!await FetchAll(thisRun)) return;
            hasChanged = true;
            await Task.Run(Install);
        }
        catch (Exception exception)
        {
            if (thisRun != run) return;
            logger.E(exception.Message);
            Clear();
            Fault = TellFault(exception);
            Event_DownloadError.Raise();
            return;
        }
        if (thisRun != run) return;
        logger.I("6.所有热更文件下载完毕,热更准备结束");
        willDownloadFiles.Clear();
        Event_DownloadFinished.Raise();
        Finish();
    }

    /// <returns>Whether all files are there now and still wanted.</returns>
    private static async Task<bool> FetchAll(int thisRun)
    {
        var waiting = new Queue<UpdateFileInfo>(willDownloadFiles);
        for (var retries = 0; waiting.TryDequeue(out var file);)
        {
            logger.I("开始下载文件：" + file.fileName);
            var download = current = new BundleDownload(ServerFolder + Uri.EscapeDataString(file.fileName), file);
            try
            {
                await Task.Run(() => download.SaveTo(NewFolder));
                if (thisRun != run) return false;
                downloadedSize += file.fileSize;
                logger.I($"更新AssetBundle文件:{file.fileName}成功 ");
            }
            catch (Exception exception)
            {
                if (thisRun != run) return false;
                logger.I($"资源{file.fileName}下载出错：{exception.Message},加入错误队列,准备重新下载");
                if (++retries > MaxRetries)
                {
                    logger.I("存在下载失败的文件，且重试超过三次");
                    throw;
                }
                waiting.Enqueue(file);
            }
            current = null;
        }
        return true;
    }

    // The two that tell which bundle holds what come last: until then the old set counts.
    private static void Install()
    {
        foreach (var file in Directory.GetFiles(NewFolder).OrderBy(static file => uncompressedFile.Contains(Path.GetFileName(file))))
            Replace(Path.Combine(LocalFolder, Path.GetFileName(file)), file);
        DataFolder.Patiently(static () => Directory.Delete(NewFolder));
        DataFolder.Patiently(static () => File.WriteAllText(Path.Combine(LocalFolder, File_Version), serverVersionInfo));
    }

    // Pictures may still be read from the old one: an open file can be renamed everywhere, but not replaced.
    private static void Replace(string old, string file)
    {
        var aside = old + ".old";
        if (File.Exists(old)) DataFolder.Patiently(() => File.Move(old, aside, overwrite: true));
        DataFolder.Patiently(() => File.Move(file, old));
        DataFolder.Patiently(() => File.Delete(aside));
    }

    private static void Finish()
    {
        CurrentPhase = Phase.UpdateCompleted;
        if (hasChanged) AssetSystem.ReInitialize();
        hasChanged = false;
        agreedSize = 0;
        logger.I("热更环节结束");
        Event_HotPatchFinished.Raise();
    }

    private static string TellFault(Exception exception) => TextSystem.GetText(DataFolder.FaultOf(exception) switch
    {
        DataFolderFault.Full => 1941001,
        DataFolderFault.Closed => 1941002,
        _ => exception is InvalidDataException or FormatException ? 1941003 : 1941000,
    });
}
