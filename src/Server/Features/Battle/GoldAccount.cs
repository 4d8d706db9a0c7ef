namespace Zelk.Server.Features.Battle;

/// <summary>
/// Luck evens out: whoever claims the most that one battle can bring gets little more, after some battles, than foes drop on average.
/// </summary>
internal sealed partial class GoldAccount
{
    /// <param name="foes">Who waited in the battle.</param>
    /// <param name="claimed">What they are said to have dropped.</param>
    /// <returns>How much of it is paid.</returns>
    internal long Pay(IReadOnlyCollection<Luck> foes, long claimed)
    {
        var all = Luck.SumOf(foes.Append(new Luck(Mean, Variance, Most)));
        var paid = Math.Clamp(all.Limit(foes.Select(static foe => foe.Most).DefaultIfEmpty().Max()) - Paid, 0, claimed);
        (Mean, Variance, Most, Paid) = (all.Mean, all.Variance, all.Most, Paid + paid);
        return paid;
    }
}
