/*
 * Builds the rows and texts of a recipe folder, with all the work done in the constructor. Build
 * finds a block's row class and runs its `repeat` ranges, its listed rows and its `each` ranges,
 * one inside the other. For a combination that passes the condition, Row fills an object from a
 * RowScope holding names, cells and loop numbers. Format, overflow and argument faults in a row
 * come out as a RecipeException with its place.
 */
using System.Globalization;
using System.Reflection;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Rows;

/// <summary>All rows and all texts that the recipes describe.</summary>
public sealed class RowBook
{
    private static readonly Dictionary<string, Type> RowTypes = TableCatalogue.All.ToDictionary(table => table.Name, table => table.RowType);

    private readonly Dictionary<string, string> names = [];
    private readonly Dictionary<string, int> textStarts = [];

    /// <param name="recipes">The folder with Tables and Texts.</param>
    public RowBook(string recipes)
    {
        foreach (var path in Files(recipes, "Texts", "*.txt"))
            Texts.Read(path);

        // The list is made at once because it is gone through three times, and the lazy Read would
        // open the files again each time.
        var blocks = Files(recipes, "Tables", "*.rows").SelectMany(RowRecipe.Read).ToList();
        foreach (var name in blocks.Where(block => block.Table == "names").SelectMany(block => block.Common))
            names[name.Key] = name.Value;
        foreach (var start in blocks.Where(block => block.Table == "texts").SelectMany(block => block.Common))
            textStarts[start.Key] = int.Parse(start.Value, CultureInfo.InvariantCulture);
        // Rows wait until the names and text starts of the whole folder are known, so a recipe may
        // use those of a later file.
        foreach (var block in blocks.Where(block => block.Table is not ("names" or "texts")))
            Build(block);
    }

    /// <summary>The rows of each table in file order.</summary>
    public Dictionary<Type, List<TableDataBase>> Tables { get; } = [];

    public TextBook Texts { get; } = new();

    /// <summary>
    /// Ordinal order keeps the order of files, and so of rows, independent of the machine's
    /// language.
    /// </summary>
    private static IEnumerable<string> Files(string recipes, string folder, string pattern) =>
        Directory.GetFiles(Path.Combine(recipes, folder), pattern).Order(StringComparer.Ordinal);

    private void Build(RowBlock block)
    {
        if (!RowTypes.TryGetValue(block.Table, out var type))
            throw new RecipeException(block.Place, $"There is no table '{block.Table}'.");
        if (!Tables.TryGetValue(type, out var rows))
            Tables.Add(type, rows = []);

        // A block without a header still makes rows from its common values and ranges, as if it
        // had one listed row without cells.
        var listed = block.Header.Count > 0 ? block.Rows : [new ListedRow([], block.Place)];
        Run(block.Repeats, new RowScope(names), repeat =>
        {
            foreach (var (index, row) in listed.Index())
            {
                try
                {
                    var cells = Scope(block, row, repeat);
                    cells.Loops["row"] = index + 1;
                    Run(block.Loops, cells, scope =>
                    {
                        if (block.Condition == null || Formula.Evaluate(block.Condition, scope) != 0)
                            rows.Add(Row(type, scope, block.Feature));
                    });
                }
                catch (Exception fault) when (fault is FormatException or OverflowException or ArgumentException)
                {
                    throw new RecipeException(row.Place, fault.Message);
                }
            }
        });
    }

    private RowScope Scope(RowBlock block, ListedRow row, RowScope repeat)
    {
        var scope = new RowScope(names);
        foreach (var (name, number) in repeat.Loops)
            scope.Loops[name] = number;
        foreach (var (name, value) in block.Common)
            scope.Cells[name] = value;
        // Cells are laid over the common values; where a cell is empty or missing, the common
        // value stands.
        foreach (var (name, value) in block.Header.Zip(row.Cells).Where(cell => cell.Second.Length > 0))
            scope.Cells[name] = value;
        return scope;
    }

    private static void Run(List<RowLoop> loops, RowScope scope, Action<RowScope> build, int depth = 0)
    {
        if (depth == loops.Count)
        {
            build(scope);
            return;
        }

        // Ends are computed after the outer loops have set their numbers, so `each a in 1..3, b in
        // a..3` gives 3 + 2 + 1 = 6 rows. The scope is one object changed in place, so `build`
        // must use it at once.
        var last = Formula.Evaluate(loops[depth].To, scope);
        for (var number = Formula.Evaluate(loops[depth].From, scope); number <= last; number++)
        {
            scope.Loops[loops[depth].Name] = number;
            Run(loops, scope, build, depth + 1);
        }
        scope.Loops.Remove(loops[depth].Name);
    }

    private TableDataBase Row(Type type, RowScope scope, string feature)
    {
        var row = (TableDataBase)Activator.CreateInstance(type)!;
        var reader = new CellReader(scope);
        // The id is set before the other columns because their texts are added with it.
        row.ID = (int)scope.Number(nameof(TableDataBase.ID));
        foreach (var column in RowColumns.Of(type).Where(column => column.Name != nameof(TableDataBase.ID)))
        {
            // A column without a cell gets its empty value. A text column for which Split returns
            // null is read like the others.
            if (!scope.Cells.TryGetValue(column.Name, out var text))
                column.SetValue(row, RowColumns.Empty(column));
            else if (column.GetCustomAttribute<NamesAttribute>()?.Kind == ContentKind.Text && TextBook.Split(scope.Fill(text)) is { } texts)
                column.SetValue(row, Texts.Add(feature, TextStart(column), row.ID, texts));
            else
                column.SetValue(row, reader.Read(text, column.FieldType));
        }
        return row;
    }

    private int TextStart(FieldInfo column)
    {
        // This must equal the key written below `texts`; for an inherited column it begins with
        // the class that declares it.
        var name = $"{column.DeclaringType!.Name}.{column.Name}";
        return textStarts.TryGetValue(name, out var start) ? start : throw new FormatException($"No recipe says below `texts` where those of {name} begin.");
    }
}
