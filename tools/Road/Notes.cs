namespace Zelk.Road;

/// <summary>One battle, as its player would tell of it.</summary>
/// <param name="Foe">Which unit took the most health, 0 for a trap.</param>
internal sealed record Battle(
    string Place, bool IsWon, int Rooms, int Deaths, double Seconds, int Level, long Power, long Health, long Attack, double Lowest, int Hits, int Foe, string End);

/// <summary>All that happened on one player's road.</summary>
internal sealed class Notes
{
    public List<Battle> Battles { get; init; } = [];

    public Dictionary<string, long> Earned { get; init; } = [];

    public Dictionary<string, long> Spent { get; init; } = [];

    public Dictionary<string, int> Sweeps { get; init; } = [];

    /// <summary>When the player stopped last.</summary>
    public DateTimeOffset Time { get; set; }

    public int Absences { get; set; }
}
