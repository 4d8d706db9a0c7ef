using System.Text;
using Zelk.Animation;
using Zelk.Graphics;
using Zelk.Graphics.Models;
using Zelk.Objects;
using Zelk.Sounds;
using Zelk.Templates;

namespace Zelk.Assets;

/// <summary>What a reader gets to make an asset from: the files it may look into and where the asset lies.</summary>
/// <param name="Files">The folder or archive.</param>
/// <param name="Path">The asset's own file.</param>
/// <param name="Name">The asset's name.</param>
public readonly record struct AssetPlace(IAssetFiles Files, string Path, string Name)
{
    public byte[] Bytes => Files.Read(Path) ?? throw new FileNotFoundException("There is no content file " + Path);

    /// <summary>The files the asset lies in; most have one.</summary>
    public IEnumerable<AssetPlace> Parts
    {
        get
        {
            foreach (var part in AssetParts.Of(Files, Path))
                yield return this with { Path = part };
        }
    }

    public string Text => Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');
}

/// <summary>A kind of asset: its type, the name that asset indexes give it, the files that hold it and how they are read.</summary>
public sealed record AssetKind(string TypeName, Type Type, string[] Endings, Func<AssetPlace, object?> Read)
{
    private static readonly AssetKind[] Kinds =
    [
        new("GameObject", typeof(SceneObject), [".xml"], place => TemplateBuilder.Build(place)),
        new("TextAsset", typeof(TextAsset), [".json", ".txt", ".xml"], TextAsset.Read),
        new("SpriteAtlas", typeof(SpriteAtlas), [".atlas"], SpriteAtlas.Read),
        new("Material", typeof(Material), [".material"], MaterialFile.Read),
        new("Texture", typeof(Texture), [".png", ".jpg"], TextureFile.Read),
        new("AudioClip", typeof(AudioClip), [".ogg", ".wav", ".mp3"], AudioClip.Read),
        new("ClipSet", typeof(ClipSet), [".clips"], ClipFile.Read),
        new("AnimationCurveAsset", typeof(AnimationCurveAsset), [".curve"], AnimationCurveAsset.Read),
        new("Mesh", typeof(Mesh), [".obj", ".glb", ".gltf"], place => place.Path.EndsWith(".obj", StringComparison.Ordinal) ? ObjFile.Read(place) : GltfFile.Read(place)),
        new("Texture2D", typeof(Texture), [".png", ".jpg"], TextureFile.Read),
    ];

    /// <summary>The kind that serves requests for a type: templates serve components too.</summary>
    public static AssetKind? Of(Type type)
    {
        foreach (var kind in Kinds)
            if (kind.Type == type)
                return kind;
        return type.IsAssignableTo(typeof(Component)) ? Of(typeof(SceneObject)) : null;
    }

    /// <summary>The name that asset indexes use for a type.</summary>
    public static string NameOf(Type type) => type == typeof(Sprite) ? "Sprite" : Of(type)?.TypeName ?? type.Name;

    /// <summary>The kinds a file can be read as.</summary>
    public static IEnumerable<AssetKind> OfFile(string path) =>
        Kinds.Where(kind => kind.Endings.Any(ending => path.EndsWith(ending, StringComparison.Ordinal)));
}
