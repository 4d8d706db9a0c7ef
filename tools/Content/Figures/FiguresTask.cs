/*
 * Turns recipes, one picture to a line, into image files with descriptions of where things lie in
 * them. Run reads each recipe and picks the kind of picture by its values: a ground, a sheet of a
 * moving figure, a portrait or a still. Sheets save their own image and JSON at once, while the
 * others are gathered and packed by SavePage into one page per recipe. Models are posed by the
 * shared Engine, which Place resets, so a figure must be painted before the next one is placed.
 */
using System.Globalization;
using System.Numerics;
using GameFramework;
using SkiaSharp;
using Zelk.Animation;
using Zelk.Assets;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Content.Figures;

/// <summary>
/// Makes flat pictures of the solid models: sheets of walking figures and scenery for where hundreds of them stand, and, from the folder
/// "Sprites", pages of atlases for screens.
/// </summary>
public sealed class FiguresTask : IContentTask
{
    private const float PixelsPerUnit = 100;
    private const float Pitch = 42;
    private const int Steps = 8;
    private const int Directions = 5;
    private const int Gap = 2;
    private const int PageWidth = 2048;
    private const int PortraitSide = 144;

    public string Verb => "figures";

    public string Summary => "paints sheets of walking figures and flat scenery from the solid models";

    public int Order => 45;

    public bool Run(ContentFolder content)
    {
        // Holds the names of recipes, without folder and ending, split by commas. When the
        // variable is not set, only is null and no recipe is skipped.
        var only = Environment.GetEnvironmentVariable("ZELK_ATLAS")?.Split(',');
        // Sorted because the file system promises no order.
        foreach (var file in Directory.EnumerateFiles(Path.Combine(content.Recipes, "Figures", "Recipes"), "*.txt", SearchOption.AllDirectories).Order())
        {
            var isForScreens = Path.GetFileName(Path.GetDirectoryName(file)) == "Sprites";
            var page = Path.GetFileNameWithoutExtension(file);
            if (only?.Contains(page) == false) continue;
            var pictures = new List<(string Name, SKBitmap Picture)>();
            foreach (var line in File.ReadLines(file))
            {
                var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                if (words.Length == 0 || words[0].StartsWith('#')) continue;
                // After the name and the model (or the motifs) come pairs such as scale=1.5. A
                // word without "=" or a key given twice throws, and so ends the whole run.
                var values = words[2..].Select(static word => word.Split('=')).ToDictionary(static pair => pair[0], static pair => pair[1]);
                // The order of the tests matters: colors wins over clip, and both win over the
                // folder. The seed of a ground is the number of pictures before it on the page, so
                // moving its line in the recipe changes how it looks.
                if (values.TryGetValue("colors", out var colors)) pictures.Add((words[0], PaintGround(words[1], colors, pictures.Count)));
                else if (values.TryGetValue("clip", out var clip)) PaintSheet(content, words[0], words[1], clip, values);
                else if (isForScreens) pictures.Add((words[0], PaintPortrait(words[1], values)));
                else pictures.Add((words[0], PaintStill(words[1], values)));
            }
            if (pictures.Count > 0) SavePage(isForScreens ? content.PathOf("sprites", page) : content.PathOf("survival", "sheets", page), pictures);
        }
        return true;
    }

    /// <summary>
    /// Reads with the invariant culture, so 1.5 means the same on every machine. A missing value
    /// gets the default, while text that is no number throws.
    /// </summary>
    private static float Number(Dictionary<string, string> values, string name, float missing) =>
        values.TryGetValue(name, out var text) ? float.Parse(text, CultureInfo.InvariantCulture) : missing;

    /// <summary>
    /// The scale given here multiplies the recipe's own, which lets PaintPortrait fit a figure
    /// without losing that value.
    /// </summary>
    private static FigurePainter MakePainter(Dictionary<string, string> values, float scale = 1)
    {
        var tint = values.TryGetValue("tint", out var text) ? SKColor.Parse(text) : SKColors.White;
        return new FigurePainter(PixelsPerUnit * scale * Number(values, "scale", 1), Number(values, "pitch", Pitch))
        {
            Tint = new Vector3(tint.Red, tint.Green, tint.Blue) / 255,
            Shadow = Number(values, "shadow", 0.9f),
        };
    }

    /// <summary>
    /// Needs three colours at least, since GroundPainter reads the first three.
    /// </summary>
    private static SKBitmap PaintGround(string motifs, string colors, int seed) =>
        GroundPainter.Paint(seed, [.. colors.Split(',').Select(SKColor.Parse)], motifs.Split(','));

