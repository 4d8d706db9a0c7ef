using System.Numerics;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Graphics.Models;

/// <summary>Shows all parts below it, down to the next model, as one figure with one tint and one flash.</summary>
public sealed class Model : Component
{
    private readonly List<Part> parts = [];
    private Rig? rig;
    private Model? outer;
    private int placed = -1;
    private Vector3 toMiddle;
    private float reach;
    private float largestPart;

    [Authored] public Color Tint { get; set; } = Color.White;

    /// <summary>How much the flash colour covers the model, 0 to 1.</summary>
    public float Flash { get; set; }

    [Authored] public Color FlashColor { get; set; } = Color.White;

    /// <summary>Light along the rim; its opacity says how strong.</summary>
    [Authored] public Color Rim { get; set; } = Color.Clear;

    /// <summary>0 to 1; see-through models are drawn as a fine grid of holes.</summary>
    [Authored] public float Opacity { get; set; } = 1;

    /// <summary>The width of the dark line around the model, in hundredths of a unit; 0 for scenery.</summary>
    [Authored] public float Outline { get; set; }

    [Authored] public bool CastsShadow { get; set; } = true;

    public IReadOnlyList<Part> Parts => parts;

    internal Rig Rig => rig ??= Gather();

    /// <summary>Has the parts looked up anew, after some came or went.</summary>
    public void MarkStale() => rig = null;

    /// <summary>The sphere that surely holds the model, and how many times its own size the largest part is shown.</summary>
    internal (Vector3 Middle, float Radius, float Scale) Bounds
    {
        get
        {
            _ = Rig;
            ref readonly var place = ref Transform.ToWorld;
            var size = LargestScale(place);
            // Clips move all parts at once, as when a figure jumps.
            var start = parts.Count > 0 && parts[0].IsRunning ? parts[0].Transform.Position : Transform.Position;
            return (start + Vector3.TransformNormal(toMiddle, place), reach * size, largestPart * size);
        }
    }

    /// <summary>Writes what the window's shader reads: <see cref="HeadSize"/> rows for the model, then <see cref="PartSize"/> for each part.</summary>
    internal void Write(Span<Vector4> rows)
    {
        if (placed != Transform.Version)
        {
            // It may hang on another one by now: pools hand out weapons first and give them to a hand afterwards.
            placed = Transform.Version;
            outer = SceneObject.Parent?.GetComponentInParents<Model>();
        }
        // What a model holds shares its look.
        var look = outer is { IsRunning: true } holder ? holder : this;
        rows[0] = look == this ? Tint : Tint * look.Tint;
        rows[0].W = Opacity * (look == this ? 1 : look.Opacity);
        rows[1] = new(look.FlashColor.R, look.FlashColor.G, look.FlashColor.B, look.Flash);
        rows[2] = new(look.Rim.R, look.Rim.G, look.Rim.B, look.Rim.A);
        rows[3] = new(Outline * OutlineUnit, 0, 0, 0);
        for (var (i, row) = (0, HeadSize); i < parts.Count; i++, row += PartSize)
        {
            var part = parts[i];
            if (!part.IsRunning)
            {
                rows.Slice(row, PartSize).Clear();
                continue;
            }
            ref readonly var place = ref part.Transform.ToWorld;
            rows[row] = new(place.M11, place.M21, place.M31, place.M41);
            rows[row + 1] = new(place.M12, place.M22, place.M32, place.M42);
            rows[row + 2] = new(place.M13, place.M23, place.M33, place.M43);
            rows[row + 3] = part.Material is { } material ? material.Parameters : part.Tint;
        }
    }

    internal const float OutlineUnit = 0.01f;

    public const int HeadSize = 4;
    public const int PartSize = 4;

    protected override void OnEnabled() => MarkStale();

    private Rig Gather()
    {
        parts.Clear();
        Gather(SceneObject);
        Measure();
        return Rig.Of(parts);
    }

    private void Measure()
    {
        (toMiddle, reach, largestPart) = (default, 0, 0);
        if (parts.Count == 0) return;
        Matrix4x4.Invert(Transform.ToWorld, out var toOwn);
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var part in parts)
        {
            var (at, radius, size) = SphereOf(part, toOwn);
            (min, max) = (Vector3.Min(min, at - new Vector3(radius)), Vector3.Max(max, at + new Vector3(radius)));
            largestPart = Math.Max(largestPart, size);
        }
        var middle = (min + max) / 2;
        foreach (var part in parts)
        {
            var (at, radius, _) = SphereOf(part, toOwn);
            reach = Math.Max(reach, Vector3.Distance(at, middle) + radius);
        }
        // And they move parts about.
        if (parts.Count > 1) reach *= 1.3f;
        toMiddle = middle - Vector3.Transform(parts[0].Transform.Position, toOwn);
    }

    private static (Vector3 Middle, float Radius, float Scale) SphereOf(Part part, in Matrix4x4 toOwn)
    {
        var (middle, radius) = part.Form[Detail.Shadow].Bounds;
        var place = part.Transform.ToWorld * toOwn;
        var size = LargestScale(place);
        return (Vector3.Transform(middle, place), radius * size, size);
    }

    private static float LargestScale(in Matrix4x4 place) => MathF.Sqrt(Math.Max(new Vector3(place.M11, place.M12, place.M13).LengthSquared(),
        Math.Max(new Vector3(place.M21, place.M22, place.M23).LengthSquared(), new Vector3(place.M31, place.M32, place.M33).LengthSquared())));

    private void Gather(SceneObject from)
    {
        foreach (var component in from.Components)
        {
            if (component is Model && component != this) return;
            if (component is not Part part) continue;
            parts.Add(part);
            part.Owner = this;
        }
        foreach (var child in from.Transform.Children)
            Gather(child.SceneObject);
    }
}
