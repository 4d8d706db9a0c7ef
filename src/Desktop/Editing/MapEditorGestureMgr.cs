using System.Numerics;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;

namespace Zelk.Desktop.Editing;

/// <summary>Turns what the mouse does over the room, with either button, into the editor's steps. What begins on a widget is the widget's.</summary>
public sealed class MapEditorGestureMgr : Component
{
    private Vector2 last;
    private bool isHeld;
    private bool isOverRoom;

    public static bool IsPointerOverUI() => PointerEvents.IsOverUI(PointerData.Mouse);

    protected override void OnUpdate()
    {
        if (MapEditorUI.Instance is not { } editor || PointerEvents.Find(PointerData.Mouse) is not { } pointer) return;
        var was = isHeld;
        isHeld = pointer.IsDown || InputState.IsHeld(Key.RightButton);
        if (isHeld && !was)
        {
            isOverRoom = !IsPointerOverUI();
            if (!isOverRoom) return;
            editor.DragStart();
            editor.FingerDown();
        }
        else if (isHeld && isOverRoom && pointer.Position != last)
        {
            editor.Dragging();
        }
        else if (!isHeld && was && isOverRoom)
        {
            editor.DragEnd();
        }
        last = pointer.Position;
    }
}
