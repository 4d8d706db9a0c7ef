/*
 * Paints ground that can be laid side by side without seams. Paint fills the picture with the base
 * colour, then adds blotches, cobbles and scattered motifs in that order, so later things lie on
 * top. Repeat is what makes the edges match: it draws each scattered piece nine times, one Side
 * apart, while Cobbles does its own wrapping. Chance comes from the one seed, so the order in
 * which random numbers are drawn is part of the result, and an extra call changes what is painted
 * after it.
 */
using SkiaSharp;

namespace Zelk.Content.Figures;

/// <summary>Paints pieces of ground that begin again after their width and height, with the first pixels of the next piece around them.</summary>
internal static class GroundPainter
{
    /// <summary>
    /// FiguresTask tells grounds from other pictures by this number plus the rim of two.
    /// </summary>
    public const int Side = 1000;

    private delegate void Motif(SKCanvas canvas, Random random, SKColor dark, SKColor light);

    /// <summary>
    /// How many of each are scattered, and how one is drawn around 0,0. Cobbles are laid as a whole
    /// in Paint; their entry with a count of 0 is there so that the lookup by name succeeds. A name
    /// not listed here throws.
    /// </summary>
    private static readonly Dictionary<string, (int Count, Motif Draw)> Motifs = new()
    {
        ["grass"] = (260, Grass),
        ["petals"] = (60, Petals),
        ["pebbles"] = (70, Pebbles),
        ["ripples"] = (90, Ripples),
        ["cobbles"] = (0, static (_, _, _, _) => { }),
        ["leaves"] = (70, Leaves),
    };

