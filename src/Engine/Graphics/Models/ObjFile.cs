/*
 * Turns the text of an OBJ file into one mesh in a single pass over its lines. Read gathers
 * points, colours and normals, and its local Corner gives each face word a vertex number, adding a
 * vertex only for a word and paint not met together before. Nothing is looked up ahead, so points,
 * normals and materials must come before the lines that use them. AddNormals runs after all faces,
 * if the file gave no normals.
 */
using System.Globalization;
using System.Numerics;
using Zelk.Assets;
using Zelk.Maths;

namespace Zelk.Graphics.Models;

/// <summary>
/// Reads meshes that modelling programs write as OBJ: corners, colours behind them or from the material file's "Kd", and faces.
/// Such files count z towards the viewer; here it goes into the picture.
/// </summary>
internal static class ObjFile
{
    public static Mesh Read(AssetPlace place)
    {
        var (points, colors, normals) = (new List<Vector3>(), new List<uint>(), new List<Vector3>());
        var materials = new Dictionary<string, uint>();
        var (vertices, indices, numbers) = (new List<MeshVertex>(), new List<ushort>(), new Dictionary<(string, uint), ushort>());
        var paint = 0xFFFFFFFF;
        var line = 0;
        foreach (var text in place.Text.Split('\n'))
        {
            line++;
            var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            try
            {
                switch (words[0])
                {
                    case "v":
                        points.Add(Vector(words, 1));
                        // 0 marks a point without a colour of its own; Corner then takes the
                        // current paint.
                        colors.Add(words.Length >= 7 ? Pack(new(Number(words[4]), Number(words[5]), Number(words[6]))) : 0);
                        break;
                    case "vn":
                        normals.Add(Vector(words, 1));
                        break;
                    case "mtllib":
                        ReadMaterials(place, words[1], materials);
                        break;
                    case "usemtl":
                        paint = materials.GetValueOrDefault(words[1], 0xFFFFFFFF);
                        break;
                    case "f":
                        // Splits a face into a fan around its first corner: "f 1 2 3 4" gives 1 2
                        // 3 and 1 3 4. Fewer than three corners give nothing.
                        for (var i = 3; i < words.Length; i++)
                            indices.AddRange([Corner(words[1]), Corner(words[i - 1]), Corner(words[i])]);
                        break;
                }
            }
            catch (Exception exception) when (exception is FormatException or ArgumentOutOfRangeException or IndexOutOfRangeException)
            {
                throw new InvalidDataException($"{place.Path}({line}): {exception.Message}");
            }
        }
        var mesh = vertices.ToArray();
        if (normals.Count == 0) AddNormals(mesh, indices);
        return new(mesh, [.. indices]);

        ushort Corner(string word)
        {
            // The paint is part of the key because the vertex stores it: one word under two
            // materials needs two vertices.
            if (numbers.TryGetValue((word, paint), out var known)) return known;
            var parts = word.Split('/');
            var point = Index(parts[0], points.Count);
            var normal = parts.Length > 2 && normals.Count > 0 ? normals[Index(parts[2], normals.Count)] : Vector3.Zero;
            vertices.Add(new(points[point], normal, colors[point] != 0 ? colors[point] : paint, 20 << 8));
            // Keeps the cast below from wrapping: the highest number handed out is 65,534.
            if (vertices.Count > ushort.MaxValue) throw new FormatException("the mesh has more than 65,535 corners");
            return numbers[(word, paint)] = (ushort)(vertices.Count - 1);
        }
    }

    // Counted from 1, or from the last one backwards.
    private static int Index(string text, int count)
    {
        // With 8 points, "1" gives 0 and "-1" gives 7. "0" gives 8, which the list lookup rejects
        // and Read reports with path and line.
        var index = int.Parse(text, CultureInfo.InvariantCulture);
        return index > 0 ? index - 1 : count + index;
    }

    private static void ReadMaterials(AssetPlace place, string file, Dictionary<string, uint> into)
    {
        var path = place.Path[..(place.Path.LastIndexOf('/') + 1)] + file;
        // A missing material file is no error: usemtl then finds no such name and paints white.
        if (place.Files.Read(path) == null) return;
        var name = "";
        foreach (var text in (place with { Path = path }).Text.Split('\n'))
        {
            var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words is ["newmtl", ..]) name = words[1];
            if (words is ["Kd", ..]) into[name] = Pack(new(Number(words[1]), Number(words[2]), Number(words[3])));
        }
    }

    internal static void AddNormals(MeshVertex[] mesh, List<ushort> indices)
    {
        var sums = new Vector3[mesh.Length];
        for (var i = 0; i < indices.Count; i += 3)
        {
            var (a, b, c) = (indices[i], indices[i + 1], indices[i + 2]);
            // Vector has turned z round, which mirrors the winding, so the cross product is
            // negated to point outwards. Its length grows with the triangle's area, so large faces
            // weigh more in the sum.
            var outwards = -Vector3.Cross(mesh[b].Position - mesh[a].Position, mesh[c].Position - mesh[a].Position);
            (sums[a], sums[b], sums[c]) = (sums[a] + outwards, sums[b] + outwards, sums[c] + outwards);
        }
        // Where the sum is zero, normalizing would give NaN, so the normal points up instead.
        for (var i = 0; i < mesh.Length; i++)
            mesh[i].Normal = MeshVertex.PackNormal(sums[i].LengthSquared() > 0 ? Vector3.Normalize(sums[i]) : Vector3.UnitY);
    }

    private static uint Pack(Vector3 color) => new Color(color.X, color.Y, color.Z).Packed;

    /// <summary>
    /// Serves points and normals alike, so that both are mirrored together.
    /// </summary>
    private static Vector3 Vector(string[] words, int first) => new(Number(words[first]), Number(words[first + 1]), -Number(words[first + 2]));

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
