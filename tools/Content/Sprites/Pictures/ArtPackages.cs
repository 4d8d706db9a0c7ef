using System.Text.Json;

namespace Zelk.Content.Sprites;

/// <summary>The vector pictures of the two icon packages, fetched by whoever draws the sprites anew.</summary>
internal sealed class ArtPackages
{
    /// <summary>Names the folder "node_modules" that holds the packages.</summary>
    public const string Setting = "ZELK_ART";

    private readonly Dictionary<string, JsonElement> sets = [];

    private ArtPackages(string folder)
    {
        foreach (var set in new[] { "fluent-emoji", "game-icons" })
            sets[set] = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "@iconify-json", set, "icons.json"))).RootElement;
    }

    /// <summary>The folder with the packages; null when this machine has none.</summary>
    public static string? Folder =>
        Environment.GetEnvironmentVariable(Setting) is { Length: > 0 } folder && Directory.Exists(folder) ? folder : null;

    public static ArtPackages? Open() => Folder is { } folder ? new ArtPackages(folder) : null;

    /// <summary>The picture as an SVG document; null when the set has none of that name.</summary>
    public string? Find(string set, string name)
    {
        var root = sets[set];
        if (!root.GetProperty("icons").TryGetProperty(name, out var icon))
        {
            if (!root.TryGetProperty("aliases", out var aliases) || !aliases.TryGetProperty(name, out var alias)) return null;
            return Find(set, alias.GetProperty("parent").GetString()!);
        }
        var size = root.GetProperty("width").GetInt32();
        return $"""<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 {size} {size}" width="{size}" height="{size}" color="#fff">{icon.GetProperty("body").GetString()}</svg>""";
    }
}
