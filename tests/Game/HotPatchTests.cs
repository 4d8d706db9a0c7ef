/*
 * Runs HotPatchSystem against a small HTTP server on this machine and checks that new bundles are
 * used and that a failed update changes nothing on disk. Offer and OfferPacked fill the files
 * dictionary and write a matching version list; Serve answers requests from it on a background
 * task. Update drives one whole run, from the check through the download to a one-word result. The
 * fault cases alter the dictionary after a good update, mostly behind the list's back.
 */
using System.IO.Compression;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using GameFramework;
using Zelk.Assets;

namespace Zelk.Game.Tests;

/// <summary>An update from a file server that can go wrong in every way a server can.</summary>
public sealed class HotPatchTests : GameTest
{
    private readonly HttpListener server = new();
    private readonly string address = $"http://127.0.0.1:{FreePort()}/";
    /// <summary>
    /// What the server hands out, by the last part of the URL. A name that isn't here is answered
    /// with 404.
    /// </summary>
    private readonly Dictionary<string, byte[]> files = [];

    public HotPatchTests()
    {
        server.Prefixes.Add(address);
        // The server must be listening before Serve starts, as its loop ends at once otherwise.
        server.Start();
        Task.Run(Serve);
        Offer("texts", Archive(("Word.txt", "new")));
        Offer("assetBundleIni.txt", "Word|TextAsset|texts\n"u8.ToArray());
        Offer("AssetBundle", ""u8.ToArray());
    }

    [Fact]
    public void Changed_bundles_arrive_and_win()
    {
        AssetSystem.Initialize();
        Assert.Equal("finished", Update());

        // Sets the asset system up again after the download, so that Word is looked up in the new
        // set.
        AssetSystem.ReInitialize();
        Assert.Equal("new", AssetSystem.Load<TextAsset>("Word")!.Text);
        Assert.Equal((1, true), (HotPatchSystem.CurrentProgress, HotPatchSystem.HasNewFiles));

        // Nothing on the server has changed, so a second run finishes without new files.
        Assert.Equal("finished", Update());
        Assert.False(HotPatchSystem.HasNewFiles);
    }

    [Theory]
    [InlineData("wrong bytes")]
    [InlineData("missing")]
    [InlineData("cut short")]
    [InlineData("outside")]
    [InlineData("no list")]
    [InlineData("list names a path")]
    public void A_failed_update_leaves_the_old_set(string fault)
    {
        // A good update first, so that there is an old set to keep.
        Assert.Equal("finished", Update());
        // Names with content hashes, sorted because the file system promises no order.
        var before = Directory.GetFiles(AssetSystem.local_ABDirectory).Select(file => (file, Convert.ToHexString(File.ReadAllBytes(file)))).Order().ToArray();

        Offer("texts", Archive(("Word.txt", "newer")));
        switch (fault)
        {
            case "wrong bytes":
                // The length stays the same, so the size in the list still fits and the hash
                // doesn't.
                files["texts.zip"] = [.. files["texts.zip"].Reverse()];
                break;
            case "missing":
                files.Remove("texts.zip");
                break;
            case "cut short":
                files["texts.zip"] = files["texts.zip"][..20];
                break;
            case "outside":
                // Goes through OfferPacked, so size and hash are right and the entry's path is all
                // that is wrong.
                OfferPacked("texts", Archive(("../escaped.txt", "x")));
                break;
            case "no list":
                files.Remove("versionInfo.txt");
                break;
            case "list names a path":
                files["versionInfo.txt"] = "name|md5|size\n../escaped|00|1"u8.ToArray();
                break;
        }

        Assert.Equal("failed", Update());
        Assert.Equal(before, Directory.GetFiles(AssetSystem.local_ABDirectory).Select(file => (file, Convert.ToHexString(File.ReadAllBytes(file)))).Order().ToArray());
    }

    protected override void Close() => server.Close();

    private string Update()
    {
        // Stays empty if no event comes within about ten seconds of waiting, and then matches
        // neither expected word.
        var result = "";
        Action finished = () => result = "finished", failed = () => result = "failed";
        Action<string> noList = _ => result = "failed";
        // Finding a patch doesn't start the download by itself; this handler does.
        Action<long> found = _ => HotPatchSystem.StartDownloadAssetBundles();
        HotPatchSystem.Event_HotPatchFinished += finished;
        HotPatchSystem.Event_DownloadError += failed;
        HotPatchSystem.Event_DownloadVersionError += noList;
        HotPatchSystem.Event_NeedPatch += found;
        HotPatchSystem.CheckToUpdate(address);
        // The engine is stepped by hand, and the sleep gives the server's task time to answer.
        for (var waited = 0; result.Length == 0 && waited < 10_000; waited += 5)
        {
            Engine.Step(0.005f);
            Thread.Sleep(5);
        }
        // Handlers are taken off again because a test calls Update more than once.
        HotPatchSystem.Event_HotPatchFinished -= finished;
        HotPatchSystem.Event_DownloadError -= failed;
        HotPatchSystem.Event_DownloadVersionError -= noList;
        HotPatchSystem.Event_NeedPatch -= found;
        return result;
    }

    private void Offer(string name, byte[] content)
    {
        files[name] = content;
        OfferPacked(name, Archive((name, content)));
    }

    private void OfferPacked(string name, byte[] archive)
    {
        files[name + ".zip"] = archive;
        // The old list is removed first, so the new one doesn't name itself. The list is computed
        // from the files as they are now; changes made to the dictionary afterwards leave it out
        // of date.
        files.Remove("versionInfo.txt");
        files["versionInfo.txt"] = Encoding.UTF8.GetBytes(string.Join('\n', files
            .Select(file => $"{file.Key}|{Convert.ToHexStringLower(MD5.HashData(file.Value))}|{file.Value.Length}").Prepend("name|md5|size")));
    }

    private async Task Serve()
    {
        while (server.IsListening)
        {
            var context = await server.GetContextAsync();
            if (files.TryGetValue(context.Request.Url!.Segments[^1], out var content)) context.Response.OutputStream.Write(content);
            else context.Response.StatusCode = 404;
            context.Response.Close();
        }
    }

    private static byte[] Archive(params (string Name, object Content)[] entries)
    {
        var packed = new MemoryStream();
        // The archive must be disposed before ToArray, since the zip directory is written at that
        // point. The entry streams close one by one, as a zip being created allows one open entry
        // at a time.
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, content) in entries)
            {
                using var stream = archive.CreateEntry(name).Open();
                stream.Write(content as byte[] ?? Encoding.UTF8.GetBytes((string)content));
            }
        return packed.ToArray();
    }

    private static int FreePort()
    {
        // Port 0 lets the system choose a free port, which is released on return for the server to
        // take.
        using var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
