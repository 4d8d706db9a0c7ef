using System.Globalization;
using SkiaSharp;

namespace Zelk.Content.Effects;

/// <summary>Draws the small white pictures that particles and beams are made of; effects give them their colours.</summary>
public sealed class EffectsTask : IContentTask
{
    private const int Cell = 64;
    private const int Columns = 8;

    public string Verb => "effects";

    public string Summary => "draws the pictures of particles and beams";

    public int Order => 40;

    public bool Run(ContentFolder content)
    {
        var pictures = SparkPictures.All;
        var rows = (pictures.Count + Columns - 1) / Columns;
        using var sheet = new SKBitmap(Cell * Columns, Cell * rows);
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Clear(SKColors.Transparent);
            for (var i = 0; i < pictures.Count; i++)
            {
                canvas.Save();
                canvas.Translate(i % Columns * Cell + Cell / 2, i / Columns * Cell + Cell / 2);
                canvas.ClipRect(new SKRect(-Cell / 2, -Cell / 2, Cell / 2, Cell / 2));
                pictures[i].Draw(canvas);
                canvas.Restore();
            }
        }
        Save(sheet, content.PathOf("effects", "EffectSprites.png"));
        // A pixel stays free around each picture, or neighbours would shine through.
        var lines = pictures.Select((picture, i) => string.Create(CultureInfo.InvariantCulture,
            $"Fx{picture.Name} {i % Columns * Cell + 1} {i / Columns * Cell + 1} {Cell - 2} {Cell - 2}"));
        File.WriteAllText(content.PathOf("effects", "EffectSprites.atlas"), "density 1\n" + string.Join('\n', lines) + "\n");

        foreach (var (name, draw) in SparkPictures.Beams)
        {
            using var beam = new SKBitmap(128, 32);
            for (var y = 0; y < beam.Height; y++)
                for (var x = 0; x < beam.Width; x++)
                {
                    var light = draw(x / (float)beam.Width, (y + 0.5f) / beam.Height * 2 - 1);
                    beam.SetPixel(x, y, new SKColor(255, 255, 255, (byte)(255 * Math.Clamp(light, 0, 1))));
                }
            Save(beam, content.PathOf("effects", name + "Tile.png"));
        }
        return true;
    }

    private static void Save(SKBitmap picture, string path)
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, data.ToArray());
    }
}
