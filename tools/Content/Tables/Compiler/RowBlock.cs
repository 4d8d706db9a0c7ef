namespace Zelk.Content.Rows;

/// <summary>A piece of a recipe: rows of one table, listed by hand, repeated over ranges, or both.</summary>
/// <param name="Table">
/// Its row class, `names` for names that formulas may use everywhere, or `texts` for the first text id of columns whose texts
/// stand in the recipes: a row's text has that number plus the row's id.
/// </param>
/// <param name="Place">File and line, for messages.</param>
public sealed record RowBlock(string Table, string Place)
{
    /// <summary>The feature that the recipe is named after.</summary>
    public string Feature => Place[..Place.IndexOf('.')];

    /// <summary>`repeat name in from..to`: the whole list of rows once for each number.</summary>
    public List<RowLoop> Repeats { get; } = [];

    /// <summary>`each name in from..to`: every listed row once for each number.</summary>
    public List<RowLoop> Loops { get; } = [];

    /// <summary>`where condition`: a formula; rows for which it is 0 are left out.</summary>
    public string? Condition { get; set; }

    /// <summary>`Name = value`, for every row of the block.</summary>
    public Dictionary<string, string> Common { get; } = [];

    public List<string> Header { get; } = [];

    public List<ListedRow> Rows { get; } = [];
}

/// <summary>A range of numbers that rows run over; its ends are formulas.</summary>
public sealed record RowLoop(string Name, string From, string To);

/// <summary>A line of cells below a block's header.</summary>
public sealed record ListedRow(string[] Cells, string Place);
