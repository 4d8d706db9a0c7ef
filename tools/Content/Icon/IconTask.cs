/*
 * Draws the icon recipes through Studio and packs the pictures into one .ico file below
 * src/Desktop. Run hands the drawn pictures to Write, which puts down a fixed head, one entry for
 * each picture and then the PNG bytes in the same order. Without the icon packages the old icon
 * stays and the task still counts as done.
 */
using Zelk.Content.Sprites;

namespace Zelk.Content.Icon;

/// <summary>Draws the picture that the program and its window have in every size that systems ask for.</summary>
public sealed class IconTask : IContentTask
{
    public string Verb => "icon";

    public string Summary => "draws the program's own picture";

    public int Order => 15;

    public bool Run(ContentFolder content)
    {
        if (ArtPackages.Open() is not { } packages)
        {
            Console.WriteLine($"  left as it is: {ArtPackages.Setting} names no folder with the icon packages (docs/content.md)");
            return true;
        }
        var studio = new Studio(content, packages);
        var pictures = SpriteRecipe.ReadFile(Path.Combine(content.Recipes, "Icon", "Zelk.txt"))
            .Select(recipe => studio.Draw(recipe with { Width = recipe.Width / Plate.Density, Height = recipe.Height / Plate.Density })).ToList();
        Write(Path.Combine(content.Root, "..", "src", "Desktop", "Zelk.ico"), pictures);
        Console.WriteLine($"  {pictures.Count} sizes");
        return true;
    }

    // A list of the pictures, then each as a PNG file.
    private static void Write(string path, List<Pixels> pictures)
    {
        const int HeadLength = 6, EntryLength = 16;
        const short Icon = 1, Planes = 1, BitsPerPixel = 32;
        // Encoded before the file is opened: the entries need the lengths, and a failure in
        // encoding leaves the old icon as it was.
        var files = pictures.Select(AtlasFile.Encode).ToList();
        using var file = new BinaryWriter(File.Create(path));
        file.Write((short)0);
        file.Write(Icon);
        file.Write((short)files.Count);
        // Where the first picture's bytes begin, counted from the file's start: with 3 pictures 6
        // + 16 * 3 = 54.
        var place = HeadLength + EntryLength * files.Count;
        foreach (var (picture, bytes) in pictures.Zip(files))
        {
            // 256 doesn't fit and is written as 0.
            file.Write((byte)picture.Width);
            file.Write((byte)picture.Height);
            file.Write((short)0);
            file.Write(Planes);
            file.Write(BitsPerPixel);
            file.Write(bytes.Length);
            file.Write(place);
            place += bytes.Length;
        }
        foreach (var bytes in files)
            file.Write(bytes);
    }
}
