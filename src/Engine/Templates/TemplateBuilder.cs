/*
 * Builds a template's tree in two passes. Build opens the file through BuildFile, and BuildElement
 * recurses over its elements, going back to BuildFile when an element names another template. Each
 * element gets its components and values in Apply, but values that refer to objects are only
 * queued in the shared list of references. Once the root is complete, Build resolves that queue
 * and then binds fields. Slots and exposures carry what an included template's root declared to
 * the element that includes it, so one builder serves one Build call with all its nested files.
 */
using System.Runtime.CompilerServices;
using System.Xml;
using System.Xml.Linq;
using Zelk.Assets;
using Zelk.Objects;

namespace Zelk.Templates;

/// <summary>Builds an inert tree of objects from the text of a template. docs/content.md describes the language.</summary>
internal sealed class TemplateBuilder
{
    /// <summary>
    /// Maps a template's name, its file name without extension, to its path, once for each set of
    /// files. Paths added to a set later are not seen while its entry lives.
    /// </summary>
    private static readonly ConditionalWeakTable<IAssetFiles, Dictionary<string, string>> TemplatePaths = [];

    private readonly IAssetFiles files;
    private readonly Styles styles;
    private readonly List<Reference> references = [];
    /// <summary>
    /// From the root of a built template to the object inside it that takes the children written
    /// under the including element. Without an entry the root itself takes them.
    /// </summary>
    private readonly Dictionary<SceneObject, SceneObject> slots = [];
    /// <summary>
    /// From the root of a built template to its public setting names and what each stands for, as
    /// one or more targets joined by "+".
    /// </summary>
    private readonly Dictionary<SceneObject, Dictionary<string, string>> exposures = [];
    /// <summary>
    /// The top is the file now being read, which errors name; the whole stack shows which templates
    /// are still being built.
    /// </summary>
    private readonly Stack<string> openFiles = [];

    private TemplateBuilder(IAssetFiles files)
    {
        this.files = files;
        styles = Styles.Of(files);
    }

    public static SceneObject Build(AssetPlace place)
    {
        var builder = new TemplateBuilder(place.Files);
        var root = builder.BuildFile(place, place.Path.StartsWith("ui/", StringComparison.Ordinal));
        // Comes after building, so the place's name replaces any name the root element gave
        // itself.
        root.Name = place.Name;
        // Resolving adds nothing to the list, and every object exists by now, so a reference may
        // point forward as well as back. Guard blames the file and line where the reference was
        // written, even when that is an included template or a style.
        foreach (var reference in builder.references)
            reference.Setting.Guard(() => reference.Resolve(root));
        FieldBinding.Bind(root, place.Path);
        return root;
    }

    private SceneObject BuildFile(AssetPlace place, bool isRect)
    {
        // Just the open files count: A including B including A is refused, while A including B
        // twice is fine, because B is popped after each use.
        if (openFiles.Contains(place.Path)) throw new TemplateException(place.Path, 1, "a template can't include itself");
        openFiles.Push(place.Path);
        try
        {
            return BuildElement(XDocument.Parse(place.Text, LoadOptions.SetLineInfo).Root!, null, isRect);
        }
        catch (XmlException exception)
        {
            // A nested file turns its own parse error into a TemplateException before it gets
            // here, so the innermost file is the one blamed.
            throw new TemplateException(place.Path, exception.LineNumber, exception.Message);
        }
        finally
        {
            openFiles.Pop();
        }
    }

