/*
 * Checks the templates from which screens are built. The first test leaves the work to
 * TemplateCheck. The second builds every UI template and uses reflection to find parts held under
 * the same field name by two components, where the outer one may have got hold of a widget's part.
 */
using System.Reflection;
using Zelk.Assets;
using Zelk.Content.Checks;
using Zelk.Objects;

namespace Zelk.Content.Tests.Templates;

[Collection(nameof(GameParts))]
public sealed class TemplateTests
{
    [Fact]
    public void Every_template_can_be_built_and_has_all_its_parts() => Assert.Equal([], TemplateCheck.Run(knowsWindow: true));

    // Parts are found by name, the first one below: a widget's own badge may come before that of the screen.
    [Fact]
    public void No_screen_takes_for_its_own_what_belongs_to_a_widget_in_it()
    {
        // Starts from a fresh engine, and the reset at the end leaves none of the templates'
        // objects to other tests.
        Engine.Reset();
        var faults = new HashSet<string>();
        foreach (var (name, _, _) in AssetLookup.List(BuiltInAssets.Files).Where(static asset => asset is { TypeName: "GameObject", Name: not "styles" } && asset.Folder.StartsWith("ui")))
        {
            var owners = new Dictionary<(SceneObject Part, string Field), Component>();
            var components = new List<Component>();
            AssetLookup.Get<SceneObject>(name)!.GetComponentsInTree(components, includeInactive: true);
            foreach (var component in components)
                foreach (var field in PartsOf(component.GetType()))
                {
                    var part = field.GetValue(component) as SceneObject ?? (field.GetValue(component) as Component)?.SceneObject;
                    // The first holder of a part is remembered. A second holder is fine if the
                    // first has just one part of that name below it, as both can only mean that
                    // one. With two badges below a screen, sharing the widget's badge is a fault.
                    if (part == null || owners.TryAdd((part, field.Name), component) || CountOf(owners[(part, field.Name)].Transform, field.Name) == 1) continue;
                    faults.Add($"{owners[(part, field.Name)].GetType().Name}.{field.Name} is that of a {component.GetType().Name}");
                }
        }
        Engine.Reset();
        Assert.Equal([], faults);
    }

    private static IEnumerable<FieldInfo> PartsOf(Type type)
    {
        // Walks up the base types, because reflection doesn't return the private fields of a base
        // class.
        for (var level = type; level != null && level != typeof(Component); level = level.BaseType)
            foreach (var field in level.GetFields(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly))
                if (!field.Name.StartsWith('<') && (field.FieldType == typeof(SceneObject) || field.FieldType.IsAssignableTo(typeof(Component))))
                    yield return field;
    }

    private static int CountOf(Transform below, string name)
    {
        var count = 0;
        // Ignores case and leaves out the starting object itself.
        foreach (var child in below.Children)
            count += CountOf(child, name) + (child.SceneObject.Name.Equals(name, StringComparison.OrdinalIgnoreCase) ? 1 : 0);
        return count;
    }
}
