using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Platform;

namespace GameFramework;

/// <summary>Keys move the stick too: W A S D or the arrows steer, the space bar rolls.</summary>
public sealed partial class MoveJoy
{
    private bool keysHeld;

    // Who writes or waits doesn't steer.
    private static bool TakesKeys => !GameLogic.Paused && Selection.Current?.GetComponent<TextField>() == null;

    // A release would end the roll: until it is over the keys say nothing.
    private static bool IsRolling => BattleManager.HeroEntity is { logicState: EntityLogicState.Roll };

    protected override void OnUpdate()
    {
        if (touchDown || !TakesKeys) return;
        var way = new Vector2(Axis(Key.D, Key.Right) - Axis(Key.A, Key.Left), Axis(Key.W, Key.Up) - Axis(Key.S, Key.Down));
        if (!disable && !IsRolling && InputState.WasPressed(Key.Space)) Roll(way);
        else if (way == Vector2.Zero) LetKeysGo();
        else if (!disable && !IsRolling) Steer(way);
    }

    private static int Axis(Key letter, Key arrow) => InputState.IsHeld(letter) || InputState.IsHeld(arrow) ? 1 : 0;

    private void Steer(Vector2 way)
    {
        if (!keysHeld)
        {
            keysHeld = true;
            joyLook.Alpha = 1;
            Raise(OnTouchStart);
        }
        Drag(way * radius);
        Raise(OnTouchDragging);
    }

    // Where the keys point, else where the hero went last, else towards the door.
    private void Roll(Vector2 way)
    {
        LetKeysGo();
        if (way != Vector2.Zero) Drag(way * radius);
        else if (moveDirection == Vector3.Zero) moveDirection = Vector3.UnitZ;
        Raise(OnQuickSwipe);
        Center();
    }

    private void LetKeysGo()
    {
        if (!keysHeld) return;
        keysHeld = false;
        Raise(OnTouchEnd);
        Center();
    }
}
