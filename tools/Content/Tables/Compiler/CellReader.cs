/*
 * Turns a cell's text into an object of a given type, with formulas computed through the scope.
 * Read picks the way by type and is called again for the elements of a list, the ends of a range
 * and the fields of a record, so these may nest. A FormatException or OverflowException thrown on
 * the way is reported by RowBook with the row's place.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;
using GameFramework;

namespace Zelk.Content.Rows;

/// <summary>
/// Turns the text of a cell into a value of its column's type: `12`, `yes`, `Gold: 500`, `1, 2, 3`, and lists of lists
/// with `;` between the inner ones. An element followed by `if` and a formula stands only where that isn't 0, `3 times 5`
/// is 5, 5, 5, and `10..30 by 10` is 10, 20, 30.
/// </summary>
public sealed class CellReader(RowScope scope)
{
    public object Read(string text, Type type)
    {
        if (type == typeof(string))
            return scope.Fill(text);
        if (type.IsArray)
            return List(text, type.GetElementType()!);
        text = scope.Fill(text);
        // Halves round away from zero, so 2.5 gives 3 and -2.5 gives -3; a result too large for an
        // int throws OverflowException instead of wrapping round.
        if (type == typeof(int))
            return checked((int)Math.Round(Formula.Evaluate(text, scope), MidpointRounding.AwayFromZero));
        if (type == typeof(float))
            return (float)Formula.Evaluate(text, scope);
        if (type == typeof(bool))
            return text == "yes" || (text == "no" ? false : throw new FormatException($"'{text}' is neither yes nor no."));
        // A member's name wins; other text is computed as a formula, and its whole part is the
        // member's number.
        if (type.IsEnum)
            return Enum.TryParse(type, text, out var member) ? member : Enum.ToObject(type, (int)Formula.Evaluate(text, scope));
        if (type == typeof(Vector3))
            return Vector(text);
        return Record(text, type);
    }

    private Array List(string text, Type type)
    {
        var values = new List<object>();
        foreach (var part in Split(scope.Fill(text), type.IsArray ? ';' : ','))
        {
            // The condition belongs to the whole part, so in a list of lists `1, 2 if level > 3;
            // 4` keeps or drops 1 and 2 together.
            var (element, condition) = part.Split(" if ") is [var before, var after] ? (before, after) : (part, null);
            if (condition != null && Formula.Evaluate(condition, scope) == 0)
                continue;
            // Only int lists know ranges; elsewhere the dots stay in the element, where Record
            // needs them for a RangeRandom.
            if (type == typeof(int) && element.Split("..") is [var first, var last])
                values.AddRange(Range(first, last));
            else if (element.Split(" times ") is [var times, var repeated])
                values.AddRange(Enumerable.Repeat(Read(repeated, type), (int)Read(times, typeof(int))));
            else
                values.Add(Read(element, type));
        }

        var list = Array.CreateInstance(type, values.Count);
        for (var i = 0; i < values.Count; i++)
            list.SetValue(values[i], i);
        return list;
    }

    private IEnumerable<object> Range(string first, string last)
    {
        // The end is included if a step lands on it: `10..35 by 10` gives 10, 20, 30. Without `by`
        // the step is 1, and a start above the end then gives nothing.
        var (end, step) = last.Split(" by ") is [var before, var after] ? (before, (int)Read(after, typeof(int))) : (last, 1);
        for (var number = (int)Read(first, typeof(int)); number <= (int)Read(end, typeof(int)); number += step)
            yield return number;
    }

    /// <summary>The fields of a record stand between colons, those of a range between dots; the last field takes the rest.</summary>
    private object Record(string text, Type type)
    {
        // The record stays one boxed object while its fields are set, so a struct keeps the values
        // too.
        var record = Activator.CreateInstance(type)!;
        var fields = type.GetFields(BindingFlags.Public | BindingFlags.Instance);
        var parts = text.Split(type == typeof(RangeRandom) ? ".." : ":", fields.Length);
        if (parts.Length != fields.Length)
            throw new FormatException($"'{text}' lacks a part of {string.Join(" and ", fields.Select(field => field.Name))}.");
        foreach (var (field, part) in fields.Zip(parts))
            field.SetValue(record, Read(part.Trim(), field.FieldType));
        return record;
    }

    private static Vector3 Vector(string text)
    {
        var parts = text.Split(' ').Select(part => float.Parse(part, CultureInfo.InvariantCulture)).ToArray();
        return new Vector3(parts[0], parts[1], parts[2]);
    }

    private static IEnumerable<string> Split(string text, char separator)
    {
        // Separators inside brackets don't split: `max(1, 2), 3` gives `max(1, 2)` and `3`.
        // Running one step past the end yields the last part, and blank parts are dropped, so an
        // empty cell becomes an empty list.
        var (depth, start) = (0, 0);
        for (var i = 0; i <= text.Length; i++)
        {
            if (i < text.Length && text[i] is '(' or '{')
                depth++;
            else if (i < text.Length && text[i] is ')' or '}')
                depth--;
            else if (i == text.Length || text[i] == separator && depth == 0)
            {
                if (text[start..i].Trim() is { Length: > 0 } part)
                    yield return part;
                start = i + 1;
            }
        }
    }
}
