namespace Zelk.Objects;

/// <summary>The object layers by name: who collides with whom, and which camera sees what.</summary>
public static class Layers
{
    private static readonly string[] Names =
    [
        "Default", "Hide", "Water", "SkillItem", "MapObject", "Wall", "BulletResist",
        "Unit", "UnitIngoreWater", "UnitIngoreMapObject", "UnitIngoreUnit", "UnitIngoreWaterMapObject",
        "UnitIngoreWaterUnit", "UnitIngoreMapObjectUnit", "UnitIngoreAll",
        "MowEnemy", "MowSkill", "MowItem", "UI", "HeroPreview",
    ];

    public const int Default = 0;
    public const int Everything = -1;

    public static int Count => Names.Length;

    /// <returns>The layer's number, or -1 for an unknown name.</returns>
    public static int Index(string name) => Array.IndexOf(Names, name);

    public static string NameOf(int layer) => Names[layer];

    /// <summary>The bit mask of several layers, as cameras and casts take it.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
        {
            var index = Index(name);
            if (index < 0) throw new ArgumentException($"There is no layer \"{name}\".");
            mask |= 1 << index;
        }
        return mask;
    }
}
