using System.Text;
using Zelk.Frames;
using Zelk.Graphics;

namespace Zelk.Assets;

/// <summary>
/// Where templates get the assets they name. By itself it knows the built-in content by name;
/// the game puts its own lookup here, which prefers updated content.
/// </summary>
public static class AssetLookup
{
    private static readonly Dictionary<(string, Type), object?> Cache = [];
    private static Dictionary<(string Name, string TypeName), string>? index;

    static AssetLookup() => Statics.Register(typeof(AssetLookup), () =>
    {
        Find = FindBuiltIn;
        Cache.Clear();
        index = null;
    });

    /// <returns>The one shared instance of the asset, or null when there is none of that name and type.</returns>
    public static Func<string, Type, object?> Find { get; set; } = FindBuiltIn;

    public static T? Get<T>(string name) where T : class => (T?)Find(name, typeof(T));

    /// <summary>Every asset of a set of files as an index lists it: name, type name and folder. A sprite's folder is its atlas.</summary>
    /// <exception cref="InvalidDataException">Two files hold assets of one name and type, so that one would silently replace the other.</exception>
    public static IEnumerable<(string Name, string TypeName, string Folder)> List(IAssetFiles files)
    {
        var found = new Dictionary<(string Name, string TypeName), string>();
        foreach (var path in files.Paths.Order(StringComparer.Ordinal))
        {
            var whole = AssetParts.WholeOf(path);
            var slash = path.LastIndexOf('/');
            var folder = slash < 0 ? "" : path[..slash];
            var name = Path.GetFileNameWithoutExtension(whole);
            foreach (var kind in AssetKind.OfFile(path))
                if (found.TryAdd((name, kind.TypeName), path))
                    yield return (name, kind.TypeName, folder);
                else if (found[(name, kind.TypeName)] is var other && AssetParts.WholeOf(other) != whole)
                    throw new InvalidDataException($"{other} and {path} are both called {name}: rename one.");
            if (!path.EndsWith(".atlas", StringComparison.Ordinal)) continue;
            foreach (var sprite in SpriteAtlas.NamesOn(new(files, path, name)))
                if (found.TryAdd((sprite, whole), path))
                    yield return (sprite, "Sprite", folder + "/" + name);
                else
                    throw new InvalidDataException($"{found[(sprite, whole)]} and {path} both have a sprite {sprite}: rename one.");
        }
    }

    /// <summary>The same as the text of an index: a line name|type|folder for each asset. Of several sprites with one name the first counts.</summary>
    public static string IndexOf(IAssetFiles files)
    {
        var text = new StringBuilder();
        foreach (var (name, typeName, folder) in List(files).DistinctBy(static asset => (asset.Name, asset.TypeName)))
            text.Append(name).Append('|').Append(typeName).Append('|').Append(folder).Append('\n');
        return text.ToString();
    }

    private static object? FindBuiltIn(string name, Type type)
    {
        if (Cache.TryGetValue((name, type), out var known)) return known;
        index ??= BuildIndex();
        // "Atlas/Sprite" names a sprite of one atlas where several have one of that name.
        var slash = name.LastIndexOf('/');
        object? found = null;
        if (slash > 0 && type == typeof(Sprite))
            found = ((SpriteAtlas?)FindBuiltIn(name[..slash], typeof(SpriteAtlas)))?.Find(name[(slash + 1)..]);
        else if (index.TryGetValue((name, AssetKind.NameOf(type)), out var folder))
            found = BuiltInAssets.Load(folder.Length == 0 ? name : folder + "/" + name, type);
        return Cache[(name, type)] = found;
    }

    private static Dictionary<(string, string), string> BuildIndex()
    {
        var built = new Dictionary<(string, string), string>();
        foreach (var (name, typeName, folder) in List(BuiltInAssets.Files))
            built.TryAdd((name, typeName), folder);
        return built;
    }
}
