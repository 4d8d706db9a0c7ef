/*
 * Lets tests draw on a single thread that owns the hidden window, and hands them the pixels. Show
 * and ShowBothWays wrap their steps in Draw, which queues the work, waits for it and throws its
 * failure again in the test. The work resets the engine, builds a scene, steps it and draws it
 * into a texture that is read back as a Screen. Window, renderers and engine state are shared, so
 * the tests must not run in parallel.
 */
using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.ExceptionServices;
using Raylib_cs;
using Zelk.Desktop.Devices;
using Zelk.Desktop.Drawing;
using Zelk.Desktop.Looking;
using Zelk.Graphics;
using Zelk.Platform;
using Color = Zelk.Maths.Color;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Zelk.Desktop.Tests;

/// <summary>What a test drew, after all cameras and canvases. One hidden window on a thread of its own serves all tests.</summary>
internal sealed class Screen
{
    private static readonly BlockingCollection<Action> Work = Start();
    /// <summary>
    /// Set by the drawing thread once the window is open, and used only by work that runs on that
    /// same thread.
    /// </summary>
    private static Renderer card = null!, cores = null!;

    /// <summary>
    /// Row by row from the top: with a width of 360, the pixel at x 3 and y 2 has index 723.
    /// </summary>
    private readonly uint[] pixels;
    private readonly int width;

    private Screen(uint[] pixels, int width) => (this.pixels, this.width) = (pixels, width);

    /// <param name="x">From the left.</param>
    /// <param name="y">From the top.</param>
    public Color this[int x, int y] => Color.FromPacked(pixels[y * width + x]);

    /// <summary>Runs one frame of what the action builds, in a fresh engine.</summary>
    public static Screen Show(int width, int height, Action build) => Show(width, height, build, static () => { })[0];

    /// <summary>Runs a frame after each of several actions.</summary>
    public static Screen[] Show(int width, int height, params Action[] steps)
    {
        var shown = new Screen[steps.Length];
        Draw(width, height, draw =>
        {
            for (var i = 0; i < steps.Length; i++)
            {
                // The steps share one engine, so each goes on from what the earlier ones left.
                steps[i]();
                Engine.StepFrames(1);
                shown[i] = draw(card);
            }
        });
        return shown;
    }

    /// <summary>Draws what the action builds as with a graphics card, and as without one.</summary>
    public static (Screen Card, Screen Cores) ShowBothWays(int width, int height, Action build)
    {
        (Screen, Screen) shown = default;
        Draw(width, height, draw =>
        {
            build();
            // Both draw after a single build with no frame between them, so a difference can only
            // come from the renderers.
            shown = (draw(card), draw(cores));
        });
        return shown;
    }

    private static void Draw(int width, int height, Action<Func<Renderer, Screen>> work)
    {
        // An exception that escaped on the drawing thread would end the whole test process. It is
        // kept here and thrown again on the test's thread with its stack trace intact.
        Exception? failure = null;
        using var done = new ManualResetEventSlim();
        Work.Add(() =>
        {
            try
            {
                Engine.Reset();
                Display.PixelSize = new Vector2(width, height);
                var texture = new RenderTexture("Screen", width, height);
                work(renderer =>
                {
                    renderer.Draw(texture);
                    return new Screen(Picture.Read(texture), width);
                });
                texture.Destroy();
                DeviceResource.FreeUnused();
            }
            catch (Exception exception)
            {
                failure = exception;
            }
            // Reached after a failure as well, or the waiting test would hang for good.
            done.Set();
        });
        done.Wait();
        if (failure != null) ExceptionDispatchInfo.Throw(failure);
    }

    /// <summary>
    /// Runs while the class is being initialised. It must not wait for the new thread, because that
    /// thread cannot set the static renderers until the initialisation is over, and both would wait
    /// for ever.
    /// </summary>
    private static BlockingCollection<Action> Start()
    {
        var work = new BlockingCollection<Action>();
        new Thread(() =>
        {
            // The hidden flag only counts if it is set before the window opens, and the renderers
            // are made after it, on the thread that has the OpenGL context.
            DeviceLog.Connect();
            Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
            DeviceLog.OpenWindow(64, 64, "Tests");
            (card, cores) = (new Renderer(hasCard: true), new Renderer(hasCard: false));
            // Sleeps while there is no work. The collection is never completed, so the thread has
            // to be a background one to let the process end.
            foreach (var item in work.GetConsumingEnumerable())
                item();
        }) { IsBackground = true }.Start();
        return work;
    }
}
