/*
 * Draws a fading ribbon through the places the object has lately been. OnLateUpdate appends the
 * position to passed, oldest first, after dropping what is too old or too much. Draw turns that
 * list into ribbon points, each thinner and closer to EndColor the older it is. Enabling the
 * component empties the list, so no band spans the time it was off.
 */
using System.Numerics;
using Zelk.Frames;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Graphics.Flats;

/// <summary>The band that a moving object draws behind itself.</summary>
public sealed class Trail : Flat
{
    private const int MostPoints = 40;

    private readonly List<(Vector3 Point, float Time)> passed = [];
    private readonly Ribbon ribbon = new();
    private Camera? seenBy;
    private readonly Func<Vector3, Vector3> eye;

    /// <summary>
    /// Reads seenBy only when called, so one delegate serves all draws; Draw has to set the camera
    /// before the ribbon uses it.
    /// </summary>
    public Trail() => eye = point => TowardsEye(seenBy, point);

    /// <summary>How long the band stays.</summary>
    [Authored] public float Seconds { get; set; } = 0.3f;

    /// <summary>At the object; the band ends in a point.</summary>
    [Authored] public float Width { get; set; } = 0.2f;

    [Authored] public Color Color { get; set; } = Color.White;

    [Authored] public Color EndColor { get; set; } = new(1, 1, 1, 0);

    [Authored] public Texture? Texture { get; set; }

    /// <summary>Forgets where the object was, before it is put elsewhere.</summary>
    public void Clear() => passed.Clear();

    public override void Draw(DrawList list, Camera? camera)
    {
        if (passed.Count < 2) return;
        seenBy = camera;
        ribbon.Clear();
        foreach (var (point, time) in passed)
        {
            var age = Math.Clamp((Clock.Time - time) / Seconds, 0, 1);
            ribbon.Add(point, Width * (1 - age), Color.Lerp(Color, EndColor, age).Packed, age);
        }
        list.Use(Texture ?? Texture.White, Look);
        ribbon.Draw(list, eye);
    }

    protected override void OnEnabled() => Clear();

    protected override void OnLateUpdate()
    {
        if (Clock.Delta <= 0) return;
        // Leaves room for one more point, so the list never exceeds MostPoints. A resting object
        // adds none, and its band shrinks away.
        while (passed.Count > 0 && (Clock.Time - passed[0].Time > Seconds || passed.Count >= MostPoints))
            passed.RemoveAt(0);
        var here = Transform.Position;
        if (passed.Count == 0 || passed[^1].Point != here) passed.Add((here, Clock.Time));
    }
}
