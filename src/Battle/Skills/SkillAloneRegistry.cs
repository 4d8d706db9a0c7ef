namespace GameFramework;

/// <summary>Which effect a number stands for. Each family of effects lists its own.</summary>
public static class SkillAloneRegistry
{
    private static readonly Dictionary<int, Func<SkillAloneBase>> makers = ListMakers();

    public static IReadOnlyCollection<int> All => makers.Keys;

    /// <returns>A new effect; none for a number without one.</returns>
    public static SkillAloneBase? Create(int effectId) => makers.GetValueOrDefault(effectId)?.Invoke();

    private static Dictionary<int, Func<SkillAloneBase>> ListMakers()
    {
        var found = new Dictionary<int, Func<SkillAloneBase>>();
        foreach (var type in typeof(SkillAloneBase).Assembly.GetTypes())
            if (type is { IsAbstract: false, IsClass: true } && type.IsAssignableTo(typeof(ISkillFamily)))
                foreach (var (id, make) in ((ISkillFamily)Activator.CreateInstance(type)!).Effects)
                    found.Add(id, make);
        return found;
    }
}

/// <summary>Effects that belong together. Found by itself.</summary>
internal interface ISkillFamily
{
    IEnumerable<KeyValuePair<int, Func<SkillAloneBase>>> Effects { get; }
}
