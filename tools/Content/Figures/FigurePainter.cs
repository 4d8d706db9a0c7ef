/*
 * Renders a model in software: triangles go into a depth and a colour buffer three times finer
 * than the picture, which is then reduced to it. Paint sets up the buffers, Draw places and lights
 * the vertices of each part, Fill writes the triangles, and Reduce first has DrawLines add the ink
 * outlines and then averages the samples over a soft shadow. Buffers, size and drawn bounds are
 * fields that Paint replaces on each call, so one painter can make many pictures in turn but not
 * two at once. Colours are kept as squares, roughly linear light, until Reduce takes the root.
 */
using System.Numerics;
using SkiaSharp;
using Zelk.Graphics.Models;
using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Content.Figures;

/// <summary>Paints a solid model as the game's window would draw it, seen from above at an angle, on a transparent picture.</summary>
internal sealed class FigurePainter(float pixelsPerUnit, float pitch)
{
    // Drawn larger and then reduced: so edges are smooth.
    private const int Fineness = 3;
    /// <summary>
    /// In pixels of the finished picture; DrawLines turns it into a radius of 2.4 * 3 / 2, rounded
    /// to 4 fine pixels.
    /// </summary>
    private const float LineWidth = 2.4f;
    /// <summary>
    /// In units of the model, not pixels, because Draw leaves depth unscaled. A smaller step
    /// between two surfaces gets no line.
    /// </summary>
    private const float StepInDepth = 0.22f;

    /// <summary>
    /// The way the light travels, which is why Shade negates the dot product.
    /// </summary>
    private static readonly Vector3 Sun = Vector3.Normalize(new(0.45f, -1, 0.35f));
    private static readonly Vector3 SunColor = new(0.95f, 0.88f, 0.74f);
    private static readonly Vector3 Sky = new(0.38f, 0.42f, 0.62f);
    private static readonly Vector3 Ground = new(0.26f, 0.2f, 0.28f);
    /// <summary>
    /// A finished colour, not a squared one: Reduce uses it as it is, while DrawLines squares it
    /// because the root is still to come.
    /// </summary>
    private static readonly Vector3 Ink = new(0.12f, 0.07f, 0.25f);

    private readonly List<Part> parts = [];
    private int width, height;
    private Vector2 drawnFrom, drawnTo;
    private float[] depths = [];
    private Vector3[] colors = [];

    /// <summary>Multiplies the paint of the next pictures.</summary>
    public Vector3 Tint { get; set; } = Vector3.One;

    /// <summary>How wide the soft shadow below is, in units; 0 for none.</summary>
    public float Shadow { get; set; }

    /// <param name="figure">Stands at the origin and looks where its own rotation says.</param>
    /// <param name="size">Of the picture, in pixels.</param>
    /// <param name="foot">Where the origin lies in it, from the top left.</param>
    public SKBitmap Paint(SceneObject figure, SKSizeI size, Vector2 foot)
    {
        (width, height) = (size.Width * Fineness, size.Height * Fineness);
        depths = new float[width * height];
        colors = new Vector3[width * height];
        // The largest float marks a pixel where nothing was drawn. Fill, DrawLines and Reduce all
        // rely on this mark.
        Array.Fill(depths, float.MaxValue);
        (drawnFrom, drawnTo) = (new(width, height), Vector2.Zero);
        parts.Clear();
        figure.GetComponentsInTree(parts);
        var lean = Matrix4x4.CreateFromQuaternion(Angles.FromEuler(-pitch, 0, 0));
        foreach (var part in parts)
            Draw(part, lean, foot * Fineness);
        return Reduce(size, foot);
    }

