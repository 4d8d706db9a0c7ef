namespace Zelk.Maths;

/// <summary>The one source of random numbers of the game. The order of rolls is part of its rules, so tests seed it.</summary>
public static class Chance
{
    private static Random random = new();

    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>A whole number from the minimum up to, but not including, the maximum.</summary>
    public static int Range(int min, int max) => max <= min ? min : random.Next(min, max);

    /// <summary>A number from the minimum to the maximum, both included.</summary>
    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>0 to 1, both included.</summary>
    public static float Value => random.Next(1 << 24) / (float)((1 << 24) - 1);
}
