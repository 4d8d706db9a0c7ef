using System.Numerics;
using Raylib_cs;
using Zelk.Inputs;
using Zelk.Platform;

namespace Zelk.Desktop.Devices;

/// <summary>Tells the engine what the mouse, the fingers and the keys did since the last frame.</summary>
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
    ];

    public static void Read()
    {
        InputState.BeginFrame();
        var height = Raylib.GetRenderHeight();
        var density = Raylib.GetWindowScaleDPI();
        var touches = Raylib.GetTouchPointCount();
        for (var i = 0; i < touches; i++)
            InputState.Report(new(Raylib.GetTouchPointId(i), ToPixels(Raylib.GetTouchPosition(i)), true));
        if (touches == 0)
            InputState.Report(new(PointerData.Mouse, ToPixels(Raylib.GetMousePosition()), Raylib.IsMouseButtonDown(MouseButton.Left), Raylib.GetMouseWheelMoveV()));
        foreach (var (raw, key) in Keys)
        {
            if (Raylib.IsKeyPressed(raw) || Raylib.IsKeyPressedRepeat(raw)) InputState.Press(key);
            else if (Raylib.IsKeyReleased(raw)) InputState.Release(key);
        }
        for (var typed = Raylib.GetCharPressed(); typed > 0; typed = Raylib.GetCharPressed())
            InputState.Type(char.ConvertFromUtf32(typed));

        Vector2 ToPixels(Vector2 point) => new(point.X * density.X, height - point.Y * density.Y);
    }
}
