using Zelk.Graphics;

namespace Zelk.Assets;

/// <summary>The content shipped with the game, by path without ending.</summary>
public static class BuiltInAssets
{
    private static IAssetFiles? files;
    private static IAssetFiles? shipped;

    /// <summary>The game's own content folder, whatever <see cref="Files"/> was set to.</summary>
    internal static IAssetFiles Shipped => shipped ??= new FolderFiles(Folder);

    public static IAssetFiles Files
    {
        get => files ?? Shipped;
        set => files = value;
    }

    /// <summary>Where the game's own content lies: beside the program, or in the repository while developing.</summary>
    public static string Folder => field ??= FindRoot();

    /// <summary>Reads the asset anew at each call; callers keep what they load. Null when there is none.</summary>
    /// <param name="path">Folder and name without the ending; a sprite's folder is its atlas.</param>
    /// <param name="type">The asset's type, or a component's type for a template that has it.</param>
    public static object? Load(string path, Type type)
    {
        if (type == typeof(Sprite))
        {
            var slash = path.LastIndexOf('/');
            return slash < 0 ? null : AtlasOf(path[..slash])?.Find(path[(slash + 1)..]);
        }
        return AssetReading.Read(Files, path, type);
    }

    public static T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    private static SpriteAtlas? AtlasOf(string path) => (SpriteAtlas?)AssetLookup.Find(path[(path.LastIndexOf('/') + 1)..], typeof(SpriteAtlas));

    private static string FindRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var content = Path.Combine(folder.FullName, "content");
            if (Directory.Exists(content)) return content;
        }
        throw new DirectoryNotFoundException("The folder \"content\" is missing beside the program.");
    }
}
