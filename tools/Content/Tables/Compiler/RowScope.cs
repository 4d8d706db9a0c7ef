using System.Globalization;
using System.Text.RegularExpressions;

namespace Zelk.Content.Rows;

/// <summary>What the names in the cells of one row stand for: a range's current number, another cell, or a name known everywhere.</summary>
public sealed partial class RowScope(IReadOnlyDictionary<string, string> names) : IScope
{
    private readonly HashSet<string> asked = [];

    public Dictionary<string, double> Loops { get; } = [];

    public Dictionary<string, string> Cells { get; } = [];

    public double Number(string name)
    {
        if (Loops.TryGetValue(name, out var number))
            return number;
        if (!Cells.TryGetValue(name, out var text) && !names.TryGetValue(name, out text))
            throw new FormatException($"Nothing is called '{name}'.");
        if (!asked.Add(name))
            throw new FormatException($"'{name}' needs its own value.");
        try
        {
            return Formula.Evaluate(Fill(text), this);
        }
        finally
        {
            asked.Remove(name);
        }
    }

    /// <summary>
    /// Fills in `{name}` with that cell's text, `{formula}` and `{=name}` with a number; `{0}` belongs to the player's texts.
    /// Inner braces come first, so that `{land{number}}` chooses among cells.
    /// </summary>
    public string Fill(string text)
    {
        var filled = Braces().Replace(text, match =>
        {
            var inner = match.Groups[1].Value;
            return Cells.TryGetValue(inner, out var cell) ? Fill(cell) : Formula.Evaluate(inner.TrimStart('='), this).ToString("0.####", CultureInfo.InvariantCulture);
        });
        return filled == text ? text : Fill(filled);
    }

    [GeneratedRegex(@"\{([^{}:]*[^{}:0-9][^{}:]*)\}")]
    private static partial Regex Braces();
}
