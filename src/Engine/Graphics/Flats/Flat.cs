using System.Numerics;
using Zelk.Canvases;
using Zelk.Objects;

namespace Zelk.Graphics.Flats;

/// <summary>What sprites, lines, trails and particles have in common: their place in the order of flat things, in the world or on a canvas.</summary>
public abstract class Flat : Component, IFlat
{
    private int? placedLayer;
    private int? placedOrder;

    /// <summary>A name of <see cref="SortingLayers"/>; on a canvas the canvas's own layer counts instead.</summary>
    [Authored] public string Sorting { get; set; } = "Default";

    /// <summary>Counted from the canvas it lies on; in the world from 0.</summary>
    [Authored] public int Order { get; set; }

    /// <summary>Lights up what lies behind instead of covering it.</summary>
    [Authored] public bool IsAdditive { get; set; }

    /// <summary>Setting it takes the flat away from its canvas's layer.</summary>
    public int SortingLayer
    {
        get => placedLayer ?? Canvas.Of(Transform)?.SortingLayer ?? SortingLayers.Index(Sorting);
        set => placedLayer = value;
    }

    /// <summary>Setting it makes the order count by itself.</summary>
    public int SortingOrder
    {
        get => placedOrder ?? Order + (Canvas.Of(Transform)?.SortingOrder ?? 0);
        set => placedOrder = value;
    }

    protected Material Look => IsAdditive ? Material.Glow : Material.Default;

    public abstract void Draw(DrawList list, Camera? camera);

    /// <summary>From a point to whoever sees it; canvases are seen from the front.</summary>
    private protected static Vector3 TowardsEye(Camera? camera, Vector3 point) =>
        camera == null ? -Vector3.UnitZ
        : camera.IsOrthographic ? -camera.Transform.Forward
        : Vector3.Normalize(camera.Transform.Position - point);
}
