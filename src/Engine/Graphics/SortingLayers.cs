namespace Zelk.Graphics;

/// <summary>The coarse order of flat things, lowest drawn first.</summary>
public static class SortingLayers
{
    private static readonly string[] Names = ["Default", "Player", "BulletEffect", "Hit", "UI"];

    /// <returns>The layer's place in the order; 0 for an unknown name.</returns>
    public static int Index(string name) => Math.Max(0, Array.IndexOf(Names, name));

    public static string NameOf(int layer) => Names[layer];
}
