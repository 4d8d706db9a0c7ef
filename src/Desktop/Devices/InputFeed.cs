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

    public static void Read()
    {
        var point = Raylib.GetMousePosition() * Raylib.GetWindowScaleDPI();
        InputState.Report(new(PointerData.Mouse, new(point.X, Display.PixelSize.Y - point.Y),
            Raylib.IsMouseButtonDown(MouseButton.Left), Raylib.GetMouseWheelMoveV()));
        foreach (var (raw, key) in Keys)
        {
            if (Raylib.IsKeyPressed(raw) || Raylib.IsKeyPressedRepeat(raw)) InputState.Press(key);
            else if (Raylib.IsKeyReleased(raw)) InputState.Release(key);
        }
        for (var typed = Raylib.GetCharPressed(); typed > 0; typed = Raylib.GetCharPressed())
            if (Rune.IsValid(typed))
                InputState.Type(char.ConvertFromUtf32(typed));
    }
}
