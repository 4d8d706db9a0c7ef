namespace Zelk.Desktop.Painting;

/// <summary>Makes the picture strip by strip: first what is nearest at each pixel, then light and lines, then smooth edges.</summary>
internal sealed class StripStage : IStage
{
    private readonly View view;
    private readonly Strip[] strips;
    private readonly TrianglePainter triangles;
    private readonly ColorPainter colors;
    private readonly EdgeMixer edges;
    private readonly PixelStore pixels;

    public StripStage(int workers, View view, PictureFigures figures, SunMap sun, PixelStore pixels)
    {
        this.view = view;
        strips = [.. Enumerable.Range(0, workers).Select(_ => new Strip(view))];
        triangles = new(figures, new(view));
        colors = new(view, sun, pixels);
        edges = new(view, pixels);
        this.pixels = pixels;
    }

    public int Jobs => Strip.CountOf(view.Height);

    public void Do(int worker, int job)
    {
        var strip = strips[worker];
        try
        {
            strip.Begin(job);
            triangles.Paint(strip);
            colors.Paint(strip);
            edges.Mix(strip);
        }
        finally
        {
            // Even if it failed: somebody waits for it.
            pixels.SetReady(job);
        }
    }
}
