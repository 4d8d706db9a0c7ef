using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using GameFramework;
using Raylib_cs;
using Zelk.Desktop.Devices;
using Zelk.Desktop.Drawing;
using Zelk.Desktop.Looking;
using Zelk.Desktop.Secrets;
using Zelk.Desktop.Sounds;
using Zelk.Desktop.Waking;
using Zelk.Frames;
using Zelk.Graphics;
using Zelk.Platform;
using Zelk.Sounds;

namespace Zelk.Desktop;

/// <summary>The window: steps the game at its own pace, shows it, and passes on what the player does.</summary>
internal sealed class GameWindow(LookOptions options)
{
    private const int FramesWhileWaiting = 60;

    // The window is still there, and whoever closes it shouldn't have to do so twice.
    private static readonly TimeSpan longestGoodbye = TimeSpan.FromSeconds(1);

    private readonly FrameReport report = new();
    private readonly FramePacer pacer = new();
    private readonly QualityKeeper quality = new();

    // Pictures have the size that was asked for, whatever the screen's is.
    private RenderTexture? picture;

    /// <param name="start">Starts the game, once there is a window, and answers what ends with it.</param>
    public void Run(Func<IDisposable?> start)
    {
        // What the start waits for has to go on here, too, and not beside the first frames.
        MainThread.Claim();
        Open();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
        using var sound = options.IsSilent || options.IsLooking ? null : SoundDevice.Open();
        AudioSource.Output = sound;
        try
        {
            var renderer = new Renderer(hasCard: options.PaintsAsCard || GraphicsCard.IsThere);
            Measure();
            using var companion = start();
            for (var frame = 1; !Application.WantsToQuit && (options.Frames == 0 || frame <= options.Frames); frame++)
                RunFrame(frame, renderer, sound);
            Application.Quit();
            SayGoodbye();
            if (options.WantsReport) report.Print();
        }
        finally
        {
            Preferences.Save();
            AudioSource.Output = null;
            Raylib.CloseWindow();
        }
        if (Application.WantsToRestart && !options.IsPlayed) StartAgain();
    }

    // Who waits for an answer needn't wait long for the frame that takes it.
    private static int FrameRate => NetworkSystem.IsAwaitingReply ? Math.Max(Application.TargetFrameRate, FramesWhileWaiting) : Application.TargetFrameRate;

    // What was asked last still reaches the server.
    private static void SayGoodbye()
    {
        ApplicationEvent.Close();
        for (var begun = Stopwatch.GetTimestamp(); NetworkSystem.IsOpen && NetworkSystem.IsAwaitingReply && Stopwatch.GetElapsedTime(begun) < longestGoodbye;)
        {
            MainThread.WaitForWork(longestGoodbye);
            Engine.Step(0);
        }
    }

    private void RunFrame(int frame, Renderer renderer, SoundDevice? sound)
    {
        var seconds = options.IsLooking && !options.IsLive ? Clock.FixedDelta : pacer.Next(FrameRate, InputFeed.Poll);
        InputFeed.Poll();
        report.Begin();
        var begun = Stopwatch.GetTimestamp();
        Measure();
        if (!options.IsLooking) AwakeScreen.Keep(!Application.IsMinimised);
        if (options.IsPlayed)
        {
            InputState.BeginFrame();
            options.Play(frame);
        }
        else
        {
            InputFeed.FillFrame();
        }
        Engine.Step(seconds);
        InputFeed.Poll();
        report.Stepped();
        sound?.Update();
        DeviceResource.FreeUnused();
        PictureSender.Send();
        PictureShelf.Tidy();
        var file = options.PictureOf(frame);
        // Between two pictures nobody looks.
        var isSeen = picture == null ? !Application.IsMinimised : file != null || options.WantsReport;
        if (isSeen) renderer.Draw(picture);
        report.Drawn();
        Raylib.SwapScreenBuffer();
        report.Shown(renderer.Cost);
        if (isSeen && !options.IsLooking) quality.Add(Stopwatch.GetElapsedTime(begun).TotalSeconds, renderer.WorldCorners);
        if (picture != null && file != null) Picture.Save(picture, file);
    }

    private void Open()
    {
        KeptMemory.Begin();
        Graphics.Texture.Named = PictureSender.Add;
        DeviceLog.Connect();
        // Only the fight stands still while the window is minimised: the game would lose its server.
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow | ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow
            | (options.IsLooking ? 0 : ConfigFlags.VSyncHint));
        DeviceLog.OpenWindow((int)Display.DesignSize.X, (int)Display.DesignSize.Y, "Zelk");
        InputFeed.Connect();
        Raylib.SetExitKey(KeyboardKey.Null);
        // There is no text while a picture or nothing lies on the clipboard.
        Application.ReadClipboard = static () => Raylib.GetClipboardText_() ?? "";
        Application.WriteClipboard = Raylib.SetClipboardText;
        if (Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) is > 0 and var rate) Application.RefreshRate = rate;
        if (options.IsLooking)
        {
            var size = options.Size ?? Display.DesignSize;
            picture = new RenderTexture("Picture", (int)size.X, (int)size.Y);
            return;
        }
        if (!options.IsPlayed) ProtectedStore.Vault = OperatingSystem.IsWindows() ? new AccountVault() : OperatingSystem.IsLinux() ? new KeyringVault() : null;
        WindowIcon.Show();
        Quality.Load();
        Place();
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
    }

    // A phone's shape is taller than most screens: the window keeps it and shrinks.
    private void Place()
    {
        const float ShareForBars = 0.1f;
        var monitor = Raylib.GetCurrentMonitor();
        var screen = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        // A Mac measures windows in points, others in pixels, of which a dense screen needs more.
        var density = Raylib.GetWindowScaleDPI();
        var size = options.Size is { } wanted
            ? OperatingSystem.IsMacOS() ? wanted / density : wanted
            : OperatingSystem.IsMacOS() ? Display.DesignSize : Display.DesignSize * density;
        var (corner, free) = OperatingSystem.IsWindows() ? WindowsRoom.Find() : (Raylib.GetMonitorPosition(monitor), screen);
        var room = Vector2.Min(free, screen * (1 - ShareForBars)) / size;
        if (options.Size == null) size *= Math.Min(1, Math.Min(room.X, room.Y));
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        corner += Vector2.Max(Vector2.Zero, (free - size) / 2);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    private void Measure()
    {
        Application.IsMinimised = Raylib.IsWindowMinimized();
        // Who has the game played works elsewhere.
        Application.IsBehind = !options.IsPlayed && !Raylib.IsWindowFocused();
        var size = picture == null ? new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight()) : new Vector2(picture.Width, picture.Height);
        // A minimised window has no size; the game keeps the last one.
        if (size is { X: > 0, Y: > 0 }) Display.PixelSize = size;
    }

    // Asked a second time, the process ends at once.
    private static void Quit(PosixSignalContext context)
    {
        context.Cancel = !Application.WantsToQuit;
        Application.Quit();
    }

    private static void StartAgain()
    {
        var program = Environment.ProcessPath!;
        // The first argument is the program itself, which only the framework's own starter needs to be told.
        var skipped = Path.GetFileNameWithoutExtension(program) == "dotnet" ? 0 : 1;
        Process.Start(program, Environment.GetCommandLineArgs().Skip(skipped)).Dispose();
    }
}
