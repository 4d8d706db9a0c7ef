using System.Collections;
using Zelk.Objects;

namespace Zelk.Templates;

/// <summary>Values that refer to objects or components, and how they are pointed into a copy of their tree.</summary>
internal static class TreeReferences
{
    public static bool MayHold(Type type) =>
        type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)) || ElementOf(type) is { } element && MayHold(element);

    /// <returns>The element type of an array or list, else null.</returns>
    public static Type? ElementOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    /// <summary>The same value with everything inside the copied tree replaced by its copy. Lists are always new.</summary>
    public static object? Repoint(object? value, Dictionary<object, object> copies)
    {
        if (value is not IList list) return value != null && copies.TryGetValue(value, out var copy) ? copy : value;
        var repointed = value is Array array
            ? Array.CreateInstance(array.GetType().GetElementType()!, array.Length)
            : (IList)Activator.CreateInstance(value.GetType())!;
        for (var i = 0; i < list.Count; i++)
        {
            var item = Repoint(list[i], copies);
            if (repointed.IsFixedSize) repointed[i] = item;
            else repointed.Add(item);
        }
        return repointed;
    }
}
