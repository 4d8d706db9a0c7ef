using System.Numerics;
using Zelk.Canvases;
using Zelk.Frames;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Texts;

namespace Zelk.Controls;

/// <param name="text">The text before the character.</param>
/// <param name="index">Where it goes.</param>
/// <param name="character">What was typed.</param>
/// <returns>The character to take; '\0' refuses it.</returns>
public delegate char CharacterCheck(string text, int index, char character);

/// <summary>Lets the player type and paste text. Editing ends when something else is pressed, with Enter, and with Tab.</summary>
public sealed class TextField : Component, IPointerDownHandler, ISelectHandler, IDeselectHandler
{
    private const int LongestPaste = 4096;

    private string text = "";
    private int cursor;
    private float blinkStart;
    private float shift;
    private float shownWidth;
    private int firstFrame;

    /// <summary>Shows the text.</summary>
    [Authored] public Label? Label { get; set; }

    /// <summary>Shows while there is no text.</summary>
    [Authored] public Label? Placeholder { get; set; }

    /// <summary>The line between the letters.</summary>
    [Authored] public RectTransform? Cursor { get; set; }

    /// <summary>In characters as they are shown; 0 sets none.</summary>
    [Authored] public int CharacterLimit { get; set; }

    [Authored] public bool IsPassword { get; set; }

    [Authored] public bool IsMultiLine { get; set; }

    [Authored] public bool Interactable { get; set; } = true;

    /// <summary>Where Tab leads.</summary>
    public TextField? Next { get; set; }

    /// <summary>Asked for each character; the last answer counts.</summary>
    public event CharacterCheck? OnValidate;

    public ControlEvent<string> OnValueChanged { get; } = new();

    public ControlEvent<string> OnEndEdit { get; } = new();

    /// <summary>The player has pressed Enter, after the end of editing.</summary>
    public ControlEvent<string> OnSubmit { get; } = new();

    public bool IsEditing { get; private set; }

    // A cursor steps over whole signs and pictures.
    private int StopBefore => Label?.StopBefore(cursor) ?? Math.Max(0, cursor - 1);