    private SceneObject BuildElement(XElement element, SceneObject? parent, bool isRect)
    {
        var file = openFiles.Peek();
        var kind = element.Name.LocalName;
        var settings = styles.SettingsOf(element, file);
        // The choice also passes down to the children through isRect. Any text but exactly "true"
        // means false.
        if (settings.Find(setting => setting.Name == "rect") is { } choice) isRect = choice.Value == "true";

        SceneObject built;
        var exposed = new Dictionary<string, string>();
        if (kind == "Object")
        {
            built = new SceneObject(kind, isRect);
        }
        else if (FindComponent(element, file) is { } component)
        {
            built = new SceneObject(kind, isRect);
            built.AddComponent(component);
        }
        else
        {
            var place = FindTemplate(kind) ?? throw new TemplateException(file, ((IXmlLineInfo)element).LineNumber,
                $"there is neither a component nor a template \"{kind}\"");
            // Effects and models keep their own space, also on a canvas.
            built = BuildFile(place, isRect && !IsOfWorld(place));
            // Set before Apply, so that a "name" on the including element still wins over the
            // template's name.
            built.Name = kind;
            // The nested BuildElement stored these under the same root object before it returned,
            // so they can be looked up by it here.
            exposed = exposures.GetValueOrDefault(built, exposed);
        }

        if (parent != null) built.Transform.SetParent(parent.Transform);
        // Values go in before the element's own children are built, so "child.value" reaches
        // objects inside the included template, not the children written under this element.
        Apply(built, settings, exposed);
        var slot = slots.GetValueOrDefault(built, built);
        foreach (var child in element.Elements())
            BuildElement(child, slot, isRect);
        // Read after the children, since the slot is usually one of them. It therefore guides only
        // those who include this template. If the root is itself an included template, both share
        // one object, and the inner slot stays in force unless this one names another.
        if (settings.Find(setting => setting.Name == "slot") is { } named)
            named.Guard(() => slots[built] = FieldBinding.FindByPath(built, named.Value) ?? throw new FormatException("there is no such object"));
        // "caption=Title.text+Shadow.text, size" maps caption to both targets and size to itself,
        // because an entry without "=" has a single part that is first and last at once.
        if (settings.Find(setting => setting.Name == "expose") is { } exposes)
            exposures[built] = exposes.Value.Split(',', StringSplitOptions.TrimEntries)
                .Select(entry => entry.Split('=', StringSplitOptions.TrimEntries)).ToDictionary(parts => parts[0], parts => parts[^1]);
        return built;
    }

    private Type? FindComponent(XElement element, string file)
    {
        var name = element.Name.LocalName;
        var line = ((IXmlLineInfo)element).LineNumber;
        try
        {
            // A name that fits both a component and a template is refused instead of silently
            // preferring one. Null means no such component, and the caller then looks for a
            // template.
            var component = ComponentType.Find(name);
            return component == null || FindTemplate(name) is not { } twin
                ? component
                : throw new TemplateException(file, line, $"\"{name}\" is a component and also the template {twin.Path}: rename one");
        }
        catch (FormatException exception)
        {
            throw new TemplateException(file, line, exception.Message);
        }
    }

    private static bool IsOfWorld(AssetPlace place) =>
        place.Path.StartsWith("effects/", StringComparison.Ordinal) || place.Path.StartsWith("models/", StringComparison.Ordinal);

    // A bundle's template may include one that was not updated with it.
    private AssetPlace? FindTemplate(string name) => FindTemplate(files, name) ?? FindTemplate(BuiltInAssets.Files, name);

    private static AssetPlace? FindTemplate(IAssetFiles files, string name)
    {
        // Sorting before DistinctBy makes the choice between equal names repeatable:
        // "effects/Spark.xml" wins over "ui/Spark.xml". Files outside any folder are no templates.
        var paths = TemplatePaths.GetValue(files, static files => files.Paths
            .Where(static path => path.Contains('/') && path.EndsWith(".xml", StringComparison.Ordinal))
            .Order(StringComparer.Ordinal)
            .DistinctBy(Path.GetFileNameWithoutExtension)
            .ToDictionary(static path => Path.GetFileNameWithoutExtension(path)));
        return paths.TryGetValue(name, out var path) ? new(files, path, name) : null;
    }

    private void Apply(SceneObject built, List<Setting> settings, Dictionary<string, string> exposed)
    {
        // Components come first, because the values below look for a component that has them.
        if (settings.Find(setting => setting.Name == "is") is { } more)
            foreach (var name in more.Value.Split(',', StringSplitOptions.TrimEntries))
                more.Guard(() => built.AddComponent(ComponentType.Find(name) ?? throw new FormatException($"there is no component \"{name}\"")));
        // Goes through PlaceText.Names, not the settings, so the place values are applied in that
        // fixed order however the template orders them.
        foreach (var name in PlaceText.Names)
            if (settings.Find(setting => setting.Name == name) is { } place)
                place.Guard(() => PlaceText.Set(built.Transform, name, place.Value));
        // A part that gets another name is still called by its old one here.
        foreach (var setting in settings.OrderBy(static setting => setting.Name.EndsWith(".name", StringComparison.Ordinal)))
            if (!PlaceText.Names.Contains(setting.Name))
                foreach (var name in exposed.GetValueOrDefault(setting.Name, setting.Name).Split('+'))
                    setting.Guard(() => SetValue(built, name, setting));
    }

