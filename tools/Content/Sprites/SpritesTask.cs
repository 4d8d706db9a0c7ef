/*
 * Goes through the recipes by name and hands each one's sprites to one shared Studio, which says
 * whether the page had to be written. ZELK_ATLAS, page names parted by commas, narrows the run. An
 * unknown page stops it before anything is drawn; a page that lacks its packages stops it midway,
 * and pages written before that stay.
 */
namespace Zelk.Content.Sprites;

/// <summary>Draws every page of the atlases from its recipe.</summary>
public sealed class SpritesTask : IContentTask
{
    public string Verb => "sprites";

    public string Summary => "draws the atlases from their recipes";

    public int Order => 10;

    public bool Run(ContentFolder content)
    {
        var packages = ArtPackages.Open();
        var only = Environment.GetEnvironmentVariable("ZELK_ATLAS")?.Split(',');
        // Without packages a run over all pages does nothing and still succeeds; one with named
        // pages goes on, as these may need none.
        if (packages == null && only == null)
        {
            Console.WriteLine($"  left as they are: {ArtPackages.Setting} names no folder with the icon packages (docs/content.md)");
            return true;
        }
        // Compares with the recipes' file names and tells the first name that has none.
        if (only?.Except(Recipes(content).Select(Path.GetFileNameWithoutExtension)).FirstOrDefault() is { } unknown)
        {
            Console.WriteLine($"  there is no page {unknown}");
            return false;
        }
        var studio = new Studio(content, packages);
        foreach (var recipe in Recipes(content))
        {
            var page = Path.GetFileNameWithoutExtension(recipe);
            if (only != null && !only.Contains(page)) continue;
            // Own drawings and toys need no package.
            if (packages == null && File.ReadAllText(recipe).Contains("fluent:"))
            {
                Console.WriteLine($"  {page} needs the icon packages: {ArtPackages.Setting} names no folder with them (docs/content.md)");
                return false;
            }
            var sprites = SpriteRecipe.ReadFile(recipe);
            var path = content.PathOf("sprites", page);
            if (studio.Draw(path, sprites))
                Console.WriteLine($"  {page}: {sprites.Count} sprites, {new FileInfo(path + ".png").Length / 1024} KB");
        }
        return true;
    }

    /// <summary>The recipes of all pages, which are named after them.</summary>
    internal static IEnumerable<string> Recipes(ContentFolder content) =>
        Directory.GetFiles(Path.Combine(content.Recipes, "Sprites", "Recipes"), "*.txt").Order(StringComparer.Ordinal);
}
