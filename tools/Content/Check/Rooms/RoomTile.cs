namespace Zelk.Content.Checks;

/// <summary>What the numbers in a room's map mean.</summary>
public static class RoomTile
{
    public const int Saw = 2001;
    public const int Track = 2002;

    /// <summary>A saw on its track.</summary>
    public const int SawOnTrack = 2003;

    public static bool IsUnit(int id) => id is >= 3000 and < 7000 || IsTower(id);

    public static bool IsTower(int id) => id is >= 8000 and < 9000;

    public static bool IsElite(int id) => id is >= 4000 and < 5000;

    public static bool IsBoss(int id) => id is >= 5000 and < 7000;

    public static bool IsTrack(int id) => id is Track or SawOnTrack;
}
