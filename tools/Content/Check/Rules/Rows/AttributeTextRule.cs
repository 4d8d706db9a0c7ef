/*
 * Finds attribute columns by reflection, hands each text in them to the game's own parser and
 * turns the errors that the content then holds into findings.
 */
using System.Reflection;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Attributes written as text, such as "9:500", can be read.</summary>
public sealed class AttributeTextRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content)
    {
        // A column that is null in a row counts as having no texts.
        foreach (var (type, rows) in content.Tables)
            foreach (var column in type.GetFields().Where(column => column.GetCustomAttribute<NamesAttribute>()?.Kind == ContentKind.Attribute))
                foreach (var row in rows)
                    foreach (var text in (string[])(column.GetValue(row) ?? Array.Empty<string>()))
                    {
                        TableDataSystem.ParseAttributeData(text);
                        // Errors are taken after each single text, so that a finding can name the
                        // row and column just read. The parsed result itself isn't needed.
                        foreach (var error in content.TakeErrors())
                            yield return new Finding(type.Name, row.ID, column.Name, error);
                    }
    }
}
