using System.Numerics;
using Zelk.Graphics.Models;

namespace Zelk.Graphics.Shapes;

/// <summary>Makes one mesh of the pieces of a part: soft ones melt into each other, and light hardly reaches where they meet.</summary>
internal sealed class Sculptor
{
    private readonly List<Piece> pieces;
    private readonly List<MeshVertex> vertices = [];
    private readonly List<ushort> indices = [];

    private Sculptor(List<Piece> pieces) => this.pieces = pieces;

    public static Mesh Build(List<Piece> pieces)
    {
        var sculptor = new Sculptor(pieces);
        for (var first = 0; first < pieces.Count;)
        {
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
        var surface = piece.Solid.Surface;
        var (low, high) = (surface.Points.Min(point => point.Y), surface.Points.Max(point => point.Y));
        var points = new Vector3[surface.Points.Count];
        var normals = new Vector3[points.Length];
        var paints = new uint[points.Length];
        var clear = new float[points.Length];
        Parallel.For(0, points.Length, i =>
        {
            var own = surface.Points[i];
            var point = lump.Settle(piece.ToPart(own), index);
            var normal = lump.Normal(point);
            if (piece.Rough > 0) point += normal * (Bumps(point) * piece.Rough);
            points[i] = point;
            normals[i] = normal;
            paints[i] = piece.Paint.At((own.Y - low) / Math.Max(high - low, 1e-5f)) | Light(point, normal) << 24;
            clear[i] = Clearance(point, index);
        });
        // Bumps lean the surface: its normals come from the triangles then.
        if (piece.Rough > 0) SmoothNormals(surface, points, normals);
        if (piece.IsFaceted) AddFacets(surface, points, normals, paints, clear, piece.Paint.Surface);
        else AddSkin(surface, points, normals, paints, clear, piece.Paint.Surface);
    }

    private void AddSkin(Surface surface, Vector3[] points, Vector3[] normals, uint[] paints, float[] clear, uint look)
    {
        var numbers = new int[points.Length];
        Array.Fill(numbers, -1);
        for (var i = 0; i < surface.Triangles.Count; i += 3)
        {
            var (a, b, c) = Order(surface, i, points, normals);
            if (clear[a] < 0 && clear[b] < 0 && clear[c] < 0) continue;
            indices.Add(Number(a));
            indices.Add(Number(b));
            indices.Add(Number(c));
        }

        ushort Number(int point)
        {
            if (numbers[point] < 0)
            {
                numbers[point] = vertices.Count;
                vertices.Add(new(points[point], normals[point], paints[point], look, Line(clear[point])));
            }
            return (ushort)numbers[point];
        }
    }

    private void AddFacets(Surface surface, Vector3[] points, Vector3[] normals, uint[] paints, float[] clear, uint look)
    {
        for (var i = 0; i < surface.Triangles.Count; i += 3)
        {
            var (a, b, c) = Order(surface, i, points, normals);
            if (clear[a] < 0 && clear[b] < 0 && clear[c] < 0) continue;
            var flat = -Vector3.Normalize(Vector3.Cross(points[b] - points[a], points[c] - points[a]));
            foreach (var corner in (ReadOnlySpan<int>)[a, b, c])
            {
                indices.Add((ushort)vertices.Count);
                vertices.Add(new(points[corner], flat, paints[corner], look, Line(clear[corner])));
            }
        }
    }

    // Seen from outside, corners run counter-clockwise on the screen; with z going into it, their cross product points inwards.
    private static (int, int, int) Order(Surface surface, int first, Vector3[] points, Vector3[] normals)
    {
        var (a, b, c) = (surface.Triangles[first], surface.Triangles[first + 1], surface.Triangles[first + 2]);
        var inwards = Vector3.Cross(points[b] - points[a], points[c] - points[a]);
        return Vector3.Dot(inwards, normals[a] + normals[b] + normals[c]) > 0 ? (a, c, b) : (a, b, c);
    }

    private static void SmoothNormals(Surface surface, Vector3[] points, Vector3[] normals)
    {
        var sums = new Vector3[points.Length];
        for (var i = 0; i < surface.Triangles.Count; i += 3)
        {
            var (a, b, c) = Order(surface, i, points, normals);
            var outwards = -Vector3.Cross(points[b] - points[a], points[c] - points[a]);
            sums[a] += outwards;
            sums[b] += outwards;
            sums[c] += outwards;
        }
        for (var i = 0; i < normals.Length; i++)
            if (sums[i].LengthSquared() > 1e-16f)
                normals[i] = Vector3.Normalize(Vector3.Normalize(sums[i]) + normals[i] * 0.3f);
    }

    // How far the other pieces are; below 0 when one covers the point.
    private float Clearance(Vector3 point, int self)
    {
        const float Deep = 0.004f;
        var clear = 1f;
        for (var i = 0; i < pieces.Count; i++)
            if (i != self && pieces[i].Rough == 0)
                clear = Math.Min(clear, pieces[i].Distance(point, 0.1f) + Deep + pieces[i].Soft * 0.3f);
        return clear;
    }

    // Where pieces meet no line is drawn, or it would cut the model into its pieces.
    private static float Line(float clear) => Math.Clamp((clear - 0.01f) / 0.05f, 0, 1);

    // How open the space in front of the surface is, from 0 to 255.
    private uint Light(Vector3 point, Vector3 normal)
    {
        // Points that another piece covers lead over to it and take its light.
        var (dark, covered) = (0f, Math.Min(0, Nearest(point, 0)));
        foreach (var reach in (ReadOnlySpan<float>)[0.03f, 0.07f, 0.14f, 0.25f])
            dark += Math.Clamp((reach - Math.Min(reach, Nearest(point + normal * reach, reach) - covered)) / reach, 0, 1.3f);
        return (uint)(255 * Math.Clamp(1 - dark * 0.24f, 0.12f, 1));
    }

    private float Nearest(Vector3 point, float limit)
    {
        var nearest = float.MaxValue;
        foreach (var piece in pieces)
            nearest = Math.Min(nearest, piece.Distance(point, limit));
        return nearest;
    }

    private static float Bumps(Vector3 at) =>
        (MathF.Sin(at.X * 9.1f + at.Z * 4.3f + 1) + MathF.Sin(at.Y * 8.3f - at.X * 5.7f + 2) + MathF.Sin(at.Z * 10.7f + at.Y * 3.9f)) / 3;
}
