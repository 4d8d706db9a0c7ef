namespace GameFramework;

/// <summary>Which buffs have a behaviour of their own.</summary>
public static class BuffAloneRegistry
{
    private static readonly Dictionary<int, Func<BuffAloneBase>> makers = ListMakers();

    public static BuffAloneBase Create(int buffID) => makers.TryGetValue(buffID, out var make) ? make() : new BuffAloneBase();

    private static Dictionary<int, Func<BuffAloneBase>> ListMakers()
    {
        var found = new Dictionary<int, Func<BuffAloneBase>>
        {
            [1006] = static () => new BuffAlone1006(),
            [1009] = static () => new AuraBuff(1010),
            [1011] = static () => new AuraBuff(1012),
            [1013] = static () => new AuraBuff(1014),
            [1039] = static () => new AuraBuff(1040),
            [1015] = static () => new BuffAlone1015(),
            [1016] = static () => new BuffAlone1016(),
        };
        for (var id = 10601; id <= 10610; id++)
            found[id] = static () => new BuffAlone1016();
        return found;
    }
}
