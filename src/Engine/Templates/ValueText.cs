/*
 * Converts template text into typed values. Read picks the conversion by the target type and calls
 * itself for list items through ReadList; whatever is no simple value or list is looked up as an
 * asset. Bad text ends in a FormatException from Expected, which Setting.Guard turns into an error
 * with file and line. Items and MakeList are also used by TemplateBuilder, which finds the items
 * of reference lists itself.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using Zelk.Assets;
using Zelk.Maths;

namespace Zelk.Templates;

/// <summary>Reads the values that templates write as text.</summary>
internal static class ValueText
{
    /// <summary>
    /// Numbers, "true", enum names, "#RRGGBB", vectors as "1,2,3", angles as three degrees, assets by name.
    /// Lists part their items with ";" when items hold commas themselves, else with ",".
    /// </summary>
    /// <exception cref="FormatException">The text is no such value; the message says what was expected.</exception>
    public static object? Read(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text.Replace("\\n", "\n");
        // Must precede the primitive test: bool is primitive too, and would otherwise be reported
        // as a bad number.
        if (type == typeof(bool)) return bool.TryParse(text, out var flag) ? flag : throw Expected("true or false", text);
        if (type.IsEnum) return Enum.TryParse(type, text, true, out var named) ? named : throw Expected("one of " + string.Join(", ", Enum.GetNames(type)), text);
        if (type.IsPrimitive) return ReadNumber(text, type);
        if (type == typeof(Color)) return Color.TryParse(text, out var color) ? color : throw Expected("a colour like #RRGGBB", text);
        if (type == typeof(Vector2)) return new Vector2(Numbers(text, 2));
        if (type == typeof(Vector3)) return new Vector3(Numbers(text, 3));
        if (type == typeof(Vector4)) return new Vector4(Numbers(text, 4));
        if (type == typeof(Quaternion)) return Angles.FromEuler(new Vector3(Numbers(text, 3)));
        if (type == typeof(Rect)) return Numbers(text, 4) is var r ? new Rect(r[0], r[1], r[2], r[3]) : default;
        if (TreeReferences.ElementOf(type) is { } element) return ReadList(text, type, element);
        // Empty text means no asset. Strings returned above, so for them it stays an empty string.
        if (text.Length == 0) return null;
        return AssetLookup.Find(text, type) ?? throw Expected($"the name of a {AssetKind.NameOf(type)}", text);
    }

    /// <summary>As many numbers as asked for; a single one stands for all.</summary>
    public static float[] Numbers(string text, int count)
    {
        // For three numbers, "2" gives 2, 2, 2 and "1,2,3" gives those, but "1,2" is an error.
        var words = text.Split(',', StringSplitOptions.TrimEntries);
        if (words.Length != count && words.Length != 1) throw Expected(count + " numbers", text);
        var numbers = new float[count];
        for (var i = 0; i < count; i++)
            if (!float.TryParse(words[words.Length == 1 ? 0 : i], CultureInfo.InvariantCulture, out numbers[i]))
                throw Expected(count + " numbers", text);
        return numbers;
    }

    /// <summary>The items of a list written as text.</summary>
    public static string[] Items(string text, Type element) =>
        text.Length == 0 ? [] : text.Split(element.IsValueType && !element.IsPrimitive && !element.IsEnum ? ';' : ',', StringSplitOptions.TrimEntries);

    /// <summary>
    /// Items must already have the element type. An array has its full length from the start and
    /// refuses Add, so it is filled by index.
    /// </summary>
    public static object MakeList(Type type, Type element, IReadOnlyList<object?> items)
    {
        var list = type.IsArray ? Array.CreateInstance(element, items.Count) : (IList)Activator.CreateInstance(type)!;
        for (var i = 0; i < items.Count; i++)
            if (type.IsArray) list[i] = items[i];
            else list.Add(items[i]);
        return list;
    }

    /// <summary>
    /// Vectors are parted by ";" and plain numbers by ",": "1,2;3,4" gives two Vector2, "1,2,3"
    /// three ints.
    /// </summary>
    private static object ReadList(string text, Type type, Type element) =>
        MakeList(type, element, [.. Items(text, element).Select(item => Read(item, element))]);

    private static object ReadNumber(string text, Type type)
    {
        try
        {
            // "1.5" for an int fails on its format and "300" for a byte on its range; both get the
            // same message.
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            throw Expected("a number", text);
        }
    }

    private static FormatException Expected(string what, string text) => new($"expected {what}, found \"{text}\"");
}
