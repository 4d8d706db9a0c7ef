/*
 * Parses a part's text into pieces, one or more for each entry between semicolons. An entry starts
 * with kind, size and paint, followed by options in any order. ReadLine collects the options, Make
 * creates the solid, and the copies asked for by around and mirror are added in reading order.
 * That order matters later, because a soft piece melts into the ones before it.
 */
using System.Globalization;
using System.Numerics;
using Zelk.Maths;
using Zelk.Templates;

namespace Zelk.Graphics.Shapes;

/// <summary>Reads the solids of a part; docs/models.md describes how they are written.</summary>
internal static class ShapeText
{
    public static List<Piece> Read(string text)
    {
        var pieces = new List<Piece>();
        foreach (var line in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            try
            {
                ReadLine(line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), pieces);
            }
            catch (Exception exception) when (exception is FormatException or IndexOutOfRangeException)
            {
                // Missing words surface as an index error; both kinds become a FormatException
                // that quotes the entry, which is what ShapeMeshes catches.
                throw new FormatException($"\"{line}\": {exception.Message}");
            }
        }
        return pieces;
    }

    private static void ReadLine(string[] words, List<Piece> into)
    {
        var (at, turn, around) = (Vector3.Zero, Vector3.Zero, 1);
        // A round of -1 means that none was given, so that 0 can still ask for sharp edges.
        var (round, soft, rough, sides) = (-1f, 0f, 0f, 0);
        var (isMirrored, isFaceted) = (false, false);
        for (var i = 3; i < words.Length; i++)
            switch (words[i])
            {
                case "at": at = new(ValueText.Numbers(words[++i], 3)); break;
                case "turn": turn = new(ValueText.Numbers(words[++i], 3)); break;
                case "around": around = (int)Number(words[++i]); break;
                case "round": round = Number(words[++i]); break;
                case "soft": soft = Number(words[++i]); break;
                case "rough": rough = Number(words[++i]); break;
                case "sides": sides = (int)Number(words[++i]); break;
                case "mirror": isMirrored = true; break;
                case "facet": isFaceted = true; break;
                default: throw new FormatException($"\"{words[i]}\" is unknown");
            }
        var solid = Make(words[0], words[1], round, sides);
        var paint = Paint.Read(words[2]);
        // The solid is turned about its own origin first and moved afterwards; the other way
        // round, the turn would swing it about the part's origin.
        var place = Matrix4x4.CreateFromQuaternion(Angles.FromEuler(turn)) * Matrix4x4.CreateTranslation(at);
        for (var i = 0; i < around; i++)
        {
            // Turns the moved solid about the part's y axis: around 4 places copies at 0, 90, 180
            // and 270 degrees. A count of 0 or less adds no piece.
            var turned = place * Matrix4x4.CreateRotationY(MathF.Tau * i / around);
            into.Add(new(solid, paint, turned, false, soft, rough, isFaceted));
            // The twin has the same matrix, and Piece flips x itself. All copies share one solid,
            // so its surfaces are built once; with soft set, each copy also melts into the one
            // before.
            if (isMirrored) into.Add(new(solid, paint, turned, true, soft, rough, isFaceted));
        }
    }

    private static Solid Make(string kind, string size, float round, int sides)
    {
        switch (kind)
        {
            case "ball":
                return new Ball(new(ValueText.Numbers(size, 3)), sides);
            case "box":
                var box = new Vector3(ValueText.Numbers(size, 3));
                // A box of 1 by 0.5 by 2 gets a rounding of 0.15.
                return new Box(box, round >= 0 ? round : Math.Min(box.X, Math.Min(box.Y, box.Z)) * 0.3f);
            case "drum":
                var drum = ValueText.Numbers(size, 3);
                // The sizes are foot diameter, top diameter and height.
                return new Lathe(Drum(drum[0] / 2, drum[1] / 2, drum[2], round >= 0 ? round : drum[2] * 0.2f), sides: sides);
            case "leaf":
                var leaf = ValueText.Numbers(size, 3);
                // The sizes are width, length and thickness. A width of 0.4 and a thickness of 0.1
                // press the body to 0.25 of its width along z.
                return new Lathe(Leaf(leaf[0] / 2, leaf[1]), leaf[2] / leaf[0], sides);
            case "ring":
                var ring = ValueText.Numbers(size, 2);
                return new Ring(ring[0], ring[1]);
            case "tiles":
                var tiles = ValueText.Numbers(size, 3);
                return new Tiles(tiles[0], tiles[1], tiles[2]);
            case "lathe":
                return new Lathe([.. size.Split('|').Select(point => new Vector2(ValueText.Numbers(point, 2)))], sides: sides);
            case "tube":
                var bar = size.IndexOf(':');
                // Points follow the colon, separated by bars; the numbers before it are separated
                // by commas.
                return new Tube([.. size[(bar + 1)..].Split('|').Select(point => new Vector3(ValueText.Numbers(point, 3)))],
                    [.. size[..bar].Split(',').Select(Number)]);
            default:
                throw new FormatException($"there is no solid \"{kind}\"");
        }
    }

    // From the middle of the foot to the middle of the top, the edges rounded.
    private static Vector2[] Drum(float foot, float top, float height, float round)
    {
        var profile = new List<Vector2> { new(0, -height / 2) };
        AddEdge(foot, -height / 2, 1);
        AddEdge(top, height / 2, -1);
        profile.Add(new(0, height / 2));
        return [.. profile];

        void AddEdge(float radius, float y, int up)
        {
            // The bend can't exceed the radius or half the height, so foot and top edges don't
            // cross. A radius of 0 leaves no bend, and the edge shrinks to a tip.
            var bend = Math.Min(round, Math.Min(radius, height / 2));
            const int Steps = 2;
            for (var i = 0; i <= Steps; i++)
            {
                // The top edge runs through the angles backwards, because the profile must go on
                // upwards. A foot of radius 0.5 with bend 0.1 gives radii 0.4, 0.471 and 0.5 at
                // heights 0, 0.029 and 0.1 above its base.
                var (sin, cos) = MathF.SinCos(MathF.PI / 2 * (up > 0 ? i : Steps - i) / Steps);
                profile.Add(new(Math.Max(0, radius - bend + sin * bend), y + up * bend * (1 - cos)));
            }
        }
    }

    private static Vector2[] Leaf(float half, float length)
    {
        const int Steps = 8;
        var profile = new Vector2[Steps + 1];
        for (var i = 0; i <= Steps; i++)
        {
            var t = (float)i / Steps;
            // The power moves the widest place to about 0.4 of the length. The ends are set to 0
            // outright, as the sine of a rounded pi isn't exactly 0. Unlike a drum, a leaf starts
            // at height 0 and isn't centred.
            profile[i] = new(half * MathF.Sin(MathF.PI * MathF.Pow(t, 0.75f)) * (i is 0 or Steps ? 0 : 1), length * t);
        }
        return profile;
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal sign whatever the system's language.
    /// </summary>
    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
