/*
 * Reads recipe files line by line into RowBlocks. A line that starts at the margin names a table
 * and opens a block; indented lines go through Add into the block above them. Read is lazy and
 * hands a block out only when the next begins or the file ends, so the block is complete by then.
 */
using System.Text.RegularExpressions;

namespace Zelk.Content.Rows;

/// <summary>Reads the recipes of the design tables; docs/content.md shows how they are written.</summary>
public static partial class RowRecipe
{
    public const string Separator = " | ";

    public static IEnumerable<RowBlock> Read(string path)
    {
        RowBlock? block = null;
        var number = 0;
        foreach (var full in File.ReadLines(path))
        {
            number++;
            var place = $"{Path.GetFileName(path)}:{number}";
            // A comment needs a space after `//` and white space or the line's start before it, so
            // `a//b` in a cell stays.
            var line = Comment().Replace(full, "").TrimEnd();
            if (line.Length == 0)
                continue;

            if (!char.IsWhiteSpace(line[0]))
            {
                if (block != null)
                    yield return block;
                block = new RowBlock(line, place);
            }
            else if (block == null)
                throw new RecipeException(place, "A line belongs below the name of its table.");
            else
                Add(block, line.Trim(), place);
        }
        if (block != null)
            yield return block;
    }

    private static void Add(RowBlock block, string line, string place)
    {
        if (line.StartsWith('|'))
        {
            // A last cell may be empty.
            var cells = $"{line[1..]} ".Split(Separator).Select(cell => cell.Trim()).ToArray();
            // The first line of cells is the header. Later ones may be shorter, and RowBook treats
            // the cells they lack as not given.
            if (block.Header.Count == 0)
                block.Header.AddRange(cells);
            else if (cells.Length <= block.Header.Count)
                block.Rows.Add(new ListedRow(cells, place));
            else
                throw new RecipeException(place, $"{cells.Length} cells under {block.Header.Count} columns.");
        }
        else if (line.StartsWith("each ") || line.StartsWith("repeat "))
        {
            // One line may hold several ranges with commas between them; its first letter tells
            // `each` from `repeat`.
            foreach (Match loop in Loop().Matches(line))
                (line[0] == 'e' ? block.Loops : block.Repeats).Add(new RowLoop(loop.Groups[1].Value, loop.Groups[2].Value, loop.Groups[3].Value));
        }
        else if (line.StartsWith("where "))
            block.Condition = line["where ".Length..];
        else if (Assignment().Match(line) is { Success: true } match)
            block.Common[match.Groups[1].Value] = match.Groups[2].Value;
        else
            throw new RecipeException(place, $"'{line}' is no row, no range and no value.");
    }

    [GeneratedRegex(@"(^|\s+)// .*$")]
    private static partial Regex Comment();

    /// <summary>
    /// The end of a range runs to the next comma, so a formula there can't contain one.
    /// </summary>
    [GeneratedRegex(@"(\w+) in ([^.,]+)\.\.([^,]+)")]
    private static partial Regex Loop();

    /// <summary>
    /// Names may hold dots, which the `Class.Column` keys below `texts` need; the value may be
    /// empty.
    /// </summary>
    [GeneratedRegex(@"^([\w.]+) =\s*(.*)$")]
    private static partial Regex Assignment();
}