    private void Draw(Part part, in Matrix4x4 lean, Vector2 foot)
    {
        var place = part.Transform.ToWorld;
        var isMirrored = place.GetDeterminant() < 0;
        Matrix4x4.Invert(place, out var inverse);
        // Normals go through the transposed inverse, so that they stay at right angles to a
        // surface whose scale is uneven.
        var turn = Matrix4x4.Transpose(inverse);
        var vertices = part.Mesh.Vertices;
        var seen = new (Vector3 At, Vector3 Color)[vertices.Length];
        var tint = new Vector3(part.Tint.R, part.Tint.G, part.Tint.B) * Tint;
        for (var i = 0; i < vertices.Length; i++)
        {
            var at = Vector3.Transform(vertices[i].Position, place);
            var normal = Vector3.Normalize(Vector3.TransformNormal(Unpack(vertices[i].Normal), turn));
            var onPicture = Vector3.Transform(at, lean);
            // There is no division by depth, so things keep their size however far away they are.
            // At 100 pixels per unit, a point one unit to the right lands 300 fine pixels from the
            // foot. Y is subtracted because rows count downwards.
            seen[i] = (new(foot.X + onPicture.X * pixelsPerUnit * Fineness, foot.Y - onPicture.Y * pixelsPerUnit * Fineness, onPicture.Z),
                Shade(vertices[i], isMirrored ? -normal : normal, tint));
        }
        var indices = part.Mesh.Indices;
        for (var i = 0; i + 2 < indices.Length; i += 3)
            Fill(seen[indices[i]], seen[indices[i + 1]], seen[indices[i + 2]]);
    }

    // What content/shaders/model.vert does, without what moves.
    private static Vector3 Shade(in MeshVertex vertex, Vector3 normal, Vector3 tint)
    {
        // The low three bytes are red, green and blue; the top one tells how open the place is to
        // light from around. Squaring undoes the root that Reduce takes at the end: 0.5 is lit as
        // 0.25.
        var paint = new Vector3(vertex.Color & 255, vertex.Color >> 8 & 255, vertex.Color >> 16 & 255) / 255;
        var open = (vertex.Color >> 24) / 255f;
        var glow = (vertex.Surface >> 16 & 255) / 255f;
        var color = paint * paint * tint;
        // The light reaches a little past the edge of the lit side: a surface at right angles to
        // the sun still gets 0.15, one that faces it gets 1.
        var direct = Math.Clamp(-Vector3.Dot(normal, Sun) * 0.85f + 0.15f, 0, 1);
        var hemisphere = Vector3.Lerp(Ground, Sky, normal.Y * 0.5f + 0.5f);
        // A fully open place gets the whole light of sky and ground. A closed one gets none of it,
        // just a quarter of its own colour, as if thrown back by its surroundings.
        var around = hemisphere * (0.35f + 0.65f * open) * open + color * (1 - open) * 0.25f;
        return Vector3.Lerp(color * (SunColor * direct + around), color * 1.35f, glow);
    }

    private void Fill((Vector3 At, Vector3 Color) a, (Vector3 At, Vector3 Color) b, (Vector3 At, Vector3 Color) c)
    {
        // Twice the area, with a sign for the winding. Dividing by it below makes the weights
        // positive inside for either winding, so both sides of a triangle are drawn and depth
        // decides. One seen edge-on is left out, since it would divide by zero.
        var area = (b.At.X - a.At.X) * (c.At.Y - a.At.Y) - (b.At.Y - a.At.Y) * (c.At.X - a.At.X);
        if (MathF.Abs(area) < 1e-6f) return;
        var low = Vector3.Min(a.At, Vector3.Min(b.At, c.At));
        var high = Vector3.Max(a.At, Vector3.Max(b.At, c.At));
        drawnFrom = Vector2.Min(drawnFrom, new(low.X, low.Y));
        drawnTo = Vector2.Max(drawnTo, new(high.X, high.Y));
        for (var y = Math.Max(0, (int)low.Y); y <= Math.Min(height - 1, (int)high.Y); y++)
            for (var x = Math.Max(0, (int)low.X); x <= Math.Min(width - 1, (int)high.X); x++)
            {
                var (px, py) = (x + 0.5f, y + 0.5f);
                // The share of corner a at the centre of the pixel: 1 at a, 0 on the line from b
                // to c. A negative share means outside.
                var u = ((b.At.X - px) * (c.At.Y - py) - (b.At.Y - py) * (c.At.X - px)) / area;
                var v = ((c.At.X - px) * (a.At.Y - py) - (c.At.Y - py) * (a.At.X - px)) / area;
                var w = 1 - u - v;
                if (u < 0 || v < 0 || w < 0) continue;
                var depth = a.At.Z * u + b.At.Z * v + c.At.Z * w;
                var pixel = y * width + x;
                // Smaller is nearer. At equal depth, what was drawn first stays.
                if (depth >= depths[pixel]) continue;
                depths[pixel] = depth;
                colors[pixel] = a.Color * u + b.Color * v + c.Color * w;
            }
    }

