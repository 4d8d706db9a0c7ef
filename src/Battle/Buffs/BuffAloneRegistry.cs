/*
 * Picks the class for a buff ID and reuses buffs that are done with. Take pops a spare one of that
 * ID or has Create make one, Init must then ready it, and Return puts it back. A reused object's
 * constructor doesn't run again, so a subclass has to set its own changing fields anew in a hook
 * such as OnStart.
 */
namespace GameFramework;

/// <summary>Which buffs have a behaviour of their own.</summary>
public static class BuffAloneRegistry
{
    private static readonly Dictionary<int, Func<BuffAloneBase>> makers = ListMakers();
    private static readonly Dictionary<int, Stack<BuffAloneBase>> spare = [];

    static BuffAloneRegistry() => Statics.Register(typeof(BuffAloneRegistry), spare.Clear);

    public static BuffAloneBase Create(int buffID) => makers.TryGetValue(buffID, out var make) ? make() : new BuffAloneBase();

    /// <returns>One that has ended on another unit, or a new one.</returns>
    internal static BuffAloneBase Take(int buffID) => spare.TryGetValue(buffID, out var ended) && ended.TryPop(out var buff) ? buff : Create(buffID);

    internal static void Return(BuffAloneBase buff)
    {
        // Whoever keeps it could otherwise take back a buff that meanwhile sits on another unit.
        if (buff.IsKept) return;
        // Stacks go by ID because the ID decides the class and its constructor argument.
        if (!spare.TryGetValue(buff.BuffID, out var ended)) spare[buff.BuffID] = ended = new();
        ended.Push(buff);
    }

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
