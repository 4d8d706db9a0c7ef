namespace Zelk.Desktop.Painting;

/// <summary>The painted picture on its way to the screen: colours, and depths for the flat things that come next.</summary>
internal sealed unsafe class PixelStore(View view)
{
    private readonly Store<uint> colors = new();
    private readonly Store<float> depths = new();
    private ManualResetEventSlim[] ready = [];

    /// <summary>Red lowest, rows from below.</summary>
    public uint* Colors => colors.Start;

    /// <summary>0 to 1.</summary>
    public float* Depths => depths.Start;

    /// <summary>The width with what fills up the last eight pixels.</summary>
    public int Stride { get; private set; }

    public void Begin()
    {
        Stride = view.Width + 7 & ~7;
        colors.Fit(Stride * view.Height);
        depths.Fit(Stride * view.Height);
        var strips = Strip.CountOf(view.Height);
        if (ready.Length < strips) ready = [.. ready, .. Enumerable.Range(ready.Length, strips - ready.Length).Select(static _ => new ManualResetEventSlim())];
        for (var i = 0; i < strips; i++)
            ready[i].Reset();
    }

    public void SetReady(int strip) => ready[strip].Set();

    /// <summary>Waits until all rows below this one are done.</summary>
    public void Wait(int row)
    {
        for (var i = 0; i < Strip.CountOf(row); i++)
            ready[i].Wait();
    }
}
