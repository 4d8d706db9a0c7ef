using System.Numerics;

namespace Zelk.Platform;

/// <param name="Id">The finger's number; -1 for the mouse.</param>
/// <param name="Position">Pixels from the lower left.</param>
/// <param name="Scroll">Turns of the wheel since the last frame.</param>
public readonly record struct PointerReport(int Id, Vector2 Position, bool IsDown, Vector2 Scroll = default);

/// <summary>
/// The keys the game knows: first those that edit a text, up to <see cref="End"/>, then those that write or go with others,
/// and the mouse's buttons but the left one, which is a pointer's press.
/// </summary>
public enum Key
{
    Enter, Escape, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, Control, Shift, Space,
    A, C, D, S, V, W, X, Plus, Minus,
    RightButton, MiddleButton,
}

/// <summary>What the player's hands did since the last frame. The window fills it before each step; tests fill it by hand.</summary>
public static class InputState
{
    private static readonly List<PointerReport> Reports = [];
    private static readonly HashSet<Key> Held = [];
    private static readonly HashSet<Key> Pressed = [];

    public static IReadOnlyList<PointerReport> Pointers => Reports;

    /// <summary>Characters typed since the last frame, Chinese ones from an input method included.</summary>
    public static string Typed { get; private set; } = "";

    public static bool IsHeld(Key key) => Held.Contains(key);

    /// <summary>Went down in this frame, or repeats because it is held.</summary>
    public static bool WasPressed(Key key) => Pressed.Contains(key);

    public static void BeginFrame()
    {
        Reports.Clear();
        Pressed.Clear();
        Typed = "";
    }

    public static void Report(PointerReport pointer) => Reports.Add(pointer);

    public static void Press(Key key)
    {
        Pressed.Add(key);
        Held.Add(key);
    }

    public static void Release(Key key) => Held.Remove(key);

    public static void Type(string text) => Typed += text;

    public static void Reset()
    {
        BeginFrame();
        Held.Clear();
    }
}
