/*
 * Turns a toy's parts once, when built, and then draws them by walking a ray for each pixel, led
 * by the distance to the nearest surface. Frame finds the middle and span that Take asks for. Take
 * cuts the picture into tiles, lets Near choose the parts for each and calls Look for each pixel.
 * Look steps backwards until Distance says it touches, and Colour shades that point with PaintAt,
 * Shadow and Hollow. The arrays are only read after construction, so threads share them.
 */
using System.Numerics;

namespace Zelk.Content.Sprites;

/// <summary>Takes pictures of toys: a sun at the upper left, violet shade, soft shadows, no perspective.</summary>
internal sealed class ToyCamera
{
    private const int Tile = 16;
    private const float ShadowLength = 26;
    /// <summary>
    /// Hollow's last probe lies 3 out, and a part matters there only when nearer than 3: together
    /// 6.
    /// </summary>
    private const float HollowReach = 6;

    /// <summary>Higher is harder: a shadow's edge is this part of the way to what casts it.</summary>
    private const float Softness = 7;

    /// <summary>Towards the sun: left, up and out of the picture.</summary>
    private static readonly Vector3 Sun = Vector3.Normalize(new(-0.5f, 0.8f, 0.62f));

    private readonly ToyPart[] parts;
    private readonly Vector3[] middles;
    private readonly float[] reaches;

    /// <summary>Numbers the stretches of parts that belong to one toy: only these flow into each other.</summary>
    private readonly int[] stretches;

    /// <param name="view">Turns the toy in front of the camera: about itself, over forwards and over to its side, in degrees.</param>
    public ToyCamera(IEnumerable<ToyPart> toy, Vector3 view)
    {
        var angles = view * (MathF.PI / 180);
        // The rightmost turn is done first: about the upright axis by X, then forwards by Y, then
        // within the picture by Z.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -angles.Z) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, angles.Y)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitY, angles.X);
        parts = [.. toy.Select(part => part.Moved(default, turn, 1))];
        middles = [.. parts.Select(part => part.Middle)];
        reaches = [.. parts.Select(part => part.Reach)];
        // Neighbours with the same owner share a number: owners A, A, B, A give 0, 0, 1, 2.
        stretches = new int[parts.Length];
        for (var i = 1; i < parts.Length; i++)
            stretches[i] = stretches[i - 1] + (parts[i].Owner == parts[i - 1].Owner ? 0 : 1);
    }

    /// <summary>The middle and the height of what must be in the picture, so that the whole toy fills it.</summary>
    public (Vector2 Middle, float Span) Frame(float width, float height)
    {
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        for (var i = 0; i < parts.Length; i++)
        {
            var middle = new Vector2(middles[i].X, middles[i].Y);
            low = Vector2.Min(low, middle - new Vector2(reaches[i]));
            high = Vector2.Max(high, middle + new Vector2(reaches[i]));
        }
        // Reaches are rough; a small picture shows what is really there.
        var size = MathF.Max(high.X - low.X, high.Y - low.Y);
        const int Side = 96;
        var (left, right, bottom, top) = (float.MaxValue, float.MinValue, float.MaxValue, float.MinValue);
        Parallel.For(0, Side, row =>
        {
            for (var column = 0; column < Side; column++)
            {
                var at = (low + high) / 2 + new Vector2(column + 0.5f - Side / 2f, row + 0.5f - Side / 2f) * size / Side;
                // Only whether something was hit matters here, so the lists for shadows and
                // hollows stay empty.
                if (Look(at, Near(at, size / Side), [], [], size / Side * 0.5f).W == 0) continue;
                lock (parts)
                    (left, right, bottom, top) = (MathF.Min(left, at.X), MathF.Max(right, at.X), MathF.Min(bottom, at.Y), MathF.Max(top, at.Y));
            }
        });
        // Hits are known only at the middles of cells, so half a cell is added on each side.
        var room = size / Side;
        // The larger need wins: a toy 10 wide and 4 high in a picture of 200 by 100 takes max(4,
        // 10 * 100 / 200) = 5, leaving the room aside.
        var span = MathF.Max(top - bottom + room, (right - left + room) * height / width);
        return (new((left + right) / 2, (bottom + top) / 2), span);
    }

