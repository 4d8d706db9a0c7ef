namespace Zelk.Content.Sprites;

/// <summary>Draws every atlas from its recipe.</summary>
public sealed class SpritesTask : IContentTask
{
    public string Verb => "sprites";

    public string Summary => "draws the atlases from their recipes";

    public int Order => 10;

    public bool Run(ContentFolder content)
    {
        if (ArtPackages.Open() is not { } packages)
        {
            Console.WriteLine($"  left as they are: {ArtPackages.Setting} names no folder with the icon packages (docs/content.md)");
            return true;
        }
        var folder = Path.Combine(content.Root, "..", "tools", "Content", "Sprites", "Recipes");
        var studio = new Studio(packages, Path.Combine(folder, "Drawings"), content.PathOf("fonts", "ZelkTitle.ttf"));
        var only = Environment.GetEnvironmentVariable("ZELK_ATLAS");
        foreach (var recipe in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            var atlas = Path.GetFileNameWithoutExtension(recipe);
            if (only != null && !only.Split(',').Contains(atlas)) continue;
            var sprites = studio.Draw(SpriteRecipe.ReadFile(recipe));
            var path = content.PathOf("sprites", atlas);
            AtlasFile.Write(path, sprites);
            Console.WriteLine($"  {atlas}: {sprites.Count} sprites, {new FileInfo(path + ".png").Length / 1024} KB");
        }
        return true;
    }
}
