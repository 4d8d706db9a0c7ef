using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Zelk.Content.Sprites;

/// <summary>
/// Keeps drawn sprites in artifacts/sprites, each under a hash of everything it was drawn from: its recipe, the pictures in it
/// and the drawing code. So a new icon costs one drawing, and a changed toy those that show it.
/// </summary>
internal sealed class DrawnSprites
{
    private readonly string folder;
    private readonly PictureSource pictures;
    private readonly byte[] tools;

    public DrawnSprites(ContentFolder content, PictureSource pictures)
    {
        this.pictures = pictures;
        folder = Path.Combine(content.Root, "..", "artifacts", "sprites");
        Directory.CreateDirectory(folder);
        string[] code =
        [
            .. Directory.GetFiles(Path.Combine(content.Recipes, "Sprites"), "*.cs", SearchOption.AllDirectories).Order(StringComparer.Ordinal),
            Path.Combine(content.Root, "..", "Directory.Packages.props"),
            content.PathOf("fonts", "ZelkTitle.ttf"),
        ];
        tools = SHA256.HashData([.. code.SelectMany(file => SHA256.HashData(File.ReadAllBytes(file)))]);
    }

    /// <summary>What a sprite is drawn from, as a short text that changes with any of it.</summary>
    public string KeyOf(SpriteRecipe recipe)
    {
        var sources = string.Join('\n', recipe.Pictures.Select(pictures.SourceOf).Prepend(recipe.Text));
        return Hash([.. tools, .. Encoding.UTF8.GetBytes(sources)]);
    }

    public Pixels Get(string key, Func<Pixels> draw)
    {
        var path = Path.Combine(folder, key);
        if (File.Exists(path)) return Read(path);
        var drawn = draw();
        // Written aside first, or a run that was broken off would leave half a picture.
        var half = path + ".new";
        using (var file = new BinaryWriter(new DeflateStream(File.Create(half), CompressionLevel.Fastest)))
        {
            file.Write(drawn.Width);
            file.Write(drawn.Height);
            file.Write(drawn.Bytes);
        }
        File.Move(half, path, overwrite: true);
        return drawn;
    }

    /// <summary>Whether a page's files are still as they were written for these sprites.</summary>
    public bool IsDone(string page, string sprites) =>
        File.Exists(Mark(page)) && File.Exists(page + ".atlas") && File.Exists(page + ".png") && File.ReadAllText(Mark(page)) == StateOf(page, sprites);

    public void MarkDone(string page, string sprites) => File.WriteAllText(Mark(page), StateOf(page, sprites));

    private static Pixels Read(string path)
    {
        using var file = new BinaryReader(new DeflateStream(File.OpenRead(path), CompressionMode.Decompress));
        var pixels = new Pixels(file.ReadInt32(), file.ReadInt32());
        file.BaseStream.ReadExactly(pixels.Bytes);
        return pixels;
    }

    private static string StateOf(string page, string sprites) =>
        Hash([.. Encoding.UTF8.GetBytes(sprites), .. File.ReadAllBytes(page + ".atlas"), .. File.ReadAllBytes(page + ".png")]);

    private static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    private string Mark(string page) => Path.Combine(folder, Path.GetFileName(page) + ".done");
}