    private int StopAfter => Label?.StopAfter(cursor) ?? Math.Min(text.Length, cursor + 1);

    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            SetTextWithoutNotify(value);
            OnValueChanged.Invoke(text);
        }
    }

    /// <summary>Characters as they are shown; a picture counts as one.</summary>
    public int CharacterCount => Label?.CharacterCount ?? text.Length;

    public void SetTextWithoutNotify(string value)
    {
        text = value ?? "";
        cursor = Math.Min(cursor, text.Length);
        Show();
    }

    public void OnPointerDown(PointerData pointer)
    {
        if (!Interactable || Label is not { } label) return;
        var at = CanvasSpace.ScreenToLocal(label.Rect, pointer.Position);
        var nearest = float.MaxValue;
        for (var i = 0; ; i = label.StopAfter(i))
        {
            var place = label.PlaceOf(i);
            var distance = MathF.Abs(place.X - at.X) + MathF.Abs(place.Y - at.Y) * 4;
            if (distance < nearest) (nearest, cursor) = (distance, i);
            if (i >= text.Length) break;
        }
        Blink();
    }

    public void OnSelect()
    {
        if (!Interactable) return;
        IsEditing = true;
        firstFrame = Clock.Frame;
        cursor = Math.Min(cursor, text.Length);
        Show();
    }

    public void OnDeselect()
    {
        if (!IsEditing) return;
        IsEditing = false;
        Show();
        OnEndEdit.Invoke(text);
    }

    /// <summary>Puts text at the cursor as if it had been typed.</summary>
    public void Insert(string added)
    {
        var before = text;
        foreach (var character in added)
        {
            Type(character);
            // Checks count what is shown, also in the middle of a pasted text.
            if (Label != null && !IsPassword) Label.Text = text;
        }
        if (text == before) return;
        Show();
        OnValueChanged.Invoke(text);
    }

    protected override void OnEnabled() => Show();

    protected override void OnDisabled()
    {
        if (Selection.Current == SceneObject) Selection.Select(null);
    }

    protected override void OnUpdate()
    {
        if (!IsEditing) return;
        if (Label is { } label && label.Rect.Rect.Width != shownWidth) Show();
        if (InputState.Typed.Length > 0) Insert(InputState.Typed);
        if (InputState.IsHeld(Key.Control))
        {
            if (InputState.WasPressed(Key.V)) Insert(Beginning(Application.ReadClipboard()));
            if (InputState.WasPressed(Key.C) && !IsPassword) Application.WriteClipboard(text);
        }
        if (InputState.WasPressed(Key.Backspace) && cursor > 0) Remove(StopBefore, cursor);
        if (InputState.WasPressed(Key.Delete) && cursor < text.Length) Remove(cursor, StopAfter);
        if (InputState.WasPressed(Key.Left)) MoveTo(StopBefore);
        if (InputState.WasPressed(Key.Right)) MoveTo(StopAfter);
        if (InputState.WasPressed(Key.Home)) MoveTo(0);
        if (InputState.WasPressed(Key.End)) MoveTo(text.Length);
        // The key that led here does nothing more.
        if (Clock.Frame > firstFrame) LeaveByKey();
        if (Cursor is { } line) line.SceneObject.SetActive(IsEditing && (Clock.UnscaledTime - blinkStart) % 1 < 0.5f);
    }

    // Each character is checked by itself: a whole book would hold up the game.
    private static string Beginning(string copied) => copied.Length > LongestPaste ? copied[..LongestPaste] : copied;

    private void LeaveByKey()
    {
        if (InputState.WasPressed(Key.Tab) && Next is { } next) Selection.Select(next.SceneObject);
        if (!InputState.WasPressed(Key.Enter)) return;
        if (IsMultiLine)
        {
            Insert("\n");
            return;
        }
        Selection.Select(null);
        OnSubmit.Invoke(text);
    }

    private void Type(char character)
    {
        // On a single line, what was copied from several still has its words apart.
        if (character == '\n' && !IsMultiLine) character = ' ';
        if (char.IsControl(character) && character != '\n') return;
        var taken = character;
        if (char.IsLowSurrogate(character))
        {
            // Signs beyond the common ones come in two halves: what was decided on the first one holds for both.
            if (cursor == 0 || !char.IsHighSurrogate(text[cursor - 1])) return;
        }
        else
        {
            if (CharacterLimit > 0 && (IsPassword ? text.Length : CharacterCount) >= CharacterLimit) return;
            foreach (var check in Delegate.EnumerateInvocationList(OnValidate))
                taken = check(text, cursor, character);
            if (taken == '\0') return;
        }
        text = text.Insert(cursor, taken.ToString());
        cursor++;
    }

    private void Remove(int from, int to)
    {
        text = text.Remove(from, to - from);
        cursor = from;
        Show();
        OnValueChanged.Invoke(text);
    }

    private void MoveTo(int index)
    {
        cursor = Math.Clamp(index, 0, text.Length);
        Show();
    }

    private void Show()
    {
        if (Label is not { } label) return;
        label.Text = IsPassword ? new string('•', text.Length) : text;
        Placeholder?.SceneObject.SetActive(text.Length == 0 && !IsEditing);
        KeepInView(label);
        shownWidth = label.Rect.Rect.Width;
        if (Cursor is { } line)
        {
            line.SceneObject.SetActive(IsEditing);
            if (IsEditing) line.Position = label.Rect.ToWorldPoint(new(label.PlaceOf(cursor), 0));
        }
        Blink();
    }

    /// <summary>Begins a line that is longer than the field so far to the left that the cursor is seen.</summary>
    private void KeepInView(Label label)
    {
        var next = 0f;
        if (IsEditing && !IsMultiLine && label.Align == TextAlign.Left)
        {
            var room = label.Rect.Rect;
            var width = Math.Max(0, room.Width + shift);
            var at = label.PlaceOf(cursor).X - room.Min.X;
            var end = label.PlaceOf(text.Length).X - room.Min.X;
            next = Math.Clamp(Math.Min(0, Math.Max(shift, width - end)), -at, width - at);
        }
        if (next == shift) return;
        label.Rect.OffsetMin += new Vector2(next - shift, 0);
        shift = next;
    }

    private void Blink() => blinkStart = Clock.UnscaledTime;
}