    private SKBitmap Reduce(SKSizeI size, Vector2 foot)
    {
        // Must come before the averaging: the lines are written into the fine buffers and count as
        // covered samples there.
        DrawLines();
        var picture = new SKBitmap(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (var y = 0; y < size.Height; y++)
            for (var x = 0; x < size.Width; x++)
            {
                var (sum, count) = (Vector3.Zero, 0);
                for (var i = 0; i < Fineness * Fineness; i++)
                {
                    var pixel = (y * Fineness + i / Fineness) * width + x * Fineness + i % Fineness;
                    if (depths[pixel] == float.MaxValue) continue;
                    sum += colors[pixel];
                    count++;
                }
                var shade = ShadeAt(x + 0.5f - foot.X, y + 0.5f - foot.Y);
                var cover = count / (float)(Fineness * Fineness);
                var alpha = cover + shade * (1 - cover);
                // Divides by the covered samples, not by all nine, so an edge is not darkened by
                // the emptiness beside it; coverage goes into alpha instead.
                var color = count > 0 ? Vector3.SquareRoot(Vector3.Clamp(sum / count, Vector3.Zero, Vector3.One)) : Ink;
                // Lays the figure over the shadow without premultiplying. With 3 of 9 samples and
                // a shade of 0.38, alpha is 0.33 + 0.38 * 0.67 = 0.59 and the figure's colour
                // weighs 0.33 / 0.59 = 0.57.
                if (alpha > 0) color = Vector3.Lerp(Ink, color, cover / alpha);
                picture.SetPixel(x, y, new((byte)(color.X * 255), (byte)(color.Y * 255), (byte)(color.Z * 255), (byte)MathF.Round(alpha * 255)));
            }
        return picture;
    }

    private float ShadeAt(float x, float y)
    {
        if (Shadow <= 0) return 0;
        // An ellipse around the foot, flattened by the sine of the pitch as a circle on the ground
        // would look. A shadow of 0.9 at 100 pixels and 42 degrees has half axes of 45 and 30
        // pixels.
        var (across, along) = (x / (Shadow * pixelsPerUnit / 2), y / (Shadow * pixelsPerUnit / 2 * MathF.Sin(Angles.ToRadians(pitch))));
        return Math.Clamp((1.05f - MathF.Sqrt(across * across + along * along)) * 3, 0, 1) * 0.38f;
    }

    // Around the figure, and where one thing stands before another.
    private void DrawLines()
    {
        var reach = (int)MathF.Round(LineWidth * Fineness / 2);
        // Collected first and written after the search. A line written at once would carry the
        // near depth and make its neighbours into lines too, and so spread.
        var lines = new List<(int Pixel, float Depth, Vector3 Color)>();
        for (var y = Math.Max(0, (int)drawnFrom.Y - reach); y < Math.Min(height, (int)drawnTo.Y + reach + 1); y++)
            for (var x = Math.Max(0, (int)drawnFrom.X - reach); x < Math.Min(width, (int)drawnTo.X + reach + 1); x++)
            {
                var own = depths[y * width + x];
                var nearest = (Pixel: -1, Depth: float.MaxValue);
                for (var dy = -reach; dy <= reach; dy++)
                    for (var dx = -reach; dx <= reach; dx++)
                    {
                        if (dx * dx + dy * dy > reach * reach || x + dx < 0 || y + dy < 0 || x + dx >= width || y + dy >= height) continue;
                        var other = (y + dy) * width + x + dx;
                        if (depths[other] < nearest.Depth) nearest = (other, depths[other]);
                    }
                // The farther pixel becomes the line, so the nearer thing keeps its full shape. An
                // empty pixel is farther than anything, which gives the outline around the figure.
                if (nearest.Pixel < 0 || own - nearest.Depth < StepInDepth) continue;
                var paint = colors[nearest.Pixel];
                lines.Add((y * width + x, nearest.Depth, paint * paint * 0.3f + Ink * Ink));
            }
        foreach (var (pixel, depth, color) in lines)
            (depths[pixel], colors[pixel]) = (depth, color);
    }

    /// <summary>
    /// Three signed bytes. The length is not 1, so Draw normalizes the result after turning it.
    /// </summary>
    private static Vector3 Unpack(uint normal) => new((sbyte)normal, (sbyte)(normal >> 8), (sbyte)(normal >> 16));
}
