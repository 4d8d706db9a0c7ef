/*
 * Runs the updater against a local HTTP server and checks which content the game then loads. Tests
 * put files on offer, and each offer rebuilds the version list; Update starts a check, accepts the
 * download and steps the engine until an event tells the outcome. Faults are made by changing the
 * served files after the list was written, or by offering a bad archive with a matching list. The
 * constructor offers a complete set, so a test changes only what it is about.
 */
using System.IO.Compression;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using GameFramework;
using Zelk.Assets;
using Zelk.Objects;
using Zelk.Texts;

namespace Zelk.Framework.Tests.Updates;

/// <summary>An update from a file server that can go wrong in every way a server can.</summary>
public sealed class HotPatchTests : GameTest
{
    // Of a file in an archive; its name and its content follow.
    private const int HeadLength = 30;

    private readonly HttpListener server = new();
    private readonly string address = $"http://127.0.0.1:{FreePort()}/";
    /// <summary>
    /// What the server hands out, by the last segment of the requested path.
    /// </summary>
    private readonly Dictionary<string, byte[]> files = [];
    /// <summary>
    /// Name of the file that the server breaks off after 20 bytes.
    /// </summary>
    private string cut = "";
    /// <summary>
    /// How often the updater has asked whether to download, counted over all updates of a test.
    /// </summary>
    private int questions;

    public HotPatchTests()
    {
        server.Prefixes.Add(address);
        server.Start();
        Task.Run(Serve);
        Offer("texts", Archive(("Word.txt", "new")));
        Offer("signs", Archive(("Signs.atlas", "density 1\nArrow 0 0 8 8\n"), ("Signs.png", Picture(8))));
        Offer("assetBundleIni.txt", "Word|TextAsset|texts\nSigns|SpriteAtlas|signs\n"u8.ToArray());
        Offer("AssetBundle", ""u8.ToArray());
    }

    [Fact]
    public void Changed_bundles_arrive_and_win()
    {
        AssetSystem.Initialize();
        Assert.Equal("finished", Update());
        Assert.Equal(("new", 8), (Word(), Arrow()));

        Offer("texts", Archive(("Word.txt", "newer")));
        // Arrow has left the first atlas and stands only in the second one of the bundle, so
        // finding it at 16 shows that both are read.
        Offer("signs", Archive(
            ("Signs.atlas", "density 1\nFlag 0 0 4 4\n"), ("Signs.png", Picture(4)),
            ("Signs.mail.atlas", "density 1\nArrow 0 0 16 16\n"), ("Signs.mail.png", Picture(16))));
        Assert.Equal("finished", Update());
        Assert.Equal(("newer", 16), (Word(), Arrow()));
        // Only the two changed archives count towards the size; the unchanged ones are not fetched
        // again.
        Assert.Equal((files["texts.zip"].Length + files["signs.zip"].Length, 1), (HotPatchSystem.TotalSize, HotPatchSystem.CurrentProgress));

        Assert.Equal("finished", Update());
        Assert.Equal(0, HotPatchSystem.TotalSize);

        // Without an address the downloaded set no longer applies, and Word exists nowhere else.
        HotPatchSystem.CheckToUpdate("");
        Assert.False(AssetSystem.Have("Word"));

        static string Word() => AssetSystem.Load<TextAsset>("Word")!.Text;
        static float Arrow() => SpriteAtlasSystem.GetSprite("Arrow", "Signs")!.Size.X;
    }

