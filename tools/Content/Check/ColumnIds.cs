using System.Collections;
using GameFramework;

namespace Zelk.Content.Checks;

/// <summary>Finds the ids in a column's value, however its lists and records nest.</summary>
public static class ColumnIds
{
    /// <returns>The ids from 1 on; lower ones name nothing.</returns>
    public static IEnumerable<int> In(object? value) => value switch
    {
        int id => id > 0 ? [id] : [],
        IDCount entry => In(entry.id),
        IDIntValue entry => In(entry.id),
        // Its own id is a number of draws.
        IDTripleValue entry => In(entry.value),
        IEnumerable list and not string => list.Cast<object?>().SelectMany(In),
        _ => [],
    };
}
