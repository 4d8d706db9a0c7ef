/*
 * Accompanies the hero between rooms: it stops or frees the hero, raises the room events, and
 * switches the joystick. RoomReady gives back steering and attack before its listeners hear of the
 * room, and EnterDoor leaves the move itself to RoomGenerate. Init calls CreateJoy before it makes
 * the hero.
 */
using Zelk.Templates;

namespace GameFramework;

/// <summary>The hero's way from room to room, and the stick that steers it.</summary>
public static partial class BattleManager
{
    private static MoveJoy? moveJoy;

    public static void EnterRoom(Room room)
    {
        EntityManager.ResetKills();
        if (HeroEntity is { } hero)
        {
            hero.moveCtrl.SetMoving(false);
            hero.UpdateSelectableSkillList();
        }
        Event_OnEnterRoom.Raise(room);
    }

    public static void RoomReady(Room room)
    {
        EnableJoy(true);
        if (HeroEntity is { } hero) hero.attackCtrl.Disabled = false;
        Event_OnRoomReady.Raise(room);
    }

    public static void TriggerKillAllMonster(Room room) => Event_OnKillAllMonster.Raise(room);

    internal static void MeetVisitor(BattleMapEvent who) => Event_OnVisitorMet.Raise(who);

    public static void ExitRoom(Room room) => Event_OnExitRoom.Raise(room);

    /// <summary>Takes the hero through the open door.</summary>
    public static void EnterDoor()
    {
        if (IsDecided || HeroEntity is not { } hero) return;
        hero.runningSmoke.SetActive(false);
        MoveJoy.ResetToInitial();
        RoomGenerate.EnterDoor();
        hero.runningSmoke.SetActive(true);
    }

    /// <summary>Lets the player steer, or not.</summary>
    public static void EnableJoy(bool enabled)
    {
        // Without a hero steered by HeroMoveController nothing changes, not even the stick, so
        // DeInit calls this before it lets go of the hero.
        if (HeroEntity?.moveCtrl is not HeroMoveController steered) return;
        if (enabled)
        {
            steered.RegisterJoyEvent();
        }
        else
        {
            steered.RemoveJoyEvent();
            // With the event removed, the stick can no longer halt a hero on the move, so it is
            // stopped here.
            steered.SetMoving(false);
        }
        moveJoy?.SetEnabled(enabled);
    }

    private static void CreateJoy()
    {
        // DeInit only hides the stick, so a later battle wakes it as long as its object lives.
        if (moveJoy.IsAlive())
        {
            moveJoy.SceneObject.SetActive(true);
            return;
        }
        if (AssetSystem.Load<SceneObject>("MoveJoy") is not { } template) return;
        var stick = template.Clone(UISystem.UIRoot);
        (stick.Transform.LocalPosition, stick.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        moveJoy = stick.GetComponent<MoveJoy>();
    }
}
