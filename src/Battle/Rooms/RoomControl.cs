/*
 * Switches a room's scene between closed and open: walls, door collider, effects and animation.
 * OnCreated looks the parts up by their paths, and RoomGenerateBase then calls OpenDoor, with
 * false on entering and true once the room is cleared. Parts that a scene lacks are passed over.
 */
using Zelk.Animation;
using Zelk.Graphics.Models;
using Zelk.Physics;

namespace GameFramework;

/// <summary>Stands at the root of a room's scene, and opens its door.</summary>
public sealed class RoomControl : SingletonBehaviour<RoomControl>
{
    private Animator? doorAnimator;
    private Collider? doorCollider;
    private Collider? upBeforeDoorOpenCollider;
    private Collider[] upAfterDoorOpenColliders = [];
    private Transform? doorEffect;

    /// <summary>
    /// RoomGenerateBase reads this to let positions reach behind the upper wall.
    /// </summary>
    public bool IsDoorOpen { get; private set; }

    /// <summary>The water below the floor.</summary>
    public Model? GroundRenderer { get; private set; }

    public void OpenDoor(bool open)
    {
        IsDoorOpen = open;
        SetWalls(open);
        if (doorCollider != null) doorCollider.Enabled = open;
        if (!open)
        {
            // The lasting effect of an open door is taken back on closing, so it doesn't stay on
            // in the next room.
            VFXSystem.RecycleDoorOpened();
        }
        else if (doorEffect != null && BattleManager.BattleModeData is { } mode)
        {
            VFXSystem.PlayDoorOpen(doorEffect.Position, mode.GetStageId());
            VFXSystem.PlayDoorOpened(doorEffect.Position, mode.GetStageId());
        }
        // Runs for both directions, even where the scene has no place for the effect.
        doorAnimator?.SetTrigger(open ? "Open" : "Close");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // These paths must match the names in the scene; a renamed object is no longer found and
        // its part stays null.
        doorAnimator = Find("Map_Men")?.GetComponent<Animator>();
        doorCollider = Find("Collider/door")?.GetComponent<Collider>();
        upBeforeDoorOpenCollider = Find("Collider/up")?.GetComponent<Collider>();
        upAfterDoorOpenColliders = CollidersBelow(Find("Collider/upside"));
        doorEffect = Find("DoorEffect")?.Transform;
        GroundRenderer = Find("Obs_dixiashui/Obs_dixiashui")?.GetComponent<Model>();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // The walls start closed, before any call to OpenDoor.
        SetWalls(false);
    }

    private SceneObject? Find(string path) => SceneObject.FindChild(path);

    private static Collider[] CollidersBelow(SceneObject? parent)
    {
        var found = new List<Collider>();
        // Inactive objects count too, so that walls switched off in the scene are still found.
        // Without a parent the array is empty.
        parent?.GetComponentsInTree(found, includeInactive: true);
        return [.. found];
    }

    /// <summary>
    /// The two sets take turns: the single upper wall blocks while the door is closed, and those
    /// below "upside" replace it once it is open.
    /// </summary>
    private void SetWalls(bool isOpen)
    {
        if (upBeforeDoorOpenCollider != null) upBeforeDoorOpenCollider.Enabled = !isOpen;
        foreach (var wall in upAfterDoorOpenColliders)
            wall.Enabled = isOpen;
    }
}
