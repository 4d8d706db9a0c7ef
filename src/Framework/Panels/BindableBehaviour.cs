using System.Reflection;

namespace GameFramework;

/// <summary>
/// The base of everything that works with the objects below its own: panels, pages, rows, widgets. Its fields take the objects of their
/// names when the template is built; what code builds later takes them by <see cref="BindField"/>.
/// </summary>
public abstract class BindableBehaviour : Component
{
    public void BindField() => Bind(this, false);

    public void BindFieldOnlyActive() => Bind(this, true);

    /// <summary>Gives each field that is named like an object below the component that object, or its component of the field's type. Others stay.</summary>
    public static void Bind(Component target, bool onlyActive)
    {
        var parts = new SceneObjectHierachy(target.Transform, onlyActive);
        foreach (var field in target.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            var isObject = field.FieldType == typeof(SceneObject);
            if ((!isObject && !field.FieldType.IsAssignableTo(typeof(Component))) || parts.GetChild(field.Name)?.SceneObject is not { } found) continue;
            if (isObject) field.SetValue(target, found);
            else if (found.Components.FirstOrDefault(field.FieldType.IsInstanceOfType) is { } part) field.SetValue(target, part);
        }
    }
}
