/*
 * Gathers the button of each choice once on creation, then turns arrow presses into moves of a
 * mark, which shows as a slightly larger button. Move picks the next interactable button and sets
 * mark and global selection together. The update therefore drops the mark when the selection is
 * elsewhere or the button can no longer be used.
 */
using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Platform;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Has the arrow keys walk through the buttons of the foremost popup; Enter presses the one they stand on.</summary>
public sealed class KeyChoice : Component
{
    private const float MarkedScale = 1.07f;
    private const float Seconds = 0.1f;

    // Each is a button or holds one.
    [Authored] private List<SceneObject> choices = [];
    private readonly List<Button> buttons = [];
    private Button? marked;

    protected override void OnCreated()
    {
        foreach (var choice in choices)
            if (choice.GetComponentInTree<Button>(true) is { } button) buttons.Add(button);
    }

    protected override void OnEnabled()
    {
        // Enter must not press what lies behind the popup now.
        if (Selection.Current?.GetComponent<Button>() != null) Selection.Select(null);
    }

    protected override void OnDisabled() => Mark(null);

    protected override void OnUpdate()
    {
        if (All<KeyChoice>.Running[^1] != this) return;
        if (marked is { IsInteractable: false } || Selection.Current != marked?.SceneObject) Mark(null);
        if (InputState.WasPressed(Key.Right) || InputState.WasPressed(Key.Down)) Move(1);
        else if (InputState.WasPressed(Key.Left) || InputState.WasPressed(Key.Up)) Move(-1);
    }

    private void Move(int step)
    {
        // Without a mark the walk starts just outside the list, so a step of 1 tries the first
        // button and -1 the last.
        var from = marked != null ? buttons.IndexOf(marked) : step > 0 ? -1 : buttons.Count;
        for (var i = 1; i <= buttons.Count; i++)
        {
            // Adding the count keeps the index from being negative: with 3 buttons, from 0 by -1,
            // it is (-1 + 3) % 3 = 2.
            var next = buttons[((from + step * i) % buttons.Count + buttons.Count) % buttons.Count];
            if (!next.IsInteractable) continue;
            Mark(next);
            Selection.Select(next.SceneObject);
            return;
        }
    }

    private void Mark(Button? next)
    {
        if (marked == next) return;
        if (marked.IsAlive()) marked.Transform.LocalScale = Vector3.One;
        marked = next;
        marked?.Transform.ScaleTo(MarkedScale, Seconds).Unscaled();
    }
}