    /// <param name="middle">The toy's point in the middle of the picture.</param>
    /// <param name="span">How much of the toy's space the picture's height holds.</param>
    public Plate Take(float width, float height, Vector2 middle, float span, int finer = Plate.Coarse)
    {
        var plate = Plate.Empty(width, height, finer);
        var step = span / plate.Height;
        var colours = new Vector4[plate.Width * plate.Height];
        var columns = (plate.Width + Tile - 1) / Tile;
        var rows = (plate.Height + Tile - 1) / Tile;
        Parallel.For(0, columns * rows, tile =>
        {
            var left = tile % columns * Tile;
            var top = tile / columns * Tile;
            var centre = new Vector2(middle.X + (left + Tile / 2 - plate.Width / 2f) * step, middle.Y - (top + Tile / 2 - plate.Height / 2f) * step);
            // Half a tile's diagonal is 8 * 1.414 = 11.3 steps, so a circle of 12 covers it.
            var radius = Tile * step * 0.75f;
            // The four steps more leave room for Colour's probes, which reach 1.2 * 1.414 = 1.7
            // steps sideways.
            var near = Near(centre, radius + step * 4);
            if (near.Length == 0) return;
            var around = Near(centre, radius + HollowReach);
            // A part dims the light when it is nearer to the ray than way / Softness, at the ray's
            // end 26 / 7 = 3.7, so the moving circle is widened by that.
            var sunwards = Near(centre, radius + ShadowLength / Softness, new Vector2(Sun.X, Sun.Y) * ShadowLength);
            for (var y = top; y < Math.Min(top + Tile, plate.Height); y++)
            for (var x = left; x < Math.Min(left + Tile, plate.Width); x++)
            {
                var at = new Vector2(middle.X + (x + 0.5f - plate.Width / 2f) * step, middle.Y - (y + 0.5f - plate.Height / 2f) * step);
                // Each tile writes pixels of its own, so no lock is needed.
                colours[y * plate.Width + x] = Look(at, near, around, sunwards, step);
            }
        });
        var target = plate.Bitmap.GetPixelSpan();
        for (var i = 0; i < colours.Length; i++)
        {
            target[i * 4] = (byte)(colours[i].X * 255 + 0.5f);
            target[i * 4 + 1] = (byte)(colours[i].Y * 255 + 0.5f);
            target[i * 4 + 2] = (byte)(colours[i].Z * 255 + 0.5f);
            target[i * 4 + 3] = (byte)(colours[i].W * 255 + 0.5f);
        }
        return plate;
    }

    /// <summary>The parts that may touch a circle, or all it passes on its way when it moves.</summary>
    private int[] Near(Vector2 at, float margin, Vector2 way = default)
    {
        // Indices come out rising, which keeps a stretch together for Distance and PaintAt.
        var found = new List<int>();
        for (var i = 0; i < parts.Length; i++)
        {
            var middle = new Vector2(middles[i].X, middles[i].Y);
            // The spot on the way, from 0 to 1, that comes nearest to the part's middle.
            var share = way == default ? 0 : Math.Clamp(Vector2.Dot(middle - at, way) / way.LengthSquared(), 0, 1);
            if (Vector2.Distance(middle, at + way * share) < reaches[i] + margin)
                found.Add(i);
        }
        return [.. found];
    }

