/*
 * Turns a part's pieces into one list of vertices and indices. For shadows, Build drops small or
 * hidden pieces and adds the rest unblended. Otherwise it groups neighbouring pieces into lumps,
 * and Add computes a Skin for each piece: settled points, normals, paint with light, and clearance
 * from other pieces. AddSmooth or AddFacets then emits the triangles that aren't covered. Each
 * piece appends to the same two lists, so indices count from the start of the whole part.
 */
using System.Numerics;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>Makes one mesh of the pieces of a part: soft ones melt into each other, and light hardly reaches where they meet.</summary>
internal sealed class Sculptor
{
    // Smaller pieces throw no shadow that anybody sees, nor do those that hardly stand out of larger ones.
    private const float SmallestCaster = 0.06f, LeastCaster = 0.05f;

    private readonly List<Piece> pieces;
    private readonly Detail detail;
    private readonly List<MeshVertex> vertices = [];
    /// <summary>
    /// Indices have 16 bits, which leaves room for 65,536 vertices in a part.
    /// </summary>
    private readonly List<ushort> indices = [];

    private Sculptor(List<Piece> pieces, Detail detail) => (this.pieces, this.detail) = (pieces, detail);

    /// <summary>A piece's surface in its place: where its points are, where they face, their paint and how far other pieces are.</summary>
    private sealed record Skin(int Piece, Surface Surface, Vector3[] Points, Vector3[] Normals, uint[] Paints, float[] Clear);

    public static Mesh Build(List<Piece> pieces, Detail detail)
    {
        var sculptor = new Sculptor(pieces, detail);
        if (detail == Detail.Shadow)
        {
            // A part made of tiny pieces alone still keeps its largest as a caster, since the
            // limit never exceeds that radius.
            var largest = pieces.Count == 0 ? 0 : pieces.Max(static piece => piece.Solid.Radius);
            foreach (var piece in pieces)
                if (piece.Solid.Radius >= Math.Min(SmallestCaster, largest) && sculptor.StandsOut(piece))
                    sculptor.AddCaster(piece);
            return new([.. sculptor.vertices], [.. sculptor.indices]);
        }
        for (var first = 0; first < pieces.Count;)
        {
            // Soft values of 0, 0.1, 0.1, 0 give one lump of the first three pieces and another of
            // the last.
            var end = first + 1;
            while (end < pieces.Count && pieces[end].Soft > 0) end++;
            for (var i = first; i < end; i++)
                sculptor.Add(i, new(pieces, first, end));
            first = end;
        }
        return new([.. sculptor.vertices], [.. sculptor.indices]);
    }

    private void Add(int index, Lump lump)
    {
        var piece = pieces[index];
        var surface = piece.Solid[detail];
        var count = surface.Points.Count;
        var skin = new Skin(index, surface, new Vector3[count], new Vector3[count], new uint[count], new float[count]);
        // Each turn writes only its own index, and the shared lists are filled after the loop. The
        // distance checks need each solid's fine surface, which the constructor of Piece has
        // already had built, so no turn builds one.
        Parallel.For(0, count, i =>
        {
            // The order matters: the normal belongs to the settled point, bumps move along that
            // normal, and light and clearance are taken where the point ends up.
            var point = lump.Settle(piece.ToPart(surface.Points[i]), index);
            var normal = lump.Normal(point);
            if (piece.Rough > 0) point += normal * (Bumps(point) * piece.Rough);
            skin.Points[i] = point;
            skin.Normals[i] = normal;
            skin.Paints[i] = piece.Paint.At(surface.Shade(i)) | Light(point, normal) << 24;
            skin.Clear[i] = Clearance(point, index);
        });
        // Bumps lean the surface: its normals come from the triangles then.
        if (piece.Rough > 0) SmoothNormals(skin);
        if (piece.IsFaceted) AddFacets(skin);
        else AddSmooth(skin);
    }

    private bool StandsOut(Piece piece)
    {
        foreach (var point in piece.Solid[detail].Points)
        {
            var (place, isCovered) = (piece.ToPart(point), false);
            // Only a larger piece can hide this one, so two of equal size can't make each other
            // vanish.
            foreach (var other in pieces)
                isCovered |= other.Solid.Radius > piece.Solid.Radius && other.Distance(place, LeastCaster) < LeastCaster;
            if (!isCovered) return true;
        }
        return false;
    }

    private void AddCaster(Piece piece)
    {
        var (surface, first) = (piece.Solid[detail], vertices.Count);
        foreach (var point in surface.Points)
            vertices.Add(new(piece.ToPart(point), default, 0, 0));
        for (var i = 0; i < surface.Triangles.Count; i += 3)
        {
            var (a, b, c) = (first + surface.Triangles[i], first + surface.Triangles[i + 1], first + surface.Triangles[i + 2]);
            // Casters have no normals to compare with, so the distance field tells which side is
            // inside. Mirrored pieces need this, as mirroring reverses their triangles.
            if (!FacesOut(piece, vertices[a].Position, vertices[b].Position, vertices[c].Position)) (b, c) = (c, b);
            indices.AddRange([(ushort)a, (ushort)b, (ushort)c]);
        }
    }

    private static bool FacesOut(Piece piece, Vector3 a, Vector3 b, Vector3 c)
    {
        const float Step = 0.01f;
        var inwards = Vector3.Normalize(Vector3.Cross(b - a, c - a)) * Step;
        var middle = (a + b + c) / 3;
        // True when the cross product points into the body, which is the order the indices need.
        return piece.Distance(middle + inwards) <= piece.Distance(middle - inwards);
    }

