/*
 * Puts two files into a temporary bundle folder and fetches them through the server as a client
 * would: first the address, then the list, then each file named in it. Every line of the list is
 * built again from the downloaded bytes and compared.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class FileListTests : ServerTest
{
    /// <summary>
    /// Initialisers of a derived class run before the base constructor, so the folder exists even
    /// if Options is read there.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    private protected override LocalServerOptions Options => base.Options with { BundleFolder = folder };

    [Fact]
    public async Task The_file_list_names_what_each_bundle_holds()
    {
        File.WriteAllText(Path.Combine(folder, "heroes"), "a bundle");
        File.WriteAllText(Path.Combine(folder, "assetBundleIni.txt"), "an index");
        var client = Client();
        var hotpatch = (await client.Post("/kesmirot/login/examine/check")).GetProperty("data").GetProperty("hotpatch")[0];
        var root = hotpatch.GetProperty("url").GetString() + "/Linux/AssetBundle/";

        // The first line is no file entry and is skipped. The bundle is also offered as a zip,
        // which nobody put into the folder, but the index is not.
        var lines = (await Get("versionInfo.txt")).Split('\n')[1..];
        Assert.Equal(["assetBundleIni.txt", "heroes", "heroes.zip"], lines.Select(line => line.Split('|')[0]));
        foreach (var line in lines)
            Assert.Equal(line, await Describe(line.Split('|')[0]));
        await using var zip = await (await client.Get(root + "heroes.zip")).Content.ReadAsStreamAsync();
        using var reader = new StreamReader(new ZipArchive(zip).GetEntry("heroes")!.Open());
        Assert.Equal("a bundle", reader.ReadToEnd());

        async Task<string> Get(string name) => await (await client.Get(root + name)).Content.ReadAsStringAsync();
        async Task<string> Describe(string name)
        {
            // A line is name, MD5 in small letters and length, so the one for heroes ends in 8,
            // the length of its text. A zip must come out the same on each request, or its line
            // would not match.
            var bytes = await (await client.Get(root + name)).Content.ReadAsByteArrayAsync();
            return $"{name}|{Convert.ToHexStringLower(MD5.HashData(bytes))}|{bytes.Length}";
        }
    }

    public override void Dispose()
    {
        // The base class is disposed first, so that nothing it holds still uses the folder when it
        // is deleted.
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
