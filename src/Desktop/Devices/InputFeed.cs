using System.Numerics;
using System.Text;
using Raylib_cs;
using Zelk.Inputs;
using Zelk.Platform;

namespace Zelk.Desktop.Devices;

/// <summary>Tells the engine what the mouse and the keys did since the last frame. On a touch screen the system plays the mouse.</summary>
internal static class InputFeed
{
    private static readonly (KeyboardKey Raw, Key Key)[] Keys =
    [
        (KeyboardKey.Enter, Key.Enter), (KeyboardKey.KpEnter, Key.Enter), (KeyboardKey.Escape, Key.Escape), (KeyboardKey.Tab, Key.Tab),
        (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete), (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right),
        (KeyboardKey.Up, Key.Up), (KeyboardKey.Down, Key.Down), (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End),
        (KeyboardKey.LeftControl, Key.Control), (KeyboardKey.RightControl, Key.Control), (KeyboardKey.LeftShift, Key.Shift),
        (KeyboardKey.RightShift, Key.Shift), (KeyboardKey.Space, Key.Space), (KeyboardKey.A, Key.A), (KeyboardKey.C, Key.C),
        (KeyboardKey.D, Key.D), (KeyboardKey.S, Key.S), (KeyboardKey.V, Key.V), (KeyboardKey.W, Key.W), (KeyboardKey.X, Key.X),
        (KeyboardKey.Equal, Key.Plus), (KeyboardKey.KpAdd, Key.Plus), (KeyboardKey.Minus, Key.Minus), (KeyboardKey.KpSubtract, Key.Minus),
        // Copying and pasting goes with the command key on a Mac.
        .. OperatingSystem.IsMacOS() ? [(KeyboardKey.LeftSuper, Key.Control), (KeyboardKey.RightSuper, Key.Control)] : ((KeyboardKey, Key)[])[],
    ];

    private static readonly InputQueue Queue = new(PointerData.Mouse);
    private static readonly bool[] WereDown = new bool[(int)MouseButton.Middle + 1];

    /// <summary>Once there is a window.</summary>
    public static void Connect()
    {
        // The library compares the size that was asked for with the window's first one, which the system may have cut to the screen.
        Raylib.SetMouseScale(1, 1);
        ButtonEvents.Connect();
    }

    /// <summary>
    /// Asks the window what has happened, much more often than frames are drawn: of a press that began and ended between two questions
    /// it may know nothing.
    /// </summary>
    public static void Poll()
    {
        Raylib.PollInputEvents();
        // The next question forgets it.
        if (Raylib.WindowShouldClose()) Application.Quit();
        ReadMouse();
        for (var typed = Raylib.GetCharPressed(); typed > 0; typed = Raylib.GetCharPressed())
            if (Rune.IsValid(typed))
                Queue.Type(char.ConvertFromUtf32(typed));
        for (var pressed = Raylib.GetKeyPressed(); pressed > 0; pressed = Raylib.GetKeyPressed())
            foreach (var (raw, key) in Keys)
                if ((int)raw == pressed)
                    Queue.Press(key);
        foreach (var (raw, key) in Keys)
            if (Raylib.IsKeyPressedRepeat(raw))
                Queue.Repeat(key);
    }

    /// <summary>Tells the engine what belongs to the next frame.</summary>
    public static void FillFrame()
    {
        // Two keys of the keyboard may be one of the game.
        foreach (var (_, key) in Keys) Queue.Hold(key, false);
        foreach (var (raw, key) in Keys)
            if (Raylib.IsKeyDown(raw))
                Queue.Hold(key, true);
        Queue.FillFrame();
    }

    private static void ReadMouse()
    {
        // A Mac measures windows in points, others in pixels.
        var point = FromBelow(Raylib.GetMousePosition() * (OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI() : Vector2.One));
        Queue.Move(point, Raylib.GetMouseWheelMoveV());
        var hasHeard = false;
        while (ButtonEvents.TryTake(out var button, out var isDown, out var at))
        {
            Tell(button, isDown, FromBelow(at));
            hasHeard = true;
        }
        // The library may learn of the last one only when it is asked again.
        if (hasHeard) return;
        // It also knows when another window took the keyboard, and hears the release.
        foreach (var button in (ReadOnlySpan<MouseButton>)[MouseButton.Left, MouseButton.Right, MouseButton.Middle])
            Tell(button, Raylib.IsMouseButtonDown(button), point);
    }

    private static void Tell(MouseButton button, bool isDown, Vector2 at)
    {
        if (isDown == WereDown[(int)button]) return;
        WereDown[(int)button] = isDown;
        if (button == MouseButton.Left)
        {
            Queue.Button(isDown, at);
            return;
        }
        var key = button == MouseButton.Right ? Key.RightButton : Key.MiddleButton;
        Queue.Hold(key, isDown);
        if (isDown) Queue.Press(key);
    }

    private static Vector2 FromBelow(Vector2 point) => point with { Y = Display.PixelSize.Y - point.Y };
}
