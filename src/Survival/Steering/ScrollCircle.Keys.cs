/*
 * Turns held keys into the drag and events that a finger causes: start once, touching with each
 * update, end when they are let go. A pressed finger goes first.
 */
using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Platform;

namespace GameFramework;

/// <summary>W A S D and the arrows move the stick as a finger would.</summary>
public sealed partial class ScrollCircle
{
    private bool keysHeld;

    protected override void OnUpdate()
    {
        // A hidden stick steers all the same.
        if (bg.SceneObject.IsActive != SettingModel.JoyVisible) bg.SceneObject.SetActive(SettingModel.JoyVisible);
        if (touchdown) return;
        // Stopped time or a selected text field counts as no key, which also ends a hold.
        var way = Clock.TimeScale > 0 && Selection.Current?.GetComponent<TextField>() == null
            ? new Vector2(Axis(Key.D, Key.Right) - Axis(Key.A, Key.Left), Axis(Key.W, Key.Up) - Axis(Key.S, Key.Down))
            : Vector2.Zero;
        if (way == Vector2.Zero)
        {
            LetKeysGo();
            return;
        }
        origin = Vector2.Zero;
        // A diagonal is 1.41 radii long; DealDrag cuts it to one.
        DealDrag(way * radius, true);
        if (!keysHeld) Raise(On_JoyTouchStart);
        keysHeld = true;
        Raise(On_JoyTouching);
    }

    private static int Axis(Key letter, Key arrow) => InputState.IsHeld(letter) || InputState.IsHeld(arrow) ? 1 : 0;

    private void LetKeysGo()
    {
        if (!keysHeld) return;
        keysHeld = false;
        Release();
    }
}
