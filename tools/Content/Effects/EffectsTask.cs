/*
 * Draws two sheets of pictures and a set of separate beams into the effects folder. DrawSheet lays
 * the pictures of a list out in a grid and writes an atlas beside the image that says where each
 * one lies. Beams are computed pixel by pixel from a function of light and get a file each. All
 * images end in Save, which writes them as PNG.
 */
using SkiaSharp;

namespace Zelk.Content.Effects;

/// <summary>Draws the small white pictures that particles, beams and marks on the ground are made of; effects give them their colours.</summary>
public sealed class EffectsTask : IContentTask
{
    public string Verb => "effects";

    public string Summary => "draws the pictures of particles, beams and marks on the ground";

    public int Order => 40;

    public bool Run(ContentFolder content)
    {
        // Sparks have no edges to keep, so their border is 0 and their atlas lines end after the
        // size.
        DrawSheet(content, "EffectSprites", "Fx", 64, SparkPictures.All, static _ => 0);
        DrawSheet(content, "GroundSprites", "Ground", 128, GroundPictures.All, GroundPictures.BorderOf);
        foreach (var (name, light) in SparkPictures.Beams)
        {
            using var beam = new SKBitmap(128, 32);
            // The light function gets x from 0 to just below 1 along the beam and y from -1 to 1
            // across it. Half a pixel is added to y to meet the middle of each row: the 32 rows
            // run from -0.96875 to 0.96875, evenly around the centre. The result is clamped before
            // the cast, because a value above 1 would not fit in a byte of alpha.
            for (var y = 0; y < beam.Height; y++)
                for (var x = 0; x < beam.Width; x++)
                    beam.SetPixel(x, y, SKColors.White.WithAlpha((byte)(255 * Math.Clamp(light(x / (float)beam.Width, (y + 0.5f) / beam.Height * 2 - 1), 0, 1))));
            Save(beam, content.PathOf("effects", name + "Tile.png"));
        }
        return true;
    }

    /// <summary>
    /// The image and the atlas both derive a picture's cell from its index in the list, so the two
    /// must use the same columns and cell size.
    /// </summary>
    private static void DrawSheet(ContentFolder content, string sheetName, string prefix, int cell, List<(string Name, Action<SKCanvas> Draw)> pictures, Func<string, int> borderOf)
    {
        const int Columns = 8;
        // The rows are rounded up: 10 pictures in cells of 64 need (10 + 7) / 8 = 2 rows and make
        // a sheet of 512 by 128.
        using var sheet = new SKBitmap(cell * Math.Min(Columns, pictures.Count), cell * ((pictures.Count + Columns - 1) / Columns));
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Clear(SKColors.Transparent);
            for (var i = 0; i < pictures.Count; i++)
            {
                // Save and Restore undo the shift and the clip, which would otherwise add up from
                // picture to picture.
                canvas.Save();
                // Puts the origin in the middle of the cell, as the pictures are drawn around 0,
                // 0. Picture 9 in cells of 64 lies in column 1 and row 1, so its middle is at 96,
                // 96.
                canvas.Translate(i % Columns * cell + cell / 2, i / Columns * cell + cell / 2);
                // Keeps a picture that is drawn too large out of the neighbouring cells.
                canvas.ClipRect(new SKRect(-cell / 2, -cell / 2, cell / 2, cell / 2));
                pictures[i].Draw(canvas);
                canvas.Restore();
            }
        }
        Save(sheet, content.PathOf("effects", sheetName + ".png"));
        // A pixel stays free around each picture, or neighbours would shine through.
        var lines = pictures.Select((picture, i) => $"{prefix}{picture.Name} {i % Columns * cell + 1} {i / Columns * cell + 1} {cell - 2} {cell - 2}{EdgesOf(picture.Name)}");
        // A line holds name, x, y, width and height. Picture 9 in cells of 64 gets 65 65 62 62.
        File.WriteAllText(content.PathOf("effects", sheetName + ".atlas"), "density 1\n" + string.Join('\n', lines) + "\n");

        // Repeats the border for all four sides: 24 becomes " 24 24 24 24". With 0 nothing is
        // added.
        string EdgesOf(string name) => borderOf(name) is > 0 and var border ? string.Concat(Enumerable.Repeat($" {border}", 4)) : "";
    }

    private static void Save(SKBitmap picture, string path)
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, data.ToArray());
    }
}
