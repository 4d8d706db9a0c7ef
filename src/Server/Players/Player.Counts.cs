using Com.Zelk.Protocol;
using Zelk.Server.Features;
using Zelk.Server.Features.Unlocking;

namespace Zelk.Server.Players;

// How often what tasks, goals, achievements and seasons ask for has happened.
internal sealed partial class Player
{
    /// <summary>Says what has happened. Every feature reports all that a condition may ask for.</summary>
    /// <param name="parameter">What it happened to: the item, the hero, the stage; 0 where that makes no difference.</param>
    /// <param name="amount">How often, or for a height (<see cref="Conditions.IsHeight"/>) the one reached.</param>
    /// <param name="isAgain">It was given back before: tasks of the day count it, but nothing that counts for all time.</param>
    public void Report(ConditionType type, int parameter = 0, long amount = 1, bool isAgain = false)
    {
        if (amount <= 0)
            return;
        if (!isAgain)
            Count(type, parameter, amount);
        FeatureCatalogue.Hear(this, type, parameter, amount);
    }

    private void Count(ConditionType type, int parameter, long amount)
    {
        var counts = State<CountState>().Counts;
        if (!counts.TryGetValue((int)type, out var count))
            counts[(int)type] = count = new Count();
        count.Total = After(count.Total);
        if (parameter > 0)
            count.Parts[parameter] = After(count.Parts.GetValueOrDefault(parameter));

        long After(long before) => Conditions.IsHeight(type) ? Math.Max(before, amount)
            : before > long.MaxValue - amount ? long.MaxValue
            : before + amount;
    }

    /// <summary>All that was ever reported of a condition, or the greatest height.</summary>
    /// <param name="parameter">As tables have it: 0 and -1 take everything together.</param>
    public long Total(ConditionType type, int parameter = 0)
    {
        var count = State<CountState>().Counts.GetValueOrDefault((int)type);
        return count == null ? 0 : parameter > 0 ? count.Parts.GetValueOrDefault(parameter) : count.Total;
    }
}
