namespace Zelk.Road;

/// <summary>One battle, as its player would tell of it.</summary>
/// <param name="Lowest">The least part of the health that was left at any time.</param>
/// <param name="Foe">Which unit took the most health, 0 for a trap.</param>
/// <param name="Falls">By whom and where the hero fell.</param>
/// <param name="Stays">Seconds in each room.</param>
internal sealed record Battle(
    int Player, string Place, bool IsWon, int Rooms, double Seconds, int Level, long Power, long Health, long Attack, double Lowest, int Hits, int Foe, string[] Falls, Dictionary<string, double> Stays);

/// <summary>All that happened on one player's road.</summary>
internal sealed class Notes
{
    public List<Battle> Battles { get; init; } = [];

    /// <summary>Gold earned and spent before each place was won.</summary>
    public Dictionary<string, long[]> Gold { get; init; } = [];

    public int Sweeps { get; set; }

    /// <summary>How often there was no energy left.</summary>
    public int Absences { get; set; }

    /// <summary>When the player stopped last.</summary>
    public DateTimeOffset Time { get; set; }

    public bool HasWon(Place place) => Battles.Exists(battle => battle.IsWon && battle.Place == place.ToString());

    public void Earn(Place place, long earned, long spent)
    {
        var known = Gold.GetValueOrDefault(place.ToString()) ?? [0, 0];
        Gold[place.ToString()] = [known[0] + earned, known[1] + spent];
    }
}
