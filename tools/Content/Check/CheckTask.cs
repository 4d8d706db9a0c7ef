/*
 * Checks the content in two steps and returns false if it finds a fault. Stale tables end the run
 * at once, since the later checks depend on their rows. Otherwise the findings on rooms, atlases,
 * content and templates go into one list, which is split by Folder: those without one are faults,
 * those with one are only reported as still missing.
 */
using Zelk.Content.Checks;
using Zelk.Content.Rooms;
using Zelk.Content.Rows;
using Zelk.Content.Sprites;

namespace Zelk.Content;

/// <summary>Lists everything in the content that names something which isn't there, or that the game couldn't use.</summary>
public sealed class CheckTask : IContentTask
{
    public string Verb => "check";

    public string Summary => "every reference between tables, texts and assets, and every template";

    public int Order => 1000;

    public bool Run(ContentFolder content)
    {
        // After a merge they may not even be readable, and nothing that names their rows could be told from a fault.
        if (StaleTables(content) is { Count: > 0 } stale)
        {
            foreach (var table in stale)
                Console.WriteLine("  " + table);
            return false;
        }

        List<Finding> findings = [.. StaleRooms(content), .. StaleAtlases(content), .. ContentCheck.Run(content.Root), .. TemplateCheck.Run(knowsWindow: false)];
        foreach (var fault in findings.Where(finding => finding.Folder == null))
            Console.WriteLine("  " + fault);

        // An asset that several rows of a table lack is listed once for that table.
        foreach (var missing in findings.Where(finding => finding.Folder != null).GroupBy(finding => (finding.Folder, finding.Table)))
            Console.WriteLine($"  still missing in {missing.Key.Folder}, for {missing.Key.Table}: {string.Join(", ", missing.Select(finding => finding.Problem).Distinct())}");

        // What is still to come is no fault.
        return findings.All(finding => finding.Folder != null);
    }

    /// <summary>
    /// Names are compared as sets, so their order in the atlas doesn't matter. A missing atlas
    /// counts as an empty one and is reported as soon as its recipe has a sprite.
    /// </summary>
    private static IEnumerable<Finding> StaleAtlases(ContentFolder content) =>
        from recipe in SpritesTask.Recipes(content)
        let page = Path.GetFileNameWithoutExtension(recipe)
        let atlas = content.PathOf("sprites", page + ".atlas")
        let drawn = File.Exists(atlas) ? File.ReadLines(atlas).Skip(1).Select(line => line.Split(' ')[0]).ToHashSet() : []
        where !drawn.SetEquals(SpriteRecipe.ReadFile(recipe).Select(sprite => sprite.Name))
        select new Finding(page, 0, "", "lacks sprites of its recipe, or has others: run the verb `sprites`");

    private static IEnumerable<Finding> StaleRooms(ContentFolder content) =>
        RoomMaps.Stale(content).Select(static map => new Finding(map, 0, "", "differs from its layout: run the verb `rooms`"));

    private static List<Finding> StaleTables(ContentFolder content)
    {
        try
        {
            // The list is filled inside the `try`; a query returned unread would throw its
            // RecipeException later, past the `catch`.
            return [.. TableFiles.Stale(content, new RowBook(content.Recipes)).Select(name => new Finding(name, 0, "", "differs from its recipe: run the verb `tables`"))];
        }
        catch (RecipeException fault)
        {
            return [new Finding("tables", 0, "", fault.Message)];
        }
    }
}
