/*
 * Keeps one bit mask per layer, filled once by the static constructor, and answers from it whether
 * two objects stop each other and whether a layer counts as a unit.
 */
using Zelk.Objects;

namespace Zelk.Physics;

/// <summary>Which layers stop each other. A pair of units needs the consent of both.</summary>
internal static class LayerRules
{
    private const string Ground = "Ground";

    /// <summary>
    /// Indexed by layer; bit n set means consent to layer n. A layer without a row stays 0 and is
    /// solid with nothing.
    /// </summary>
    private static readonly int[] SolidWith = new int[Layers.Count];

    static LayerRules()
    {
        var units = Layers.Mask("Unit", "UnitIngoreWater", "UnitIngoreMapObject", "UnitIngoreUnit", "UnitIngoreWaterMapObject", "UnitIngoreAll",
            "UnitIngoreWaterUnit", "UnitIngoreMapObjectUnit");
        UnitMask = units;
        Allow("Unit", units | Layers.Mask("Wall", "MapObject", "Water"));
        // Unit lists this layer, but this row lists no units, so AreSolid fails for the two.
        Allow("UnitIngoreUnit", Layers.Mask("Wall", "MapObject", "Water"));
        Allow("UnitIngoreWater", units | Layers.Mask("Wall", "MapObject"));
        Allow("UnitIngoreMapObject", units | Layers.Mask("Wall", "Water"));
        Allow("UnitIngoreWaterMapObject", units | Layers.Mask("Wall"));
        Allow("UnitIngoreWaterUnit", Layers.Mask("Wall", "MapObject"));
        Allow("UnitIngoreMapObjectUnit", Layers.Mask("Wall", "Water"));
        Allow("UnitIngoreAll", Layers.Mask("Wall"));
        // Grounds consent to all units, so the unit rows alone decide who is stopped.
        foreach (var ground in new[] { "Wall", "MapObject", "Water" })
            Allow(ground, units);

        // Replaces the row, so a second call for a layer drops the first mask.
        static void Allow(string layer, int mask) => SolidWith[Layers.Index(layer)] = mask;
    }

    public static int UnitMask { get; }

    /// <summary>The ground stops nobody: units stand on it by themselves, whatever their colliders reach down to.</summary>
    public static bool AreSolid(SceneObject a, SceneObject b) =>
        (SolidWith[a.Layer] & 1 << b.Layer) != 0 && (SolidWith[b.Layer] & 1 << a.Layer) != 0 && a.Tag != Ground && b.Tag != Ground;

    public static bool IsUnit(int layer) => (UnitMask & 1 << layer) != 0;
}
