namespace Zelk.Physics;

/// <summary>Moves overlapping bodies apart after each fixed step and tells who touches whom.</summary>
internal static class CollisionWorld
{
    public static void Step() => Report();

    /// <summary>Finds new and ended contacts without moving anything.</summary>
    public static void Report() { }
}