    private void SetValue(SceneObject built, string name, Setting setting)
    {
        switch (name)
        {
            // Used elsewhere while the element is built; without this case they would be looked up
            // as component members and fail.
            case "is" or "expose" or "slot" or "rect":
                return;
            case "name":
                built.Name = setting.Value;
                return;
            case "active":
                built.SetActive((bool)ValueText.Read(setting.Value, typeof(bool))!);
                return;
            case "tag":
                built.Tag = setting.Value;
                return;
            case "layer":
                built.Layer = Layers.Index(setting.Value) is >= 0 and var layer ? layer : throw new FormatException("there is no such layer");
                return;
        }
        var dot = name.IndexOf('.');
        if (dot < 0)
        {
            // The first component in order that has the member takes the value. To reach a later
            // one with the same member, the template must write "Component.value".
            var holder = built.Components.FirstOrDefault(component => ComponentType.Of(component.GetType()).Member(name) != null)
                ?? throw new FormatException($"no component of \"{built.Name}\" has such a value");
            SetMember(built, holder, name, setting);
            return;
        }
        // "Component.value" of the own object, or "child.value" of an object below.
        var (owner, rest) = (name[..dot], name[(dot + 1)..]);
        // The split is at the first dot, so "Panel.Title.text" goes to Panel and there again as
        // "Title.text". A component wins over an object of the same name, and a match on the
        // object itself does not count.
        if (built.Components.FirstOrDefault(component => component.GetType().Name == owner) is { } own)
            SetMember(built, own, rest, setting);
        else if (FieldBinding.FindByName(built, owner) is { } inner && inner != built)
            if (PlaceText.Names.Contains(rest)) PlaceText.Set(inner.Transform, rest, setting.Value);
            else SetValue(inner, rest, setting);
        else
            throw new FormatException($"there is neither a component nor an object \"{owner}\"");
    }

    private void SetMember(SceneObject built, Component holder, string name, Setting setting)
    {
        var member = ComponentType.Of(holder.GetType()).Member(name) ?? throw new FormatException($"{holder.GetType().Name} has no such value");
        // The text of a reference is kept unread until Resolve; other values are converted and set
        // at once, so their errors surface here.
        if (member.RefersToTree) references.Add(new(built, holder, member, setting));
        else member.Set(holder, ValueText.Read(setting.Value, member.Type));
    }

    /// <summary>Objects are named before they exist, so references wait until the whole tree stands.</summary>
    private sealed record Reference(SceneObject Place, Component Holder, AuthoredMember Member, Setting Setting)
    {
        public void Resolve(SceneObject root)
        {
            // A list is looked up item by item and set as a whole; an empty text gives an empty
            // list, not null.
            if (TreeReferences.ElementOf(Member.Type) is { } element)
                Member.Set(Holder, ValueText.MakeList(Member.Type, element,
                    [.. ValueText.Items(Setting.Value, element).Select(name => Find(root, name, element))]));
            else
                Member.Set(Holder, Find(root, Setting.Value, Member.Type));
        }

        // "asset:Name" is another template; everything else lies in this one, the nearest first.
        private object? Find(SceneObject root, string name, Type type)
        {
            if (name.Length == 0) return null;
            if (name.StartsWith("asset:", StringComparison.Ordinal)) return ValueText.Read(name[6..], type);
            // Looks from the object that holds the setting first, then from the root, so a name
            // used twice means the one below the holder.
            var found = FieldBinding.FindByPath(Place, name) ?? FieldBinding.FindByPath(root, name)
                ?? throw new FormatException($"there is no object \"{name}\" in the template");
            if (type == typeof(SceneObject)) return found;
            // A component of a derived type fits too; the first that matches is taken.
            return found.Components.FirstOrDefault(type.IsInstanceOfType) ?? throw new FormatException($"\"{name}\" has no {type.Name}");
        }
    }
}
