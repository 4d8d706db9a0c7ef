/*
 * Brings content/tables in line with the recipes: it reads them into a RowBook, has TableFiles
 * describe the files and name those that differ, then writes or deletes just these. False means
 * that a recipe failed, before any file was touched, or that a table of the catalogue has no rows.
 */
using Zelk.Content.Rows;
using Zelk.Tables;

namespace Zelk.Content;

/// <summary>Makes the design tables and the player's texts from their recipes.</summary>
public sealed class TablesTask : IContentTask
{
    public string Verb => "tables";

    public string Summary => "design tables and texts from tools/Content/Tables and Texts";

    public int Order => 10;

    public bool Run(ContentFolder content)
    {
        RowBook book;
        try
        {
            book = new RowBook(content.Recipes);
        }
        catch (RecipeException fault)
        {
            Console.WriteLine("  " + fault.Message);
            return false;
        }

        var missing = TableCatalogue.All.Where(table => !book.Tables.ContainsKey(table.RowType)).Select(table => table.Name).ToList();
        var files = TableFiles.Describe(book);
        // A stale name that isn't described exists only in the folder, so its file goes.
        foreach (var stale in TableFiles.Stale(content, book))
            if (files.TryGetValue(stale, out var text))
                File.WriteAllText(content.PathOf("tables", stale), text);
            else
                File.Delete(content.PathOf("tables", stale));
        Console.WriteLine($"  {book.Tables.Count} tables, {book.Tables.Sum(table => table.Value.Count)} rows");
        foreach (var name in missing)
            Console.WriteLine("  no rows for " + name);
        // Missing tables fail the task only here, after the other files are written.
        return missing.Count == 0;
    }
}
