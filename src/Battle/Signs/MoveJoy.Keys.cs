using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Platform;

namespace GameFramework;

/// <summary>Keys move the stick too: W A S D or the arrows steer, the space bar rolls.</summary>
public sealed partial class MoveJoy
{
    private bool keysHeld;

    // The space bar was pressed while a finger steers, who goes on after the roll.
    private bool touchWaits;

    // Who writes or waits doesn't steer.
    private static bool TakesKeys => !GameLogic.Paused && Selection.Current?.GetComponent<TextField>() == null;

    // The end of a touch would end the roll: until it is over the keys say nothing.
    private static bool IsRolling => BattleManager.HeroEntity is { logicState: EntityLogicState.Roll };

    protected override void OnUpdate()
    {
        if (!TakesKeys) return;
        var way = new Vector2(Axis(Key.D, Key.Right) - Axis(Key.A, Key.Left), Axis(Key.W, Key.Up) - Axis(Key.S, Key.Down));
        if (disable || IsRolling)
        {
            if (disable && way == Vector2.Zero) LetKeysGo();
        }
        else if (InputState.WasPressed(Key.Space)) Roll(way);
        else if (touchDown) GoOn();
        else if (way == Vector2.Zero) LetKeysGo();
        else Steer(way);
    }

    private static int Axis(Key letter, Key arrow) => InputState.IsHeld(letter) || InputState.IsHeld(arrow) ? 1 : 0;

    private void Steer(Vector2 way)
    {
        if (!keysHeld)
        {
            keysHeld = true;
            joyLook.Alpha = 1;
            Raise(OnTouchStart, moveDirection);
        }
        Drag(way * radius);
        RaiseDragging(moveDirection);
    }

    // Where the stick or the keys point, else where the hero went last, else towards the door.
    private void Roll(Vector2 way)
    {
        LetKeysGo();
        if (touchDown)
        {
            touchWaits = true;
            RaiseEnd(moveDirection);
        }
        else if (way != Vector2.Zero)
        {
            Drag(way * radius);
            Center();
        }
        if (moveDirection == Vector3.Zero) moveDirection = Vector3.UnitZ;
        RaiseSwipe(moveDirection);
    }

    // A roll, a stun or a wound may have stopped the hero under a finger that lies still.
    private void GoOn()
    {
        touchWaits = false;
        if (touch.AnchoredPosition != Vector2.Zero) RaiseDragging(moveDirection);
    }

    private void LetKeysGo()
    {
        if (!keysHeld) return;
        keysHeld = false;
        RaiseEnd(moveDirection);
        Center();
    }
}