    /// <summary>
    /// Walks a ray straight away from the camera and gives the colour where it meets the toy, or
    /// all zeros when it misses or no part is near.
    /// </summary>
    private Vector4 Look(Vector2 at, int[] near, int[] around, int[] sunwards, float step)
    {
        var front = float.MinValue;
        var back = float.MaxValue;
        foreach (var i in near)
        {
            front = MathF.Max(front, middles[i].Z + reaches[i]);
            back = MathF.Min(back, middles[i].Z - reaches[i]);
        }
        var point = new Vector3(at, front);
        // A ray that grazes the toy may take ever smaller steps; after 300 it counts as a miss.
        for (var tries = 0; tries < 300; tries++)
        {
            var distance = Distance(point, near);
            if (distance < step * 0.4f) return Colour(point, near, around, sunwards, step);

            // Eggs only guess their distance, so that a full step might jump over a ridge.
            point.Z -= distance * 0.8f;
            if (point.Z < back) break;
        }
        return default;
    }

    /// <summary>
    /// The distance to the nearest surface, or 1e6 without parts. Within a stretch the parts flow
    /// together in own; between stretches only the smaller distance counts. A part's blend works on
    /// those before it, so their order in the toy matters.
    /// </summary>
    private float Distance(Vector3 point, int[] among)
    {
        var nearest = 1e6f;
        var own = 1e6f;
        var stretch = -1;
        foreach (var i in among)
        {
            var part = parts[i];
            if (stretches[i] != stretch) (nearest, own, stretch) = (MathF.Min(nearest, own), 1e6f, stretches[i]);
            if (Vector3.Distance(point, middles[i]) - reaches[i] > MathF.Min(nearest, own)) continue;
            var distance = part.Distance(point);
            own = part.Blend > 0 ? Blended(own, distance, part.Blend, out _) : MathF.Min(own, distance);
        }
        return MathF.Min(nearest, own);
    }

    /// <summary>
    /// Gives the smaller distance, and less where the two differ by under blend: 2 and 2 with a
    /// blend of 1 give a share of 0.5 and 2 - 0.25 = 1.75. Share is how much of the new part shows.
    /// Blend divides, so it must be above zero.
    /// </summary>
    private static float Blended(float old, float own, float blend, out float share)
    {
        share = Math.Clamp(0.5f + 0.5f * (old - own) / blend, 0, 1);
        // Mixing with a distance far away would round this one.
        if (share >= 1) return own;
        return old + (own - old) * share - blend * share * (1 - share);
    }

    /// <summary>The paint at a point of the surface, and the one that flows into it.</summary>
    private (ToyPaint Paint, ToyPaint Other, float Share) PaintAt(Vector3 point, int[] among)
    {
        // Needs at least one part, which a hit in Look ensures.
        var best = (Distance: 1e6f, Paint: parts[among[0]].Paint, Other: parts[among[0]].Paint, Share: 0f);
        var own = best;
        var stretch = -1;
        foreach (var i in among)
        {
            var part = parts[i];
            if (stretches[i] != stretch)
            {
                if (own.Distance < best.Distance) best = own;
                own.Distance = 1e6f;
                stretch = stretches[i];
            }
            var distance = part.Distance(point);
            if (part.Blend > 0 && own.Distance < 1e6f)
            {
                own.Distance = Blended(own.Distance, distance, part.Blend, out var share);
                if (share > 0.999f)
                    (own.Paint, own.Share) = (part.Paint, 0);
                else if (share > 0.001f)
                    (own.Other, own.Share) = (part.Paint, share);
            }
            else if (distance < own.Distance)
                own = (distance, part.Paint, part.Paint, 0);
        }
        return own.Distance < best.Distance ? (own.Paint, own.Other, own.Share) : (best.Paint, best.Other, best.Share);
    }

