/*
 * Tries the endings of the type's kind in their listed order, so the first ending that has files
 * decides which are read.
 */
using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Assets;

/// <summary>Finds the file that holds an asset and reads it.</summary>
internal static class AssetReading
{
    public static object? Read(IAssetFiles files, string path, Type type)
    {
        if (AssetKind.Of(type) is not { } kind) return null;
        using var delay = Delays.Of("reading", path);
        foreach (var ending in kind.Endings)
        {
            if (AssetParts.Of(files, path + ending).Length == 0) continue;
            var asset = kind.Read(new(files, path + ending, path[(path.LastIndexOf('/') + 1)..]));
            // Component types are served by the template kind, so the first matching component is
            // picked, or null if there is none.
            return asset is SceneObject template && type != typeof(SceneObject)
                ? template.Components.FirstOrDefault(type.IsInstanceOfType)
                : asset;
        }
        return null;
    }
}
