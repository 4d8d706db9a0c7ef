using System.Numerics;

namespace Zelk.Platform;

/// <summary>
/// Hands what the window heard to the frames, in its order. Hands are quicker than frames: a press counts for a whole frame, however
/// short it was, and what comes after it waits for the next.
/// </summary>
public sealed class InputQueue(int pointer)
{
    private static readonly int KeyCount = Enum.GetValues<Key>().Length;

    private readonly Queue<Act> acts = new();
    private readonly bool[] isKeyDown = new bool[KeyCount];
    private bool isDown;
    private Vector2 point;
    private Vector2 scroll;

    // A key, a text, or else the button.
    private readonly record struct Act(Key? Key, string? Text = null, bool IsDown = false, Vector2 Point = default);

    /// <param name="isDown">Pressed; else released.</param>
    /// <param name="at">Pixels from the lower left.</param>
    public void Button(bool isDown, Vector2 at) => acts.Enqueue(new(null, null, isDown, at));

    /// <summary>Where the pointer is now, and how far the wheel was turned since the last call.</summary>
    public void Move(Vector2 to, Vector2 turned)
    {
        point = to;
        scroll += turned;
    }

    public void Press(Key key) => acts.Enqueue(new(key));

    /// <summary>A held key goes down again by itself. It may do so quicker than frames come, but not run on after its release.</summary>
    public void Repeat(Key key)
    {
        if (!acts.Contains(new(key))) Press(key);
    }

    public void Type(string text) => acts.Enqueue(new(null, text));

    /// <summary>Whether a key is down now.</summary>
    public void Hold(Key key, bool isDown) => isKeyDown[(int)key] = isDown;

    /// <summary>Fills <see cref="InputState"/> with what belongs to the next frame.</summary>
    public void FillFrame()
    {
        InputState.BeginFrame();
        for (var key = (Key)0; (int)key < KeyCount; key++)
            if (!isKeyDown[(int)key] && InputState.IsHeld(key))
                InputState.Release(key);

        var at = point;
        // The button comes first in a frame: it chooses who hears the keys.
        if (acts.TryPeek(out var first) && first is { Key: null, Text: null })
            (isDown, at) = (first.IsDown, acts.Dequeue().Point);
        InputState.Report(new(pointer, at, isDown, scroll));
        scroll = Vector2.Zero;
        TakeStrokes();
    }

    // Within a frame, text is taken before the keys that change it, and each key once.
    private void TakeStrokes()
    {
        var hasEdited = false;
        while (acts.TryPeek(out var act))
        {
            if (act.Text != null)
            {
                if (hasEdited) return;
                InputState.Type(act.Text);
            }
            else
            {
                if (act.Key is not { } key || InputState.WasPressed(key)) return;
                InputState.Press(key);
                hasEdited |= key <= Key.End;
            }
            acts.Dequeue();
        }
    }
}
