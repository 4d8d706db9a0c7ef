/*
 * Looks by reflection for fields marked with RefersToAttribute and reports each id in them that
 * the target's column doesn't hold.
 */
using System.Reflection;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>The ids of columns that refer to a table stand there.</summary>
public sealed class ReferenceRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content)
    {
        // The known ids by target table and column. Many columns may refer to the same target, and
        // its rows are then read only once.
        var known = new Dictionary<(Type, string), HashSet<int>>();
        foreach (var (type, rows) in content.Tables)
            foreach (var column in type.GetFields())
            {
                if (column.GetCustomAttribute<RefersToAttribute>() is not { } target)
                    continue;
                // When the target is new, ids is filled and stored in the same step, so it is set
                // on both ways to the loop below.
                if (!known.TryGetValue((target.RowType, target.Column), out var ids))
                    known.Add((target.RowType, target.Column), ids = IdsOf(content, target));
                foreach (var row in rows)
                    foreach (var id in ColumnIds.In(column.GetValue(row)).Where(id => !ids.Contains(id)))
                        yield return new Finding(type.Name, row.ID, column.Name, $"{target.RowType.Name} has no {target.Column} {id}");
            }
    }

    /// <summary>
    /// The target column must be a public field of type int, as it is found by name and its values
    /// are unboxed.
    /// </summary>
    private static HashSet<int> IdsOf(GameContent content, RefersToAttribute target)
    {
        var column = target.RowType.GetField(target.Column)!;
        return [.. content.Tables[target.RowType].Select(row => (int)column.GetValue(row)!)];
    }
}
