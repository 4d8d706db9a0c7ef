namespace Zelk.Road;

/// <summary>One battle, as its player would tell of it.</summary>
/// <param name="Day">Since the player began; the first is 1.</param>
/// <param name="Lowest">The least part of the health that was left at any time.</param>
/// <param name="Foe">Which unit took the most health, 0 for a trap.</param>
/// <param name="Falls">By whom and where the hero fell.</param>
/// <param name="Stays">Seconds in each room.</param>
internal sealed record Battle(
    int Player, int Day, string Place, bool IsWon, int Rooms, double Seconds, int Level, long Power, long Health, long Attack, double Lowest, int Hits, int Foe, string[] Falls, Dictionary<string, double> Stays);

/// <summary>All that happened on one player's road.</summary>
internal sealed class Notes
{
    public List<Battle> Battles { get; init; } = [];

    /// <summary>Gold earned and spent before each place was won.</summary>
    public Dictionary<string, long[]> Gold { get; init; } = [];

    public int Sweeps { get; set; }

    /// <summary>On which day of the road the player is.</summary>
    public int Day { get; set; } = 1;

    /// <summary>Battles that were lost on this day.</summary>
    public int Losses { get; set; }

    /// <summary>When the player stopped last.</summary>
    public DateTimeOffset Time { get; set; }

    public bool HasWon(Place place) => Battles.Exists(battle => battle.IsWon && battle.Place == place.ToString());

    public int LossesAt(Place place) => Battles.Count(battle => !battle.IsWon && battle.Place == place.ToString());

    public void Earn(Place place, long earned, long spent)
    {
        var known = Gold.GetValueOrDefault(place.ToString()) ?? [0, 0];
        Gold[place.ToString()] = [known[0] + earned, known[1] + spent];
    }
}
