/*
 * Turns a toy's lines into a flat list of parts in the order of the lines, which blending and
 * "cut" rely on. The public Read opens a file and adds file and line to a problem; the private one
 * does a single line and calls itself for scatter and arc, while use starts the public one on
 * another toy. Paints are handed inwards and don't come back. SourceOf follows the same uses but
 * only gathers texts.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Zelk.Content.Sprites;

/// <summary>
/// Reads a toy from its text. A line is a part: "ball PAINT x,y,z radii", "box PAINT x,y,z halves", "drum PAINT x,y,z foot,half,top",
/// "ring PAINT x,y,z radius,thickness", "limb PAINT x,y,z tip radii"; then words such as "mirror", "turn=0,0,20", "blend=1", "cut" (out of the part above),
/// "round=1", "squash=1,1,0.3". "use FILE x,y,z" takes in another toy.
/// </summary>
internal sealed partial class ToyFile(string folder)
{
    /// <summary>
    /// Toys are found by file name alone, whatever their subfolder, so two of the same name make
    /// this throw.
    /// </summary>
    private readonly Dictionary<string, string> paths =
        Directory.GetFiles(folder, "*.toy", SearchOption.AllDirectories).ToDictionary(path => Path.GetFileNameWithoutExtension(path));

    /// <summary>The text of a toy and of all toys in it.</summary>
    public string SourceOf(string name)
    {
        var texts = new Dictionary<string, string>();
        Add(name);
        return string.Join('\n', texts.Values);

        void Add(string toy)
        {
            // Entering the name before its text is read takes each toy once and ends circles of
            // uses.
            if (!texts.TryAdd(toy, "")) return;
            texts[toy] = File.ReadAllText(PathOf(toy));
            foreach (Match use in Use().Matches(texts[toy]))
                foreach (var used in use.Groups[1].Value.Split('|'))
                    Add(used);
        }
    }

    public List<ToyPart> Read(string name, IReadOnlyDictionary<string, string>? paints = null)
    {
        var known = new Dictionary<string, string>(paints ?? new Dictionary<string, string>());
        var parts = new List<ToyPart>();
        // Shared by the parts this file adds itself; a used toy gets its own, so that ToyCamera
        // doesn't blend the two.
        var owner = new object();
        var number = 0;
        foreach (var line in File.ReadLines(PathOf(name)))
        {
            number++;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            try
            {
                Read(words, known, parts, owner);
            }
            catch (Exception problem) when (problem is FormatException or IndexOutOfRangeException or ArgumentException)
            {
                throw new FormatException($"{name}.toy({number}): {problem.Message}", problem);
            }
        }
        return parts;
    }

    private void Read(string[] words, Dictionary<string, string> paints, List<ToyPart> parts, object owner)
    {
        // "paint NAME COLOUR" names a colour that an including toy may have chosen already.
        if (words[0] == "paint")
        {
            // The first colour stays. This line must come before the parts that use the name, as
            // Paint looks it up at once.
            paints.TryAdd(words[1], words[2]);
            return;
        }
        if (words[0] == "use")
        {
            var options = Words.Read(words.Skip(3));
            // The used toy gets the paints known here, then the line's own pairs, whose values may
            // be names too: with trim as #FF8800, "band=trim" passes band as #FF8800. The later
            // entry wins.
            var chosen = paints.Concat(words.Skip(3).Where(word => word.Contains('=')).Select(word => word.Split('='))
                .Select(pair => KeyValuePair.Create(pair[0], paints.GetValueOrDefault(pair[1], pair[1]))));
            var inner = Read(words[1], chosen.GroupBy(pair => pair.Key).ToDictionary(group => group.Key, group => group.Last().Value));
            var turn = Angles(options.Text("turn", "0,0,0"));
            var moved = inner.Select(part => part.Moved(Vector(words[2]), turn, options.Number("scale", 1))).ToList();
            parts.AddRange(moved);
            if (options.Has("mirror")) parts.AddRange(moved.Select(part => part.Mirrored()));
            return;
        }
        // "scatter COUNT seed from to small,large use TOY ..." strews copies of a toy between two corners, evenly from left to right.
        if (words[0] == "scatter")
        {
            var count = int.Parse(words[1], CultureInfo.InvariantCulture);
            // The seed makes the strewing repeatable, as long as the order and number of draws
            // below stay the same.
            var random = new Random(int.Parse(words[2], CultureInfo.InvariantCulture));
            var (from, to, sizes) = (Vector(words[3]), Vector(words[4]), Vector(words[5]));
            var kinds = words[7].Split('|');
            for (var i = 0; i < count; i++)
            {
                // Each copy keeps to its own slice: with 4 copies, i = 1 lands between 1.15 / 4 =
                // 0.29 and 1.85 / 4 = 0.46 of the width.
                var share = new Vector3((i + 0.15f + 0.7f * random.NextSingle()) / count, random.NextSingle(), random.NextSingle());
                var place = from + (to - from) * share;
                var size = sizes.X + (sizes.Y - sizes.X) * random.NextSingle();
                var turn = random.NextSingle() * 70 - 35;
                // Scale and turn are added here, so a scatter line with its own fails on the
                // doubled name.
                Read(["use", kinds[random.Next(kinds.Length)], Text(place), .. words[8..], "scale=" + Text(size), $"turn=0,{Text(turn)},0"], paints, parts, owner);
            }
            return;
        }
        // "arc COUNT x,y,z radii from,to PART ..." sets copies of a part around an oval, their tops outwards.
        if (words[0] == "arc")
        {
            var copies = new List<ToyPart>();
            Read(words[5..], paints, copies, owner);
            var count = int.Parse(words[1], CultureInfo.InvariantCulture);
            var (middle, radii, range) = (Vector(words[2]), Vector(words[3]), Vector(words[4]));
            for (var i = 0; i < count; i++)
            {
                // A full circle divides by count, so that the last copy doesn't land on the first:
                // 0 to 360 with 4 gives 0, 90, 180, 270. A shorter range reaches both ends: 0 to
                // 90 gives 0, 30, 60, 90.
                var angle = (range.X + (range.Y - range.X) * i / Math.Max(1, range.Y - range.X >= 360 ? count : count - 1)) * MathF.PI / 180;
                var place = middle + new Vector3(MathF.Sin(angle) * radii.X, MathF.Cos(angle) * radii.Y, 0);
                parts.AddRange(copies.Select(part => part.Moved(place, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -angle), 1)));
            }
            return;
        }
        var form = Enum.Parse<ToyForm>(words[0], ignoreCase: true);
        var isLimb = form == ToyForm.Limb;
        var more = Words.Read(words.Skip(isLimb ? 5 : 4));
        var part = new ToyPart
        {
            Form = form,
            Owner = owner,
            Paint = ToyPaint.Read(Paint(words[1], paints)),
            Place = Vector(words[2]),
            Tip = isLimb ? Vector(words[3]) : default,
            Size = Vector(words[isLimb ? 4 : 3]),
            Round = more.Number("round", form is ToyForm.Box or ToyForm.Drum ? 0.5f : 0),
            Blend = more.Number("blend", 0),
            Squash = Vector(more.Text("squash", "1,1,1")),
            Turn = Angles(more.Text("turn", "0,0,0")),
        };
        if (more.Has("cut"))
        {
            // Replaces the last part of the list, so one must have come before; otherwise the
            // index throws and the line is named.
            parts[^1] = parts[^1].Without(part);
            return;
        }
        parts.Add(part);
        if (more.Has("mirror")) parts.Add(part.Mirrored());
    }

    private string PathOf(string name) => paths.TryGetValue(name, out var path) ? path : throw new FormatException($"There is no toy {name}");

    /// <summary>
    /// Finds the first use in a line, also behind scatter or arc, unless a # stands before it.
    /// </summary>
    [GeneratedRegex(@"^[^#\n]*?\buse (\S+)", RegexOptions.Multiline)]
    private static partial Regex Use();

    /// <summary>
    /// Puts in the colour of a known name; what follows a slash replaces the colour's own ending:
    /// with skin as #FFCC99/gloss, "skin/flat" gives #FFCC99/flat.
    /// </summary>
    private static string Paint(string text, Dictionary<string, string> paints)
    {
        var parts = text.Split('/', 2);
        var colour = paints.GetValueOrDefault(parts[0], parts[0]);
        return parts.Length > 1 ? colour.Split('/')[0] + "/" + parts[1] : colour;
    }

    private static string Text(float number) => number.ToString("0.###", CultureInfo.InvariantCulture);

    private static string Text(Vector3 place) => $"{Text(place.X)},{Text(place.Y)},{Text(place.Z)}";

    /// <summary>
    /// One number fills all three, and two give Z the value of X: "2,5" becomes 2, 5, 2.
    /// </summary>
    private static Vector3 Vector(string text)
    {
        var numbers = text.Split(',').Select(number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray();
        return numbers.Length switch
        {
            1 => new Vector3(numbers[0]),
            2 => new Vector3(numbers[0], numbers[1], numbers[0]),
            _ => new Vector3(numbers[0], numbers[1], numbers[2]),
        };
    }

    /// <summary>
    /// Takes degrees about X, Y and Z. The rightmost turn, Z, is done first, then X, then Y.
    /// </summary>
    private static Quaternion Angles(string text)
    {
        var angles = Vector(text) * (MathF.PI / 180);
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, angles.Y) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, angles.X)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angles.Z);
    }
}
