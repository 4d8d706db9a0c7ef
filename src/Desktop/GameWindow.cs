using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.Devices;
using Zelk.Desktop.Drawing;
using Zelk.Desktop.Looking;
using Zelk.Frames;
using Zelk.Platform;
using Zelk.Sounds;

namespace Zelk.Desktop;

/// <summary>The window: steps the game at its own pace, shows it, and passes on what the player does.</summary>
internal sealed class GameWindow(LookOptions options)
{
    private readonly FrameReport report = new();

    /// <returns>False when no window could be opened.</returns>
    public unsafe bool Run(Action start)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow);
        Raylib.InitWindow(options.Width, options.Height, "Zelk");
        if (!Raylib.IsWindowReady())
        {
            Console.Error.WriteLine("No window can be opened. The game needs a screen and OpenGL 3.3.");
            return false;
        }
        FitToMonitor();
        Raylib.SetExitKey(KeyboardKey.Null);
        Application.RefreshRate = Math.Max(30, Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()));
        Application.ReadClipboard = Raylib.GetClipboardText_;
        Application.WriteClipboard = Raylib.SetClipboardText;
        using var sound = options.IsSilent ? null : SoundDevice.Open();
        AudioSource.Output = sound;
        var renderer = new Renderer();
        UpdateSize();
        start();

        for (var frame = 0; !Raylib.WindowShouldClose() && !Application.WantsToQuit; frame++)
        {
            if (options.Frames > 0 && frame >= options.Frames) break;
            // Shots run as fast as they can, in the game's own time.
            Raylib.SetTargetFPS(options.IsLooking ? 0 : Application.TargetFrameRate);
            report.Begin();
            UpdateSize();
            InputFeed.Read();
            options.Touch(frame);
            Engine.Step(options.IsLooking ? Clock.FixedDelta : Raylib.GetFrameTime());
            report.Stepped();
            sound?.Update();
            Raylib.BeginDrawing();
            Raylib.ClearBackground(new Color(22, 16, 40, 255));
            renderer.DrawCalls = 0;
            renderer.Draw();
            report.Drawn(renderer.DrawCalls);
            options.Shoot(frame);
            Raylib.EndDrawing();
        }
        Preferences.Save();
        if (options.WantsReport) report.Print();
        Raylib.CloseWindow();
        return true;
    }

    private static void UpdateSize() => Display.PixelSize = new Vector2(Math.Max(1, Raylib.GetRenderWidth()), Math.Max(1, Raylib.GetRenderHeight()));

    // A phone's shape is taller than most screens: the window keeps it and shrinks.
    private void FitToMonitor()
    {
        if (options.HasSize) return;
        var room = Raylib.GetMonitorHeight(Raylib.GetCurrentMonitor()) - 100;
        if (room <= 0 || room >= options.Height) return;
        Raylib.SetWindowSize(options.Width * room / options.Height, room);
    }
}
