/*
 * Flattens one scene of a glTF asset into a single Mesh. Read makes an instance, whose constructor
 * parses the JSON text and loads the buffers, and then walks the scene's nodes. AddNode hands each
 * node's placement down to its children, and AddPiece appends triangles to the shared vertices and
 * indices, with ReadRows decoding the bytes. The usual errors of malformed input become an
 * InvalidDataException that names the asset's path.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Text.Json;
using Zelk.Assets;
using Zelk.Maths;

namespace Zelk.Graphics.Models;

/// <summary>
/// Reads meshes that modelling programs write as glTF, in one file (.glb) or in several (.gltf): all triangles of the scene, in the colours
/// of their corners and materials. Figures in such files look along +z, as here, but have their right hand at -x.
/// </summary>
internal sealed class GltfFile
{
    private const uint Binary = 0x46546C67, TextChunk = 0x4E4F534A;

    private readonly AssetPlace place;
    private readonly JsonElement root;
    private readonly byte[][] buffers;
    private readonly List<MeshVertex> vertices = [];
    private readonly List<ushort> indices = [];

    private GltfFile(AssetPlace place)
    {
        this.place = place;
        var (text, data) = Split(place.Bytes);
        root = JsonSerializer.Deserialize<JsonElement>(text);
        // A buffer without a uri is the binary chunk of a .glb. The order must stay as in the
        // file, because views name their buffer by index.
        buffers = [.. Items(root, "buffers").Select(buffer => buffer.TryGetProperty("uri", out var uri) ? Load(uri.GetString()!) : data)];
    }

    public static Mesh Read(AssetPlace place)
    {
        try
        {
            var file = new GltfFile(place);
            var scene = Items(file.root, "scenes").ElementAt(Number(file.root, "scene"));
            // The mirroring along x goes in as the outermost matrix, so it applies after all
            // placements of the nodes.
            foreach (var node in Items(scene, "nodes"))
                file.AddNode(node.GetInt32(), Matrix4x4.CreateScale(-1, 1, 1));
            return new([.. file.vertices], [.. file.indices]);
        }
        catch (Exception exception) when (exception is JsonException or KeyNotFoundException or InvalidOperationException or FormatException
            or ArgumentException or IndexOutOfRangeException or OverflowException)
        {
            throw new InvalidDataException($"{place.Path}: {exception.Message}");
        }
    }

    /// <summary>
    /// Bytes that are too short or lack the .glb mark are taken whole as JSON text, with no binary
    /// data.
    /// </summary>
    private static (byte[] Text, byte[] Data) Split(byte[] bytes)
    {
        if (bytes.Length < 20 || BinaryPrimitives.ReadUInt32LittleEndian(bytes) != Binary) return (bytes, []);
        if (BinaryPrimitives.ReadUInt32LittleEndian(bytes.AsSpan(16)) != TextChunk) throw new FormatException("the file doesn't begin with its description");
        // Two chunks, each with its length and kind before it.
        var end = 20 + BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(12));
        // With a text of 100 bytes, end is 120; the next 8 bytes are the second chunk's length and
        // kind, and its data start at 128.
        return (bytes[20..end], bytes.Length > end + 8 ? bytes[(end + 8)..] : []);
    }

    /// <summary>
    /// Other files are sought beside this one: "a%20b.bin" named in "models/x.gltf" becomes
    /// "models/a b.bin".
    /// </summary>
    private byte[] Load(string uri)
    {
        if (uri.StartsWith("data:", StringComparison.Ordinal)) return Convert.FromBase64String(uri[(uri.IndexOf(',') + 1)..]);
        return (place with { Path = place.Path[..(place.Path.LastIndexOf('/') + 1)] + Uri.UnescapeDataString(uri) }).Bytes;
    }

    private void AddNode(int index, in Matrix4x4 outer)
    {
        var node = root.GetProperty("nodes")[index];
        // Vectors are rows here, so the node's own placement comes first and its parents' after
        // it. A mesh that two nodes use is added twice, once in each place.
        var toWorld = PlaceOf(node) * outer;
        if (node.TryGetProperty("mesh", out var mesh))
            foreach (var piece in Items(root.GetProperty("meshes")[mesh.GetInt32()], "primitives"))
                AddPiece(piece, toWorld);
        foreach (var child in Items(node, "children"))
            AddNode(child.GetInt32(), toWorld);
    }

    private void AddPiece(JsonElement piece, in Matrix4x4 toWorld)
    {
        const int Triangles = 4;
        // A missing mode means triangles; lines, points, strips and fans are skipped.
        if (Number(piece, "mode", Triangles) != Triangles) return;
        var parts = piece.GetProperty("attributes");
        var points = ReadRows(parts, "POSITION")!;
        var (normals, colors) = (ReadRows(parts, "NORMAL"), ReadRows(parts, "COLOR_0"));
        var paint = PaintOf(piece);
        // Indices have 16 bits and run across all pieces, so the limit is on the total and not on
        // each piece.
        if (vertices.Count + points.Length > ushort.MaxValue) throw new FormatException("the mesh has more than 65,535 corners");

        Matrix4x4.Invert(toWorld, out var inverse);
        // The transposed inverse keeps normals upright on unevenly scaled surfaces: stretched by 2
        // along x, (1, 1, 0) turns to (0.5, 1, 0) before it is normalized.
        var turn = Matrix4x4.Transpose(inverse);
        var added = new MeshVertex[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var normal = normals == null ? Vector3.UnitY : Vector3.Normalize(Vector3.TransformNormal(normals[i].AsVector3(), turn));
            // 20 << 8 sets the shine to 20, below what Mesh.Shines asks for, and leaves part
            // number, glow and ripple at 0.
            added[i] = new(Vector3.Transform(points[i].AsVector3(), toWorld), normal, Pack(colors == null ? paint : colors[i] * paint), 20 << 8);
        }
        // Without indices the corners are taken as they come. Reversing the whole list turns each
        // triangle around: 0 1 2 3 4 5 becomes 5 4 3 2 1 0.
        var order = ReadRows(piece, "indices")?.Select(row => (ushort)row.X).ToList() ?? [.. Enumerable.Range(0, points.Length).Select(i => (ushort)i)];
        // The file's space is a mirror picture of ours; what is mirrored once more has to be turned inside out.
        if (toWorld.GetDeterminant() > 0) order.Reverse();
        // Has to follow the reversal, since it is given the final order.
        if (normals == null) ObjFile.AddNormals(added, order);
        // Taken before the corners are appended, to shift the piece's own indices: after 100
        // earlier corners, its corner 2 is 102.
        var first = vertices.Count;
        vertices.AddRange(added);
        indices.AddRange(order.Select(corner => checked((ushort)(first + corner))));
    }

    /// <summary>
    /// White when any link from piece to colour is missing, so that multiplying by it changes
    /// nothing.
    /// </summary>
    private Vector4 PaintOf(JsonElement piece) =>
        piece.TryGetProperty("material", out var material)
        && root.GetProperty("materials")[material.GetInt32()].TryGetProperty("pbrMetallicRoughness", out var look)
        && Numbers(look, "baseColorFactor") is { } color
            ? new(color) : Vector4.One;

    /// <returns>The rows a property points to, up to four numbers each, or null without the property.</returns>
    private Vector4[]? ReadRows(JsonElement owner, string name)
    {
        if (!owner.TryGetProperty(name, out var index)) return null;
        var rows = root.GetProperty("accessors")[index.GetInt32()];
        if (rows.TryGetProperty("sparse", out _)) throw new FormatException("sparse data are not read");
        var view = root.GetProperty("bufferViews")[rows.GetProperty("bufferView").GetInt32()];
        var kind = Number(rows, "componentType");
        var isShare = rows.TryGetProperty("normalized", out var normalized) && normalized.GetBoolean();
        var width = rows.GetProperty("type").GetString() switch { "SCALAR" => 1, "VEC2" => 2, "VEC3" => 3, "VEC4" => 4, var other => throw new FormatException(other) };
        var size = kind switch { 5121 => 1, 5123 => 2, 5125 or 5126 => 4, _ => throw new FormatException($"data of kind {kind} are not read") };
        // Without a stride the rows lie close together, 12 bytes each for three floats.
        // Interleaved with normals the stride is 24, and row 2 begins at 48.
        var step = Number(view, "byteStride", width * size);
        var data = buffers[Number(view, "buffer")].AsSpan(Number(view, "byteOffset") + Number(rows, "byteOffset"));
        var read = new Vector4[Number(rows, "count")];
        for (var i = 0; i < read.Length; i++)
        {
            // Numbers the row doesn't have stay 1, so a colour of three numbers is opaque.
            read[i] = Vector4.One;
            for (var j = 0; j < width; j++)
            {
                var at = data[(i * step + j * size)..];
                // Normalized integers become fractions of their largest value, as 51 of 255 gives
                // 0.2; otherwise they keep their value, as indices need.
                read[i][j] = kind switch
                {
                    5121 => at[0] / (isShare ? 255f : 1),
                    5123 => BinaryPrimitives.ReadUInt16LittleEndian(at) / (isShare ? 65535f : 1),
                    5125 => BinaryPrimitives.ReadUInt32LittleEndian(at),
                    _ => BinaryPrimitives.ReadSingleLittleEndian(at),
                };
            }
        }
        return read;
    }

    private static Matrix4x4 PlaceOf(JsonElement node)
    {
        // The file lists columns for column vectors; read as rows they suit row vectors, with the
        // translation in m[12] to m[14]. A matrix takes precedence over separate scale, rotation
        // and translation.
        if (Numbers(node, "matrix") is { } m)
            return new(m[0], m[1], m[2], m[3], m[4], m[5], m[6], m[7], m[8], m[9], m[10], m[11], m[12], m[13], m[14], m[15]);
        var size = Numbers(node, "scale") is { } scale ? new Vector3(scale) : Vector3.One;
        var turn = Numbers(node, "rotation") is { } r ? new Quaternion(r[0], r[1], r[2], r[3]) : Quaternion.Identity;
        var at = Numbers(node, "translation") is { } move ? new Vector3(move) : Vector3.Zero;
        return Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(at);
    }

    // Files count light evenly, screens don't.
    private static uint Pack(Vector4 light) => new Color(Curve(light.X), Curve(light.Y), Curve(light.Z)).Packed;

    /// <summary>
    /// Clamped first, as a negative base would give NaN. A light of 0.5 becomes about 0.73.
    /// </summary>
    private static float Curve(float light) => MathF.Pow(Math.Clamp(light, 0, 1), 1 / 2.2f);

    /// <summary>
    /// A missing list counts as empty, so nodes without children end the recursion.
    /// </summary>
    private static IEnumerable<JsonElement> Items(JsonElement owner, string name) =>
        owner.TryGetProperty(name, out var list) ? list.EnumerateArray() : Enumerable.Empty<JsonElement>();

    private static float[]? Numbers(JsonElement owner, string name) =>
        owner.TryGetProperty(name, out var list) ? [.. list.EnumerateArray().Select(item => item.GetSingle())] : null;

    private static int Number(JsonElement owner, string name, int otherwise = 0) =>
        owner.TryGetProperty(name, out var number) ? number.GetInt32() : otherwise;
}
