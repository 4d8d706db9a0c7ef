namespace Zelk.Content.Checks;

/// <summary>Runs all rules over a content folder and gathers everything they find.</summary>
public static class ContentCheck
{
    public static IReadOnlyList<Finding> Run(string root)
    {
        using var content = new GameContent(root);
        var rules = typeof(IRule).Assembly.GetTypes()
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IRule)))
            .OrderBy(type => type.Name)
            .Select(type => (IRule)Activator.CreateInstance(type)!);
        return [.. content.Faults, .. rules.SelectMany(rule => rule.Check(content))];
    }
}