    /// <param name="seed">The same one gives the same ground.</param>
    /// <param name="colors">The ground's, then a darker and a lighter one.</param>
    /// <param name="motifs">What lies and grows on it.</param>
    public static SKBitmap Paint(int seed, SKColor[] colors, string[] motifs)
    {
        var random = new Random(seed);
        var picture = new SKBitmap(Side + 2, Side + 2, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(colors[0]);
        // Moves 0,0 to the pixel 1,1. The rim of one pixel then shows places -1 and 1000, which
        // belong to the neighbouring pieces.
        canvas.Translate(1, 1);
        for (var i = 0; i < 46; i++)
        {
            var (size, color) = (40 + random.Next(130), random.Next(2) == 0 ? colors[1] : colors[2]);
            using var paint = new SKPaint { Color = color.WithAlpha((byte)(34 + random.Next(36))), IsAntialias = true };
            // Made once, outside Repeat, so the nine copies have the same shape.
            using var blotch = Blotch(random, size);
            Repeat(canvas, random, () => canvas.DrawPath(blotch, paint));
        }
        // Before the motifs, so that petals or leaves lie on the stones wherever "cobbles" stands
        // in the list.
        if (motifs.Contains("cobbles")) Cobbles(canvas, random, colors[1], colors[2]);
        foreach (var name in motifs)
            for (var i = 0; i < Motifs[name].Count; i++)
            {
                // Each of the nine copies starts a new Random from this seed and so looks the
                // same. If they shared the outer one, the two halves of a piece cut by an edge
                // would not match.
                var seedOfOne = random.Next();
                Repeat(canvas, random, () => Motifs[name].Draw(canvas, new Random(seedOfOne), colors[1], colors[2]));
            }
        return picture;
    }

    // What crosses an edge comes in again on the other side.
    private static void Repeat(SKCanvas canvas, Random random, Action draw)
    {
        var (x, y) = (random.Next(Side), random.Next(Side));
        for (var i = 0; i < 9; i++)
        {
            canvas.Save();
            // At x = 990 the copies stand at -10, 990 and 1990, and the first shows at the left
            // what the second loses at the right. Save and Restore let a motif move or turn the
            // canvas.
            canvas.Translate(x + (i % 3 - 1) * Side, y + (i / 3 - 1) * Side);
            draw();
            canvas.Restore();
        }
    }

    private static SKPath Blotch(Random random, float size)
    {
        using var ovals = new SKPathBuilder();
        // The corners are scattered around 0,0, not the centres, so a blotch lies mostly to the
        // right and below its place. At size 100 an oval is 60 to 120 wide and 35 to 65 high.
        for (var i = 0; i < 5; i++)
            ovals.AddOval(SKRect.Create((random.NextSingle() - 0.5f) * size, (random.NextSingle() - 0.5f) * size * 0.6f, size * (0.6f + random.NextSingle() * 0.6f), size * (0.35f + random.NextSingle() * 0.3f)));
        using var path = ovals.Detach();
        // Merges the ovals into one outline; the caller must dispose the path.
        return path.Simplify();
    }

    private static void Grass(SKCanvas canvas, Random random, SKColor dark, SKColor light)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3.4f, StrokeCap = SKStrokeCap.Round, Color = (random.Next(3) == 0 ? light : dark).WithAlpha(150) };
        for (var blade = -1; blade <= 1; blade++)
        {
            using var line = new SKPathBuilder();
            line.MoveTo(blade * 3, 0);
            // The factor blade bends the outer two away from each other and leaves the middle one
            // upright. Tips end 11 to 15 above the root.
            line.QuadTo(blade * 4, -7, blade * (6 + random.Next(4)), -11 - random.Next(5));
            using var path = line.Detach();
            canvas.DrawPath(path, paint);
        }
    }

    private static void Petals(SKCanvas canvas, Random random, SKColor dark, SKColor light)
    {
        ReadOnlySpan<uint> hues = [0xFFFFE9F6, 0xFFFFD45E, 0xFFB9C8FF];
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(hues[random.Next(3)]).WithAlpha(220) };
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            canvas.DrawCircle(cos * 4.4f, sin * 4, 3.3f, paint);
        }
        // Set after the petals are drawn, since the same paint serves both; the middle then covers
        // their inner ends.
        paint.Color = new SKColor(0xFFFFB02E);
        canvas.DrawCircle(0, 0, 2.6f, paint);
    }

    private static void Pebbles(SKCanvas canvas, Random random, SKColor dark, SKColor light)
    {
        var size = 5 + random.Next(9);
        using var paint = new SKPaint { IsAntialias = true, Color = dark.WithAlpha(170) };
        // Size is half the width. The dark oval goes first and 2 lower, so a rim of it shows under
        // the light one as a shadow.
        canvas.DrawOval(0, 2, size, size * 0.62f, paint);
        paint.Color = light.WithAlpha(200);
        canvas.DrawOval(0, 0, size, size * 0.6f, paint);
    }

    private static void Ripples(SKCanvas canvas, Random random, SKColor dark, SKColor light)
    {
        var length = 40 + random.Next(90);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4, StrokeCap = SKStrokeCap.Round, Color = dark.WithAlpha(95) };
        using var line = new SKPathBuilder();
        line.MoveTo(-length, 0);
        line.CubicTo(-length / 3f, -12, length / 3f, 12, length, 0);
        using var path = line.Detach();
        canvas.DrawPath(path, paint);
        // Moves the canvas itself for the lighter line below, and leaves it to Repeat to put it
        // back.
        canvas.Translate(0, 4);
        paint.Color = light.WithAlpha(110);
        canvas.DrawPath(path, paint);
    }

    private static void Leaves(SKCanvas canvas, Random random, SKColor dark, SKColor light)
    {
        ReadOnlySpan<uint> hues = [0xFFE8902E, 0xFFD8602E, 0xFFE8C04A];
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(hues[random.Next(3)]).WithAlpha(200) };
        canvas.RotateDegrees(random.Next(360));
        using var line = new SKPathBuilder();
        line.MoveTo(-9, 0);
        // A curve reaches half as far as its control point, so the leaf is 18 long and 8 wide.
        line.QuadTo(0, -8, 9, 0);
        line.QuadTo(0, 8, -9, 0);
        using var path = line.Detach();
        canvas.DrawPath(path, paint);
    }

    // Rows of rounded stones; each row is shifted against the one before.
    private static void Cobbles(SKCanvas canvas, Random random, SKColor dark, SKColor light)
    {
        // Rows must stay even: the last row is shifted and meets the unshifted first row of the
        // next piece.
        const int Rows = 12, InRow = 10;
        using var paint = new SKPaint { IsAntialias = true };
        for (var row = 0; row < Rows; row++)
            for (var i = 0; i < InRow; i++)
            {
                var (width, height) = (Side / (float)InRow, Side / (float)Rows);
                var (x, y) = ((i + row % 2 * 0.5f) * width, row * height);
                var shade = (byte)(random.Next(70) + 30);
                var (inset, tone) = (4 + random.Next(4), random.Next(2) == 0 ? dark : light);
                // The last stone of a shifted row runs from 950 to 1050, and its copy from -50 to
                // 50 fills the gap at the left. Shade, inset and tone are drawn before this loop,
                // so both halves match. Nothing wraps downwards, because the inset of at least 4
                // keeps the shadow, which lies 4 lower, within its row.
                foreach (var wrap in (ReadOnlySpan<float>)[0, -Side])
                {
                    var stone = SKRect.Create(x + wrap + inset, y + inset, width - 2 * inset, height - 2 * inset);
                    paint.Color = dark.WithAlpha(150);
                    canvas.DrawRoundRect(stone with { Top = stone.Top + 4, Bottom = stone.Bottom + 4 }, 22, 20, paint);
                    paint.Color = tone.WithAlpha(shade);
                    canvas.DrawRoundRect(stone, 22, 20, paint);
                    paint.Color = light.WithAlpha(60);
                    canvas.DrawRoundRect(SKRect.Create(stone.Left + 8, stone.Top + 5, stone.Width - 16, stone.Height * 0.4f), 14, 12, paint);
                }
            }
    }
}
