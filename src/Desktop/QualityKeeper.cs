using GameFramework;
using Zelk.Graphics;

namespace Zelk.Desktop;

/// <summary>Lowers the quality of the picture while battles are drawn too slowly, and tries a better one at the next start.</summary>
internal sealed class QualityKeeper
{
    private const int FramesAtOnce = 60;

    // Slower than this a computer counts as a poor one.
    private const double SlowestSeconds = 1 / 27.0;

    // So many easy stretches in a row, and there is room for more.
    private const int EasyStretches = 10;

    private readonly double[] frames = new double[FramesAtOnce];
    private int count, easy;

    /// <param name="seconds">From one frame's begin to its end, without waiting for the next.</param>
    /// <param name="corners">Of the world in it: screens without one say nothing.</param>
    public void Add(double seconds, int corners)
    {
        if (corners == 0) return;
        frames[count++] = seconds;
        if (count < FramesAtOnce) return;
        count = 0;
        // The middle one: loading and other programs make single frames slow.
        Array.Sort(frames);
        var usual = frames[FramesAtOnce / 2];
        if (usual > SlowestSeconds && Quality.Level < Quality.Least) Keep(++Quality.Level);
        easy = usual < SlowestSeconds / 2 ? easy + 1 : 0;
        if (easy == EasyStretches) Keep(Math.Max(Quality.Full, Quality.Level - 1));
    }

    private static void Keep(int level)
    {
        Quality.Save(level);
        LocalSaveSystem.SaveIsPoorDevice(level > 1);
    }
}
