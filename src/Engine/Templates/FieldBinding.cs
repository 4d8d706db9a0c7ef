using System.Reflection;
using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Templates;

/// <summary>
/// Gives the game's components their parts: a field named like an object below (in any letter case, the first one depth first,
/// the own object included) refers to that object, or to its component of the field's type.
/// </summary>
internal static class FieldBinding
{
    private static readonly NullabilityInfoContext Nullability = new();
    private static readonly Dictionary<FieldInfo, bool> Required = [];

    public static void Bind(SceneObject root, string file)
    {
        foreach (var component in root.Components)
            Bind(component, file);
        foreach (var child in root.Transform.Children)
            Bind(child.SceneObject, file);
    }

    /// <summary>The first object of that name in any letter case, the given one included.</summary>
    public static SceneObject? FindByName(SceneObject from, string name)
    {
        if (from.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) return from;
        foreach (var child in from.Transform.Children)
            if (FindByName(child.SceneObject, name) is { } found)
                return found;
        return null;
    }

    /// <summary>As by name; further parts behind "/" name children.</summary>
    public static SceneObject? FindByPath(SceneObject from, string path)
    {
        var slash = path.IndexOf('/');
        return slash < 0 ? FindByName(from, path) : FindByName(from, path[..slash])?.FindChild(path[(slash + 1)..]);
    }

    private static void Bind(Component component, string file)
    {
        var fields = ComponentType.Of(component.GetType()).BindableFields;
        if (fields.Length == 0) return;
        var bound = new List<FieldInfo>();
        foreach (var field in fields)
        {
            if (field.GetValue(component) != null) continue;
            var found = FindByName(component.SceneObject, field.Name);
            object? part = field.FieldType == typeof(SceneObject) ? found : found?.Components.FirstOrDefault(field.FieldType.IsInstanceOfType);
            if (part != null)
            {
                field.SetValue(component, part);
                bound.Add(field);
            }
            else if (IsRequired(field))
            {
                EngineLog.Error($"{file}: {component.GetType().Name} on \"{component.SceneObject.Name}\" needs " +
                    $"{(found == null ? "an object" : "a " + field.FieldType.Name + " on the object")} \"{field.Name}\"");
            }
        }
        component.BoundFields = [.. bound];
    }

    // References that come at run time are declared nullable; what is not must be in the template.
    private static bool IsRequired(FieldInfo field)
    {
        if (!Required.TryGetValue(field, out var required))
            Required[field] = required = Nullability.Create(field).WriteState == NullabilityState.NotNull;
        return required;
    }
}
