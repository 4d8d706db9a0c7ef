using GameFramework;
using Zelk.Graphics;
using Zelk.Platform;

namespace Zelk.Desktop;

/// <summary>Lowers the quality of the picture while battles are drawn too slowly, and raises it again when the computer has time.</summary>
internal sealed class QualityKeeper
{
    private const int FramesAtOnce = 60;

    // Slower than this a computer counts as a poor one.
    private const double SlowestSeconds = 1 / 27.0;

    // Frames don't come quite as evenly as the screen shows them.
    private const double Unevenness = 1.1;

    // So many easy stretches in a row, and there is room for more. A better picture that lasts as long was right.
    private const int EasyStretches = 10;

    // What is too slow again at once is tried that much later: nobody likes a picture that changes to and fro.
    private const int MorePatience = 4;

    private readonly double[] frames = new double[FramesAtOnce];
    private int count;
    private int easy;
    private int stretchesToRise = EasyStretches;
    private int stretchesSinceRise = EasyStretches;
    private bool isPictureBlamed;

    /// <param name="seconds">From one frame's begin to its end, without waiting for the next.</param>
    /// <param name="corners">Of the world in it: screens without one say nothing.</param>
    public void Add(double seconds, int corners)
    {
        if (corners == 0) return;
        frames[count++] = seconds;
        if (count < FramesAtOnce) return;
        count = 0;
        Array.Sort(frames);
        // Loading and other programs make some frames slow. The faster ones tell what the picture costs by itself.
        Judge(frames[FramesAtOnce / 2], frames[FramesAtOnce / 4]);
    }

    private void Judge(double usual, double undisturbed)
    {
        // With a graphics card, frames wait for the screen: a slow one is no slow computer.
        var beat = Unevenness / Application.RefreshRate;
        var isSlow = usual > Math.Max(SlowestSeconds, beat);
        easy = !isSlow && undisturbed < Math.Max(SlowestSeconds / 2, beat) ? easy + 1 : 0;
        if (++stretchesSinceRise == EasyStretches) stretchesToRise = EasyStretches;
        // Still slow without the better picture: other programs were to blame.
        if (isSlow && isPictureBlamed) stretchesToRise /= MorePatience;
        isPictureBlamed = isSlow && stretchesSinceRise < EasyStretches;
        if (isPictureBlamed) stretchesToRise *= MorePatience;
        if (isSlow && Quality.Level < Quality.Least)
        {
            stretchesSinceRise = EasyStretches;
            Set(Quality.Level + 1);
        }
        // From there on, each stretch that stays easy raises it further.
        else if (easy >= stretchesToRise && Quality.Level > Quality.Full)
        {
            stretchesSinceRise = 0;
            Set(Quality.Level - 1);
        }
    }

    private static void Set(int level)
    {
        Quality.Level = level;
        Quality.Save(level);
        LocalSaveSystem.SaveIsPoorDevice(level > 1);
    }
}