    private void AddSmooth(Skin skin)
    {
        var numbers = new int[skin.Points.Length];
        // -1 marks a point without a vertex. Points used by covered triangles alone never get one,
        // and shared points get just one.
        Array.Fill(numbers, -1);
        for (var i = 0; i < skin.Surface.Triangles.Count; i += 3)
        {
            var (a, b, c) = Order(skin, i);
            if (IsCovered(skin, a, b, c)) continue;
            indices.Add(Number(a));
            indices.Add(Number(b));
            indices.Add(Number(c));
        }

        ushort Number(int point)
        {
            if (numbers[point] < 0)
            {
                numbers[point] = vertices.Count;
                AddVertex(skin, point, skin.Normals[point]);
            }
            return (ushort)numbers[point];
        }
    }

    private void AddFacets(Skin skin)
    {
        for (var i = 0; i < skin.Surface.Triangles.Count; i += 3)
        {
            var (a, b, c) = Order(skin, i);
            if (IsCovered(skin, a, b, c)) continue;
            // Order leaves the cross product pointing inwards, hence the minus. Corners aren't
            // shared here, because each triangle needs its own normal.
            var flat = -Vector3.Normalize(Vector3.Cross(skin.Points[b] - skin.Points[a], skin.Points[c] - skin.Points[a]));
            foreach (var corner in (ReadOnlySpan<int>)[a, b, c])
            {
                indices.Add((ushort)vertices.Count);
                AddVertex(skin, corner, flat);
            }
        }
    }

    private void AddVertex(Skin skin, int point, Vector3 normal)
    {
        vertices.Add(new(skin.Points[point], normal, skin.Paints[point], pieces[skin.Piece].Paint.Surface));
    }

    // A long triangle may come out between two pieces that cover its ends.
    private bool IsCovered(Skin skin, int a, int b, int c) => skin.Clear[a] < 0 && skin.Clear[b] < 0 && skin.Clear[c] < 0
        && Clearance((skin.Points[a] + skin.Points[b] + skin.Points[c]) / 3, skin.Piece) < 0;

    // Seen from outside, corners run counter-clockwise on the screen; with z going into it, their cross product points inwards.
    private static (int, int, int) Order(Skin skin, int first)
    {
        var triangles = skin.Surface.Triangles;
        var (a, b, c) = (triangles[first], triangles[first + 1], triangles[first + 2]);
        var inwards = Vector3.Cross(skin.Points[b] - skin.Points[a], skin.Points[c] - skin.Points[a]);
        // The summed normals point outwards, so a positive product means the triangle is the wrong
        // way round and two corners swap. This also sets mirrored pieces right.
        return Vector3.Dot(inwards, skin.Normals[a] + skin.Normals[b] + skin.Normals[c]) > 0 ? (a, c, b) : (a, b, c);
    }

    private static void SmoothNormals(Skin skin)
    {
        var sums = new Vector3[skin.Points.Length];
        for (var i = 0; i < skin.Surface.Triangles.Count; i += 3)
        {
            var (a, b, c) = Order(skin, i);
            // Left unnormalized, so that larger triangles count for more in the sum.
            var outwards = -Vector3.Cross(skin.Points[b] - skin.Points[a], skin.Points[c] - skin.Points[a]);
            sums[a] += outwards;
            sums[b] += outwards;
            sums[c] += outwards;
        }
        // Normals may change only now, because Order reads them in the loop above. Points with
        // hardly any area around them keep the old one; the others retain a share of it.
        for (var i = 0; i < sums.Length; i++)
            if (sums[i].LengthSquared() > 1e-16f)
                skin.Normals[i] = Vector3.Normalize(Vector3.Normalize(sums[i]) + skin.Normals[i] * 0.3f);
    }

    // How far the other pieces are; below 0 when one covers the point.
    private float Clearance(Vector3 point, int self)
    {
        const float Deep = 0.004f;
        var clear = 1f;
        for (var i = 0; i < pieces.Count; i++)
            if (i != self && pieces[i].Rough == 0)
                clear = Math.Min(clear, pieces[i].Distance(point, 0.3f) + Deep + pieces[i].Soft * 0.3f);
        return clear;
    }

    // How open the space in front of the surface is, from 0 to 255.
    private uint Light(Vector3 point, Vector3 normal)
    {
        // Points that another piece covers lead over to it and take its light.
        var (dark, covered) = (0f, Math.Min(0, Nearest(point, 0)));
        foreach (var reach in (ReadOnlySpan<float>)[0.03f, 0.07f, 0.14f, 0.25f])
            dark += Math.Clamp((reach - Math.Min(reach, Nearest(point + normal * reach, reach) - covered)) / reach, 0, 1.3f);
        // Four steps of 0.5 each give 1 - 0.48 = 0.52, or 132. The floor of 0.12 keeps the darkest
        // places at 30.
        return (uint)(255 * Math.Clamp(1 - dark * 0.24f, 0.12f, 1));
    }

    private float Nearest(Vector3 point, float limit)
    {
        var nearest = float.MaxValue;
        foreach (var piece in pieces)
            nearest = Math.Min(nearest, piece.Distance(point, limit));
        return nearest;
    }

    /// <summary>
    /// Stays between -1 and 1 and depends on the place alone, so points that coincide get the same
    /// height.
    /// </summary>
    private static float Bumps(Vector3 at) =>
        (MathF.Sin(at.X * 9.1f + at.Z * 4.3f + 1) + MathF.Sin(at.Y * 8.3f - at.X * 5.7f + 2) + MathF.Sin(at.Z * 10.7f + at.Y * 3.9f)) / 3;
}
