using System.Text.Json;

namespace Zelk.Content.Sprites;

/// <summary>The vector pictures of the icon package, fetched by whoever draws the sprites anew.</summary>
internal sealed class ArtPackages
{
    /// <summary>Names the folder "node_modules" that holds the packages.</summary>
    public const string Setting = "ZELK_ART";

    private readonly JsonElement icons;

    private ArtPackages(string folder) =>
        icons = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "@iconify-json", "fluent-emoji", "icons.json"))).RootElement;

    /// <summary>The folder with the packages; null when this machine has none.</summary>
    public static string? Folder =>
        Environment.GetEnvironmentVariable(Setting) is { Length: > 0 } folder && Directory.Exists(folder) ? folder : null;

    public static ArtPackages? Open() => Folder is { } folder ? new ArtPackages(folder) : null;

    /// <summary>The picture as an SVG document; null when there is none of that name.</summary>
    public string? Find(string name)
    {
        if (!icons.GetProperty("icons").TryGetProperty(name, out var icon)) return null;
        var size = icons.GetProperty("width").GetInt32();
        return $"""<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 {size} {size}" width="{size}" height="{size}">{icon.GetProperty("body").GetString()}</svg>""";
    }
}