    private Vector4 Colour(Vector3 point, int[] near, int[] around, int[] sunwards, float step)
    {
        var reach = step * 1.2f;
        Vector3 Probe(float x, float y, float z)
        {
            var way = new Vector3(x, y, z);
            return way * Distance(point + way * reach, near);
        }
        // Each probe's way is weighted with the distance at its end. The four ways add up to
        // nothing, so what is equal in all cancels out and the rise stays: if distance were simply
        // Z, the sum would be (0, 0, 4 * reach).
        var slope = Probe(1, -1, -1) + Probe(-1, -1, 1) + Probe(-1, 1, -1) + Probe(1, 1, 1);
        var normal = slope.LengthSquared() > 0 ? Vector3.Normalize(slope) : Vector3.UnitZ;
        var (paint, other, share) = PaintAt(point, near);

        var facing = Vector3.Dot(normal, Sun);
        // Starts three steps off the surface, so that the ray doesn't meet it at once. Sides
        // turned well away from the sun are dark without a walk.
        var lit = facing > -0.1f ? Shadow(point + normal * step * 3, sunwards, step) : 0;
        var hollow = Hollow(point, normal, around);
        // In shade a side facing up gets 0.19 + 0.25 = 0.44 and one facing down 0.19; full sun
        // adds 0.46. The 0.12 lets light creep a little past the edge.
        var tone = 0.19f + 0.25f * (normal.Y * 0.5f + 0.5f) + 0.46f * MathF.Max(0, facing * 0.88f + 0.12f) * lit;
        tone *= 0.58f + 0.42f * hollow;

        // The rim keeps figures apart from dark grounds.
        var rim = MathF.Pow(1 - MathF.Max(0, normal.Z), 3);
        tone += rim * 0.2f * (normal.Y * 0.5f + 0.5f);
        var half = Vector3.Normalize(Sun + Vector3.UnitZ);
        var gleam = MathF.Max(0, Vector3.Dot(normal, half));
        switch (paint.Finish)
        {
            case "gloss":
                tone += MathF.Pow(gleam, 60) * 0.9f * lit + MathF.Pow(gleam, 9) * 0.08f;
                break;
            case "metal":
                tone = tone * 0.72f + 0.14f + 0.26f * MathF.Pow(gleam, 6) + 0.16f * MathF.Sin(normal.Y * 7 + 1.5f) * hollow + MathF.Pow(gleam, 50) * 0.6f;
                break;
            // Sets the tone anew, so sun, shadow, hollows and rim don't count; "flat" does the
            // same.
            case "glow":
                tone = 0.4f + 0.42f * normal.Z * normal.Z;
                break;
            case "flat":
                tone = 0.42f;
                break;
            default:
                tone += MathF.Pow(gleam, 14) * 0.08f * lit;
                break;
        }
        var colour = paint.Colours.At(tone);
        if (share > 0) colour = Ramp.Mix(colour, other.Colours.At(tone), share);
        return new(colour.Red / 255f, colour.Green / 255f, colour.Blue / 255f, 1);
    }

    /// <summary>
    /// Walks towards the sun and gives 1 for open light down to 0 for full shade. The narrowest
    /// passage decides: a part missed by 1 at 14 along the way leaves 7 * 1 / 14 = 0.5.
    /// </summary>
    private float Shadow(Vector3 from, int[] among, float step)
    {
        var open = 1f;
        for (var way = MathF.Max(0.4f, step * 5); way < ShadowLength;)
        {
            var distance = Distance(from + Sun * way, among);
            open = MathF.Min(open, Softness * distance / way);
            if (open < 0.02f) return 0;
            // The least step of 0.25 makes the walk end, after some 103 rounds at most.
            way += Math.Clamp(distance, 0.25f, 3);
        }
        return Math.Clamp(open, 0, 1);
    }

    /// <summary>
    /// Over open flat ground each probe's distance equals its way, so nothing closes and the result
    /// is 1. Whatever stands nearer to a probe adds to closed.
    /// </summary>
    private float Hollow(Vector3 point, Vector3 normal, int[] among)
    {
        var closed = 0f;
        var weight = 1f;
        for (var i = 1; i <= 4; i++)
        {
            var way = i * 0.75f;
            closed += (way - Distance(point + normal * way, among)) * weight;
            weight *= 0.62f;
        }
        return Math.Clamp(1 - closed * 0.42f, 0, 1);
    }
}
