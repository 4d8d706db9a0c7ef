using Zelk.Content.Rows;

namespace Zelk.Content;

/// <summary>The files in content/tables that the recipes describe: one for each table, and one for each feature's texts.</summary>
public static class TableFiles
{
    public const string Texts = "TextTableData";

    /// <returns>The content of each file by its name.</returns>
    /// <exception cref="RecipeException">A recipe can't be followed.</exception>
    public static Dictionary<string, string> Describe(RowBook book)
    {
        var files = book.Tables.ToDictionary(table => table.Key.Name + ".json", table => RowWriter.ToJson(table.Value));
        foreach (var feature in book.Texts.Features)
            files.Add($"{Texts}.{feature}.json", book.Texts.ToJson(feature));
        return files;
    }

    /// <returns>The names of files that lack, differ from what the recipes say, or have no recipe.</returns>
    public static IEnumerable<string> Stale(ContentFolder content, RowBook book)
    {
        var described = Describe(book);
        var shipped = Directory.GetFiles(content.PathOf("tables")).ToDictionary(path => Path.GetFileName(path), File.ReadAllText);
        return described.Keys.Union(shipped.Keys).Where(name => described.GetValueOrDefault(name) != shipped.GetValueOrDefault(name)).Order();
    }
}
