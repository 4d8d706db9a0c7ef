namespace Zelk.Duel;

/// <summary>How a fight went.</summary>
/// <param name="Seconds">Until the last foe fell.</param>
/// <param name="Harm">Health lost, less what was healed, in parts of the whole.</param>
internal readonly record struct Outcome(double Seconds, double Harm)
{
    // Whoever is healed as fast as hurt would be worth anything.
    private const double LeastHarm = 0.1;

    public double FasterThan(Outcome other) => other.Seconds / Seconds - 1;

    /// <summary>By how much longer the hero would last. Whoever wins sooner isn't safer by that alone.</summary>
    public double SaferThan(Outcome other) => 1 / Math.Max(Harm / Seconds / (other.Harm / other.Seconds), LeastHarm) - 1;

    public double WorthBeside(Outcome other) => FasterThan(other) + SaferThan(other);
}