    private static SceneObject Place(string model)
    {
        Engine.Reset();
        // Callers turn the figure and switch off components, so they get a clone and not the
        // looked-up object itself.
        return (AssetLookup.Get<SceneObject>(model) ?? throw new InvalidDataException($"There is no model {model}")).Clone();
    }

    private static SKBitmap PaintStill(string model, Dictionary<string, string> values)
    {
        var figure = Place(model);
        figure.Transform.LocalRotation = Angles.FromEuler(0, 180 + Number(values, "turn", 0), 0);
        Engine.Step(Steps / 60f);
        // Larger than it can be, then cut to what is there.
        const int Room = 900;
        // The foot lies at 450, 720, low in the picture, because models mostly rise above their
        // origin. At scale 1 the room is 9 units wide; what reaches beyond it is lost.
        using var picture = MakePainter(values).Paint(figure, new(Room, Room), new(Room / 2f, Room * 0.8f));
        return Cut(picture, BoundsOf(picture));
    }

    // As large as fits into a square, from in front and a little aside.
    private static SKBitmap PaintPortrait(string model, Dictionary<string, string> values)
    {
        const float Sample = 0.4f;
        var side = (int)Number(values, "side", PortraitSide);
        var room = 3 * side;
        var foot = new Vector2(room / 2f, room * 0.8f);
        // Defaults for portraits. They must be in place before MakePainter reads the values, and
        // TryAdd lets the recipe's own win.
        values.TryAdd("pitch", "12");
        values.TryAdd("shadow", "0");
        var figure = Place(model);
        figure.Transform.LocalRotation = Angles.FromEuler(0, 180 + Number(values, "turn", 24), 0);
        var spinning = new List<Rotate>();
        figure.GetComponentsInTree(spinning);
        // Switched off before the Engine steps, so that these parts stay at the angle the model
        // gives them.
        foreach (var part in spinning)
            part.Enabled = false;
        Engine.Step(1 / 60f);
        using var sample = MakePainter(values, Sample).Paint(figure, new(room, room), foot);
        var rough = BoundsOf(sample);
        // The first picture only measures. If it is 100 pixels on its longer side and the portrait
        // 144, the scale becomes 0.4 * 140 / 100 = 0.56, which makes the figure about 140 pixels
        // long. The 4 left over take up rounding and the outlines, whose width does not scale.
        using var picture = MakePainter(values, Sample * (side - 4) / Math.Max(rough.Width, rough.Height)).Paint(figure, new(room, room), foot);
        var area = BoundsOf(picture);
        var portrait = new SKBitmap(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        Copy(picture, area, portrait, Math.Max(0, (side - area.Width) / 2), Math.Max(0, (side - area.Height) / 2));
        return portrait;
    }

    private static void PaintSheet(ContentFolder content, string name, string model, string clip, Dictionary<string, string> values)
    {
        var figure = Place(model);
        var painter = MakePainter(values);
        const int Room = 420;
        var foot = new Vector2(Room / 2f, Room * 0.72f);
        Engine.Step(1 / 60f);
        var animator = figure.GetComponentInTree<Animator>()!;
        var seconds = animator.Clips.Find(clip)!.Seconds;
        animator.Play(clip);
        // Two whole rounds of the clip pass unpainted, so the first painted step does not show the
        // start from rest.
        for (var i = 0; i < Steps * 2; i++)
            Engine.Step(seconds / Steps);
        var pictures = new SKBitmap[Directions, Steps];
        var all = SKRectI.Empty;
        for (var step = 0; step < Steps; step++)
        {
            // Time moves once per step, not per direction, so the five directions of a column show
            // the same pose, turned by 0 to 180 degrees.
            Engine.Step(seconds / Steps);
            for (var direction = 0; direction < Directions; direction++)
            {
                figure.Transform.LocalRotation = Angles.FromEuler(0, direction * 45, 0);
                pictures[direction, step] = painter.Paint(figure, new(Room, Room), foot);
                var bounds = BoundsOf(pictures[direction, step]);
                // The bounds of all pictures together give every cell the same size, with the foot
                // at the same place in it. The first is taken as it is, because a union with the
                // empty rectangle would pull in the corner 0,0.
                all = all.IsEmpty ? bounds : SKRectI.Union(all, bounds);
            }
        }
        // The gap stays transparent, so a neighbour does not bleed into a frame when the sheet is
        // drawn smoothed.
        using var sheet = new SKBitmap((all.Width + Gap) * Steps, (all.Height + Gap) * Directions, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var clips = new List<string>();
        for (var direction = 0; direction < Directions; direction++)
        {
            var frames = new List<string>();
            for (var step = 0; step < Steps; step++)
            {
                var (x, y) = (step * (all.Width + Gap), direction * (all.Height + Gap));
                Copy(pictures[direction, step], all, sheet, x, y);
                // Empty rims cost as much to draw as the figure itself; only the feet must lie inside.
                var own = SKRectI.Union(BoundsOf(pictures[direction, step]), new((int)foot.X, (int)foot.Y, (int)foot.X + 1, (int)foot.Y));
                // Places are counted in the sheet and ofx from the foot. With cells 102 apart,
                // all.Left 180 and own.Left 190, the second step has x = 102 + 10 = 112 and ofx =
                // 190 - 210 = -20.
                frames.Add($$"""{"x":{{x + own.Left - all.Left}},"y":{{y + own.Top - all.Top}},"w":{{own.Width}},"h":{{own.Height}},"ofx":{{own.Left - (int)foot.X}},"ofy":{{(int)foot.Y - own.Bottom - own.Height}}}""");
                // Not earlier, since the picture is copied and measured just above.
                pictures[direction, step].Dispose();
            }
            // The rate is rounded to whole frames, so len keeps the exact time: 8 steps in 0.8
            // seconds give 10.
            clips.Add($$"""
                {"name":"move_{{direction}}","frameRate":{{(int)MathF.Round(Steps / seconds)}},"len":{{seconds.ToString(CultureInfo.InvariantCulture)}},"frames":[{{string.Join(",", frames)}}]}
                """);
        }
        Save(sheet, content.PathOf("survival", "sheets", name + ".png"));
        File.WriteAllText(content.PathOf("survival", "sheets", name + ".json"), $"{{\"clips\":[\n{string.Join(",\n", clips)}\n]}}\n");
    }

    /// <summary>
    /// Right and bottom lie one past the last visible pixel: a single one at 3,4 gives 3,4,4,5. The
    /// shadow counts as visible. A wholly transparent picture gives an inside-out rectangle with
    /// negative sizes, so callers need at least one visible pixel.
    /// </summary>
    private static SKRectI BoundsOf(SKBitmap picture)
    {
        var (left, top, right, bottom) = (picture.Width, picture.Height, 0, 0);
        for (var y = 0; y < picture.Height; y++)
            for (var x = 0; x < picture.Width; x++)
                if (picture.GetPixel(x, y).Alpha > 0)
                    (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
        return new(left, top, right, bottom);
    }

    private static SKBitmap Cut(SKBitmap picture, SKRectI area)
    {
        var cut = new SKBitmap(area.Width, area.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        Copy(picture, area, cut, 0, 0);
        return cut;
    }

    /// <summary>
    /// Replaces pixels, alpha included, instead of blending them. The area must fit into the target
    /// at the given place.
    /// </summary>
    private static void Copy(SKBitmap from, SKRectI area, SKBitmap to, int left, int top)
    {
        for (var y = 0; y < area.Height; y++)
            for (var x = 0; x < area.Width; x++)
                to.SetPixel(left + x, top + y, from.GetPixel(area.Left + x, area.Top + y));
    }

    // In rows, the highest first.
    private static void SavePage(string page, List<(string Name, SKBitmap Picture)> pictures)
    {
        var places = new Dictionary<string, (int X, int Y)>();
        var (x, y, row) = (0, 0, 0);
        foreach (var (name, picture) in pictures.OrderByDescending(static entry => entry.Picture.Height))
        {
            // Starts a new row below the highest picture of the last one. Two grounds of 1002 fit
            // side by side (1004 + 1002 = 2006), and a third goes to y = 1004.
            if (x + picture.Width > PageWidth) (x, y, row) = (0, y + row + Gap, 0);
            // Names must differ within a page, as a second one would take over the place of the
            // first.
            places[name] = (x, y);
            x += picture.Width + Gap;
            row = Math.Max(row, picture.Height);
        }
        using var sheet = new SKBitmap(PageWidth, y + row, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var lines = new List<string> { "density 1" };
        foreach (var (name, picture) in pictures)
        {
            var (left, top) = places[name];
            Copy(picture, new(0, 0, picture.Width, picture.Height), sheet, left, top);
            // Grounds have the next piece's first pixels around them, so that no seam shows.
            var edge = picture.Width == GroundPainter.Side + 2 ? 1 : 0;
            // Lines follow the recipe's order, not the packing. A ground at 0,0 is listed as 1 1
            // 1000 1000, which leaves out its rim. Width alone marks a ground, so no other picture
            // should be 1002 wide.
            lines.Add($"{name} {left + edge} {top + edge} {picture.Width - 2 * edge} {picture.Height - 2 * edge}");
        }
        Save(sheet, page + ".png");
        File.WriteAllText(page + ".atlas", string.Join('\n', lines) + "\n");
    }

    private static void Save(SKBitmap picture, string path)
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, data.ToArray());
    }
}
