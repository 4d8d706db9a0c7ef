using System.Numerics;
using System.Runtime.InteropServices;
using Zelk.Objects;

namespace Zelk.Graphics.Models;

/// <summary>All models of one kind that a camera sees, drawn by one call.</summary>
/// <param name="FirstRow">Where the first model's rows begin; each has as many as the next.</param>
/// <param name="Count">Those in the picture, which come first.</param>
/// <param name="CasterCount">With those beside it, whose shadows may reach into it.</param>
/// <param name="ReachesEye">Whether one of them may go on behind the eye.</param>
/// <param name="Detail">How finely they have to be drawn, the nearest of them included.</param>
public readonly record struct ModelGroup(Rig Rig, Detail Detail, int FirstRow, int RowsEach, int Count, int CasterCount, bool Fades, bool CastsShadow, bool ReachesEye);

/// <summary>What a camera sees of the models, grouped so that equal ones are drawn together. Its buffers are kept from frame to frame.</summary>
public sealed class ModelList
{
    // From here on, in pixels a unit, the corners of such meshes could be seen.
    private const float LargestPlain = 130, LargestSmall = 90;

    /// <summary>In pixels: thinner lines would break up.</summary>
    public const float ThinnestLine = 1.7f;

    // Of a ball, in the slanting light.
    private const float LongestShadow = 1.5f;

    private readonly List<ModelGroup> groups = [];
    private readonly List<Vector4> rows = [];
    private readonly List<Vector4> spheres = [];
    private readonly List<Vector4> outlined = [];
    private readonly List<Rig> seen = [];

    public ReadOnlySpan<ModelGroup> Groups => CollectionsMarshal.AsSpan(groups);

    /// <summary>Of the lines around the models, in pixels; 0 without any.</summary>
    public float WidestLine { get; private set; }

    /// <summary>What <see cref="Model.Write"/> wrote of each model.</summary>
    public ReadOnlySpan<Vector4> Rows => CollectionsMarshal.AsSpan(rows);

    /// <returns>How finely models are drawn that are seen in that size.</returns>
    internal static Detail DetailAt(float pixelsPerUnit) => pixelsPerUnit switch { > LargestPlain => Detail.Fine, > LargestSmall => Detail.Plain, _ => Detail.Small };

    /// <summary>Around each model in the picture: the middle, and how far it reaches.</summary>
    public ReadOnlySpan<Vector4> Spheres => CollectionsMarshal.AsSpan(spheres);

    /// <summary>Around each part that has a line: the middle, and how far it reaches.</summary>
    public ReadOnlySpan<Vector4> Outlined => CollectionsMarshal.AsSpan(outlined);

    /// <param name="camera">Who looks.</param>
    /// <param name="sun">Where its light goes, if models outside the picture count whose shadows fall into it.</param>
    public void Collect(Camera camera, Vector3? sun = null)
    {
        groups.Clear();
        rows.Clear();
        spheres.Clear();
        outlined.Clear();
        WidestLine = 0;
        var view = new ViewVolume(camera);
        var (toView, perUnit) = (camera.ToView, camera.ToPicture.M22 * camera.PixelSize.Y / 2);
        var running = All<Model>.Running;
        for (var i = 0; i < running.Count; i++)
        {
            var model = running[i];
            if (!camera.Sees(model.SceneObject)) continue;
            var (middle, radius, scale) = model.Bounds;
            var isSeen = view.Touches(middle, radius);
            if (!isSeen && !(sun is { } down && model.CastsShadow && view.Touches(ShadowOf(middle, down), radius * LongestShadow))) continue;
            if (model.Rig.Seen.Count + model.Rig.Beside.Count == 0) seen.Add(model.Rig);
            model.Rig.Radius = Math.Max(model.Rig.Radius, radius);
            if (!isSeen)
            {
                model.Rig.Beside.Add(model);
                continue;
            }
            model.Rig.Seen.Add(model);
            spheres.Add(new(middle, radius));
            var depth = Vector3.Transform(middle, toView).Z;
            model.Rig.ReachesEye |= depth - radius < camera.Near;
            var distance = camera.IsOrthographic ? 1 : Math.Max(camera.Near, depth);
            model.Rig.PixelsPerUnit = Math.Max(model.Rig.PixelsPerUnit, perUnit * scale / distance);
            if (model.Outline > 0) WidestLine = Math.Max(WidestLine, Math.Max(ThinnestLine, model.Outline * Model.OutlineUnit * perUnit / distance));
        }
        // The ground comes last: what stands on it is not painted twice.
        seen.Sort(static (a, b) => a.Radius.CompareTo(b.Radius));
        foreach (var rig in seen)
            Write(rig);
        seen.Clear();
    }

    private static Vector3 ShadowOf(Vector3 middle, Vector3 sun) => middle + sun * (Math.Max(0, middle.Y) / Math.Max(0.2f, -sun.Y));

    private void AddOutlined(Rig rig, ReadOnlySpan<Vector4> parts)
    {
        for (var i = 0; i < rig.PartCount; i++)
        {
            var (x, y, z) = (parts[i * Model.PartSize], parts[i * Model.PartSize + 1], parts[i * Model.PartSize + 2]);
            var (middle, radius) = rig.BoundsOf(i);
            var own = new Vector4(middle, 1);
            var size = MathF.Sqrt(Math.Max(x.X * x.X + y.X * y.X + z.X * z.X, Math.Max(x.Y * x.Y + y.Y * y.Y + z.Y * z.Y, x.Z * x.Z + y.Z * y.Z + z.Z * z.Z)));
            if (size > 0) outlined.Add(new(Vector4.Dot(x, own), Vector4.Dot(y, own), Vector4.Dot(z, own), radius * size));
        }
    }

    private void Write(Rig rig)
    {
        var count = rig.Seen.Count;
        rig.Seen.AddRange(rig.Beside);
        rig.Beside.Clear();
        var size = Model.HeadSize + rig.PartCount * Model.PartSize;
        var first = rows.Count;
        CollectionsMarshal.SetCount(rows, first + size * rig.Seen.Count);
        var room = CollectionsMarshal.AsSpan(rows)[first..];
        var (fades, casts) = (false, false);
        for (var i = 0; i < rig.Seen.Count; i++)
        {
            rig.Seen[i].Write(room.Slice(i * size, size));
            casts |= rig.Seen[i].CastsShadow;
            fades |= room[i * size].W < 1;
            if (i < count && rig.Seen[i].Outline > 0) AddOutlined(rig, room.Slice(i * size + Model.HeadSize, size - Model.HeadSize));
        }
        groups.Add(new(rig, DetailAt(rig.PixelsPerUnit), first, size, count, rig.Seen.Count, fades, casts, rig.ReachesEye));
        rig.Seen.Clear();
        (rig.PixelsPerUnit, rig.Radius, rig.ReachesEye) = (0, 0, false);
    }
}