    [Fact]
    public void A_lost_or_damaged_bundle_leaves_what_the_game_came_with()
    {
        // BuildConfig also ships with the game, where its text contains "packageType", so the text
        // tells which of the two was loaded.
        Offer("assetBundleIni.txt", "BuildConfig|TextAsset|texts\n"u8.ToArray());
        Offer("texts", Archive(("BuildConfig.json", "updated")));
        AssetSystem.Initialize();
        Assert.Equal("finished", Update());
        Assert.Equal("updated", AssetSystem.Load<TextAsset>("BuildConfig")!.Text);

        var file = AssetSystem.GetAssetBundleFullName("texts");
        var bundle = File.ReadAllBytes(file);
        // 30 bytes of head and 16 of name put the stored content at 46, so this flips one bit of
        // its third byte, at 48, and leaves the length as it was.
        bundle[HeadLength + "BuildConfig.json".Length + 2] ^= 1;
        File.Delete(file);
        File.WriteAllBytes(file, bundle);
        AssetSystem.ReInitialize();
        Assert.Contains("packageType", AssetSystem.Load<TextAsset>("BuildConfig")!.Text);

        File.Delete(file);
        AssetSystem.ReInitialize();
        Assert.Contains("packageType", AssetSystem.Load<TextAsset>("BuildConfig")!.Text);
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
        Assert.Equal("finished", Update());
        // Names with contents as hex, sorted so that the order in which the folder is listed
        // doesn't matter.
        var before = Directory.GetFiles(AssetSystem.local_ABDirectory).Select(file => (file, Convert.ToHexString(File.ReadAllBytes(file)))).Order().ToArray();

        // Offers a real change first, so that there is something to download when the fault
        // strikes.
        Offer("texts", Archive(("Word.txt", "newer")));
        switch (fault)
        {
            case "wrong bytes":
                // Same length, but the list still has the hash of the bytes in their old order.
                files["texts.zip"] = [.. files["texts.zip"].Reverse()];
                break;
            case "missing":
                files.Remove("texts.zip");
                break;
            case "cut short":
                cut = "texts.zip";
                break;
            case "outside":
                // Goes through OfferPacked, so hash and size match the list and only the entry's
                // path can give the archive away.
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

    [Fact]
    public void An_address_that_is_none_ends_in_a_question()
    {
        Assert.Equal("finished", Update());
        // These fail in different ways: a scheme other than HTTP, no scheme at all, and text that
        // can't be parsed. Each must end in an error event, not an exception.
        foreach (var wrong in (string[])["file:///etc/", "nowhere", "http://["])
            Assert.Equal("failed", Update(() => HotPatchSystem.CheckToUpdate(wrong)));
    }

    [Fact]
    public void What_has_arrived_is_neither_asked_for_nor_downloaded_again()
    {
        // Taken away without rebuilding the list, which therefore still names the archive and
        // makes its download fail.
        files.Remove("signs.zip", out var signs);
        Assert.Equal("failed", Update());
        files["signs.zip"] = signs!;
        // Resumes without a new check, so the question count stays at 1, and the size covers only
        // the archive still lacking.
        Assert.Equal("finished", Update(HotPatchSystem.StartDownloadAssetBundles));
        Assert.Equal((signs!.Length, 1), (HotPatchSystem.TotalSize, questions));
        // The four names offered by the constructor and one file more.
        Assert.Equal(4 + 1, Directory.GetFiles(AssetSystem.local_ABDirectory).Length);
    }

    [Fact]
    public void Texts_on_the_screen_and_off_it_are_those_of_the_update()
    {
        Table("LanguageTableData", """[{"ID":3,"name":"EN","aliasNames":["en"]}]""");
        TextTableMgr.Event_OnLoadOneTableData += static name => AssetSystem.Load<TextAsset>(name)?.Text;
        AssetSystem.Initialize();
        SettingModel.InitializeLocalData();
        TextSystem.Initialize();
        var label = SceneObject.CreateRect("label").AddComponent<Label>();
        TextSystem.SetText(label, 1010080);
        Assert.Equal("Update", label.Text);

        Offer("texts", Archive(("TextTableData.json", """[{"ID":1010080,"dataDic":{"EN":"Renew"}},{"ID":7,"dataDic":{"EN":"Seven"}}]""")));
        Offer("assetBundleIni.txt", "TextTableData|TextAsset|texts\n"u8.ToArray());
        Assert.Equal("finished", Update());
        // The label is not set again, so it must have been refreshed by the update; text 7 exists
        // only in the new table.
        Assert.Equal(("Renew", "Seven"), (label.Text, TextSystem.GetText(7)));
    }

    [Fact]
    public void Who_loads_while_a_bundle_is_being_opened_gets_what_is_in_it()
    {
        Offer("assetBundleIni.txt", "BuildConfig|TextAsset|texts\nWord|TextAsset|texts\nSigns|SpriteAtlas|signs\n"u8.ToArray());
        Offer("texts", Archive(("BuildConfig.json", "updated"), ("Word.txt", "new")));
        // Two bundles that need each other must not wait for ever.
        Offer("AssetBundle", "texts|signs\nsigns|texts\n"u8.ToArray());
        AssetSystem.Initialize();
        Assert.Equal("finished", Update());

        var awaited = AssetSystem.LoadAsync<TextAsset>("Word");
        TextAsset? called = null;
        SpriteAtlas? signs = null;
        AssetSystem.LoadAsync<SpriteAtlas>("Signs", atlas => signs = atlas);
        AssetSystem.LoadAsync<TextAsset>("BuildConfig", asset => called = asset);
        // Loads at once what an asynchronous call has just asked for; both must get the updated
        // text, not the one that ships with the game.
        Assert.Equal("updated", AssetSystem.Load<TextAsset>("BuildConfig")!.Text);
        for (var waited = 0; !(awaited.IsCompleted && called != null && signs != null) && waited < 10_000; waited++)
        {
            Engine.Step(0.005f);
            Thread.Sleep(1);
        }
        Assert.Equal(("new", "updated", "Signs"), (awaited.Result!.Text, called!.Text, signs!.Name));
    }

    [Fact]
    public void Without_a_server_that_updates_the_game_its_own_content_counts()
    {
        Offer("assetBundleIni.txt", "BuildConfig|TextAsset|texts\n"u8.ToArray());
        Offer("texts", Archive(("BuildConfig.json", "updated")));
        Assert.Equal("finished", Update());
        // Set before Initialize and after a finished update, so the downloaded files are there and
        // must be passed over.
        AssetSystem.IgnoresUpdates = true;
        AssetSystem.Initialize();
        Assert.Contains("packageType", AssetSystem.Load<TextAsset>("BuildConfig")!.Text);
    }

    [Fact]
    public void Trying_again_takes_no_half_of_a_list_that_lacks_a_bundle()
    {
        files.Remove("signs.zip");
        // Rebuilds the list after the removal, so here the list itself lacks the archive, although
        // the index still assigns Signs to that bundle. Nothing may be stored, not even on the
        // second try.
        Offer("texts", Archive(("Word.txt", "newer")));
        Assert.Equal("failed", Update());
        Assert.Equal("failed", Update(HotPatchSystem.StartDownloadAssetBundles));
        Assert.Empty(Directory.GetFiles(AssetSystem.local_ABDirectory));
    }

    /// <summary>
    /// Stops the listener, which ends the serving loop, before the base class deletes the data
    /// folder.
    /// </summary>
    protected override void Close() => server.Close();

    private string Update() => Update(() => HotPatchSystem.CheckToUpdate(address));

    /// <summary>
    /// Returns "finished" or "failed", or an empty string if neither event came within about ten
    /// seconds, which no test accepts.
    /// </summary>
    private string Update(Action begin)
    {
        var result = "";
        Action finished = () => result = "finished", failed = () => result = "failed";
        Action<string> noList = _ => result = "failed";
        Action<long> found = _ =>
        {
            questions++;
            HotPatchSystem.StartDownloadAssetBundles();
        };
        // Subscribed before the start, since a wrong address may be reported during the call
        // itself.
        HotPatchSystem.Event_HotPatchFinished += finished;
        HotPatchSystem.Event_DownloadError += failed;
        HotPatchSystem.Event_DownloadVersionError += noList;
        HotPatchSystem.Event_NeedPatch += found;
        begin();
        for (var waited = 0; result.Length == 0 && waited < 10_000; waited += 5)
        {
            Engine.Step(0.005f);
            Thread.Sleep(5);
        }
        // Unsubscribed again, or a second update in the same test would count its question twice
        // and start two downloads.
        HotPatchSystem.Event_HotPatchFinished -= finished;
        HotPatchSystem.Event_DownloadError -= failed;
        HotPatchSystem.Event_DownloadVersionError -= noList;
        HotPatchSystem.Event_NeedPatch -= found;
        return result;
    }

    private void Offer(string name, byte[] content)
    {
        files[name] = content;
        // The archive holds the content under its own name, so a bundle, itself an archive, is
        // packed twice.
        OfferPacked(name, Archive((name, content)));
    }

    private void OfferPacked(string name, byte[] archive)
    {
        files[name + ".zip"] = archive;
        // The list must not contain itself: its hash would be that of the previous version.
        files.Remove("versionInfo.txt");
        files["versionInfo.txt"] = Encoding.UTF8.GetBytes(string.Join('\n', files
            .Select(file => $"{file.Key}|{Convert.ToHexStringLower(MD5.HashData(file.Value))}|{file.Value.Length}").Prepend("name|md5|size")));
    }

    private async Task Serve()
    {
        while (server.IsListening)
        {
            var context = await server.GetContextAsync();
            var name = context.Request.Url!.Segments[^1];
            if (files.TryGetValue(name, out var content))
            {
                // Announces the full length even for the file that is cut, so the client can tell
                // that bytes are missing.
                context.Response.ContentLength64 = content.Length;
                context.Response.OutputStream.Write(name == cut ? content.AsSpan(..20) : content);
            }
            else
            {
                context.Response.StatusCode = 404;
            }
            // Abort drops the connection, whereas Close would try to complete the response.
            if (name == cut) context.Response.Abort();
            else context.Response.Close();
        }
    }

    private static byte[] Archive(params (string Name, object Content)[] entries)
    {
        var packed = new MemoryStream();
        // The directory at the end of a ZIP is written when the archive is disposed, so this block
        // must end before the bytes are taken.
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, content) in entries)
            {
                // Disposed in each round, because an archive being created allows only one open
                // entry at a time.
                using var stream = archive.CreateEntry(name).Open();
                stream.Write(content as byte[] ?? Encoding.UTF8.GetBytes((string)content));
            }
        return packed.ToArray();
    }

    // Of a picture only the head is read before it is drawn.
    private static byte[] Picture(byte size) =>
        [0x89, .. "PNG\r\n"u8, 0x1A, (byte)'\n', 0, 0, 0, 13, .. "IHDR"u8, 0, 0, 0, size, 0, 0, 0, size, 8, 6, 0, 0, 0];

    /// <summary>
    /// HttpListener needs a definite port in its prefix, so a short-lived listener on port 0 has
    /// the system name a free one and gives it back on return.
    /// </summary>
    private static int FreePort()
    {
        using var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
