/*
 * Reads the names below a root once, in the constructor, into one set for each top folder, which
 * `Has` then searches. Files in subfolders count for their top folder.
 */
namespace Zelk.Content.Checks;

/// <summary>The names of all assets: sprites from the atlases, everything else by its file's name.</summary>
public sealed class AssetNames
{
    public const string Sprites = "sprites";

    private readonly Dictionary<string, HashSet<string>> byFolder = [];

    public AssetNames(string root)
    {
        foreach (var folder in Directory.GetDirectories(root))
        {
            var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
            byFolder[Path.GetFileName(folder)] = Path.GetFileName(folder) == Sprites
                ? [.. files.Where(file => file.EndsWith(".atlas")).SelectMany(SpritesOf)]
                : [.. files.Select(file => Path.GetFileNameWithoutExtension(file))];
        }
    }

    /// <summary>
    /// An unknown folder has no names, and case matters.
    /// </summary>
    public bool Has(string folder, string name) => byFolder.TryGetValue(folder, out var names) && names.Contains(name);

    /// <summary>
    /// The first line of an atlas names no sprite; on the others the name ends at the first space.
    /// </summary>
    private static IEnumerable<string> SpritesOf(string atlas) => File.ReadLines(atlas).Skip(1).Select(line => line.Split(' ')[0]);
}
