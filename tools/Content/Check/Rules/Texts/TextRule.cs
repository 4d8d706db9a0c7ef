/*
 * Checks first that the texts named by rows exist, then that the texts themselves are complete.
 * Columns of texts are found by their NamesAttribute; the names of attributes have no such column
 * and are found by adding a fixed number to the row's ID. Each text is then compared with its own
 * first language, which serves as the measure for the places of values.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Zelk.Content.Rows;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Every text that rows name exists, and every text says the same in all languages: its places for values agree.</summary>
public sealed partial class TextRule : IRule
{
    /// <summary>
    /// Added to an attribute's ID to get the text of its name: attribute 5 needs the text 1190005.
    /// </summary>
    private const int AttributeNames = 1190000;

    public IEnumerable<Finding> Check(GameContent content)
    {
        foreach (var (type, rows) in content.Tables)
            foreach (var column in type.GetFields().Where(column => column.GetCustomAttribute<NamesAttribute>()?.Kind == ContentKind.Text))
                foreach (var row in rows)
                    foreach (var id in ColumnIds.In(column.GetValue(row)).Where(id => !content.Texts.ContainsKey(id)))
                        yield return new Finding(type.Name, row.ID, column.Name, $"there is no text {id}");

        foreach (var row in content.Rows<AttributeTableData>().Where(row => !content.Texts.ContainsKey(AttributeNames + row.ID)))
            yield return new Finding(nameof(AttributeTableData), row.ID, "ID", $"its name, text {AttributeNames + row.ID}, is missing");

        // A language that is absent and one with an empty text are reported alike, and only a text
        // with words goes on to the comparison of places.
        foreach (var (id, words) in content.Texts)
            foreach (var language in TextBook.Languages)
                if (!words.TryGetValue(language, out var text) || text.Length == 0)
                    yield return new Finding(TableFiles.Texts, id, language, "has no words");
                else if (!Places(text).SetEquals(Places(words[TextBook.Languages[0]])))
                    yield return new Finding(TableFiles.Texts, id, language, "takes other values than the first language");
    }

    /// <summary>
    /// A set ignores order and repetition, since languages may arrange values differently: "{0} of
    /// {1}" agrees with "{1}: {0}, {0}".
    /// </summary>
    private static HashSet<string> Places(string text) => [.. Place().Matches(text).Select(match => match.Groups[1].Value)];

    /// <summary>
    /// Only the digits are captured, so "{0:N0}" and "{0}" count as the same place.
    /// </summary>
    [GeneratedRegex(@"\{(\d+)[^}]*\}")]
    private static partial Regex Place();
}
