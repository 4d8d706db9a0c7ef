/*
 * Searches the templates line by line for textID attributes and reports numbers that no text has.
 */
using System.Text.RegularExpressions;

namespace Zelk.Content.Checks;

/// <summary>The texts that templates give their labels exist.</summary>
public sealed partial class LabelRule : IRule
{
    /// <summary>
    /// The finding carries the line number, counted from 1, in place of a row id.
    /// </summary>
    public IEnumerable<Finding> Check(GameContent content) =>
        from path in content.Templates
        from line in File.ReadLines(path).Index()
        from Match label in Label().Matches(line.Item)
        let id = int.Parse(label.Groups[1].Value)
        where !content.Texts.ContainsKey(id)
        select new Finding(Path.GetFileName(path), line.Index + 1, "textID", $"there is no text {id}");

    /// <summary>
    /// Nine digits at most keep int.Parse within range; a longer number doesn't match at all.
    /// </summary>
    [GeneratedRegex(@"\btextID=""(\d{1,9})""", RegexOptions.IgnoreCase)]
    private static partial Regex Label();
}
