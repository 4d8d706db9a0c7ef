using System.Reflection;
using System.Runtime.Loader;
using Zelk.Objects;

namespace Zelk.Templates;

/// <summary>What templates and clones need to know about a component class, found once.</summary>
internal sealed class ComponentType
{
    private const BindingFlags OwnMembers =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, ComponentType> Known = [];
    private static readonly Dictionary<string, Type> ByName = [];
    private static readonly Dictionary<string, Type> Twins = [];
    private static volatile bool isStale = true;

    // Most names that templates ask for are those of other templates, and all assemblies would be looked through for each.
    static ComponentType() => AppDomain.CurrentDomain.AssemblyLoad += static (_, _) => isStale = true;

    private ComponentType(Type type)
    {
        Type = type;
        var chain = new Stack<Type>();
        for (var at = type; at != typeof(Component) && at != typeof(object); at = at.BaseType!)
            chain.Push(at);
        // Transforms copy their place themselves: its values hang together.
        var isPlace = type.IsAssignableTo(typeof(Transform));
        var members = new List<AuthoredMember>();
        var bindable = new List<FieldInfo>();
        foreach (var declaring in chain.Prepend(typeof(Component)))
        {
            foreach (var member in declaring.GetMembers(OwnMembers))
                if (!isPlace && member.IsDefined(typeof(AuthoredAttribute)))
                    members.Add(AuthoredMember.Of(member));
            if (declaring.Assembly == typeof(Component).Assembly) continue;
            foreach (var field in declaring.GetFields(OwnMembers))
                if (!field.IsInitOnly && !field.Name.StartsWith('<') && IsTreeType(field.FieldType))
                    bindable.Add(field);
        }
        Members = [.. members];
        BindableFields = [.. bindable];
    }

    public Type Type { get; }

    public AuthoredMember[] Members { get; }

    /// <summary>Fields of the game's classes that take the descendant of their name.</summary>
    public FieldInfo[] BindableFields { get; }

    public static ComponentType Of(Type type)
    {
        if (!Known.TryGetValue(type, out var known)) Known[type] = known = new ComponentType(type);
        return known;
    }

    /// <returns>The component class of that short name in any of the game's assemblies, or null.</returns>
    /// <exception cref="FormatException">Two classes have that name.</exception>
    public static Type? Find(string name)
    {
        if (!ByName.ContainsKey(name)) Refresh();
        if (Twins.TryGetValue(name, out var twin))
            throw new FormatException($"the components {ByName[name].FullName} and {twin.FullName} have one name: rename one");
        return ByName.GetValueOrDefault(name);
    }

    public AuthoredMember? Member(string name)
    {
        foreach (var member in Members)
            if (member.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
                return member;
        return null;
    }

    // A process may hold several games, each with its own code.
    private static IEnumerable<Assembly> Loaded => AssemblyLoadContext.GetLoadContext(typeof(Component).Assembly)!.Assemblies;

    private static bool IsTreeType(Type type) => type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component));

    private static void Refresh()
    {
        if (!isStale) return;
        LoadGame();
        isStale = false;
        foreach (var assembly in Loaded.ToArray())
        {
            if (!IsGame(assembly.GetName())) continue;
            foreach (var type in assembly.GetTypes())
                if (type is { IsAbstract: false, IsGenericTypeDefinition: false } && type.IsAssignableTo(typeof(Component)))
                    if (!ByName.TryAdd(type.Name, type) && ByName[type.Name] != type)
                        Twins.TryAdd(type.Name, type);
        }
    }

    // The runtime loads an assembly when its code first runs; a template may name its components earlier.
    private static void LoadGame()
    {
        var waiting = new Queue<Assembly>(Loaded.Where(static assembly => IsGame(assembly.GetName())));
        var loaded = waiting.Select(static assembly => assembly.GetName().Name).ToHashSet();
        while (waiting.TryDequeue(out var assembly))
            foreach (var reference in assembly.GetReferencedAssemblies())
                if (IsGame(reference) && loaded.Add(reference.Name))
                    waiting.Enqueue(Assembly.Load(reference));
    }

    private static bool IsGame(AssemblyName name) => name.Name?.StartsWith("Zelk", StringComparison.Ordinal) == true;
}
