using System.Threading;

namespace GameFramework;

/// <summary>The door of a room, and the walk out of it.</summary>
public partial class RoomGenerateBase
{
    private const int LeaveRoomBuff = 1043;
    private const int DoubleSpeed = 10000;
    private const float WayThroughDoor = 5;

    private static readonly Point DoorCell = new(8, 0);

    private readonly ActionManager leaveRoomActionManager = new();
    private BuffAloneBase? leaveRoomBuff;
    private CancellationTokenSource? cts;
    private bool isAutoLeavingRoom;

    /// <summary>The hero walks to the door by itself.</summary>
    public bool IsAutoLeavingRoom => isAutoLeavingRoom;

    public bool IsDoorOpen() => roomCtrl is { IsDoorOpen: true };

    /// <summary>Opens the door if nothing holds the hero here any more.</summary>
    /// <param name="delay">In seconds of the fight.</param>
    public void CheckToOpenDoor(float delay)
    {
        if (!IsDoorOpen() && BattleManager.BattleHandler is { } handler && handler.CheckCanOpenDoor()) OpenDoor(delay);
    }

    /// <summary>Walks the hero out of a cleared room, or stops that.</summary>
    public void AutoLeaveRoom(bool enabled)
    {
        if (!enabled)
        {
            RemoveAutoLeaveRoomEffect();
            return;
        }
        if (!IsDoorOpen() || isAutoLeavingRoom || BattleManager.HeroEntity is not { } hero) return;
        Debug.Log("isAutoLeavingRoom = true");
        isAutoLeavingRoom = true;
        BattleManager.EnableJoy(false);
        leaveRoomBuff = hero.AddBuff(LeaveRoomBuff, null, 1);
        if (leaveRoomBuff != null) leaveRoomBuff.IsKept = true;
        hero.entityData.ApplyAttributes(AttributeName.MoveSpeedPercent, DoubleSpeed);
        var toDoor = new ActionMovePathFinding(hero);
        toDoor.SetEndPos(MapCreator.GetWorldPosition(DoorCell));
        leaveRoomActionManager.AddAction(toDoor);
        leaveRoomActionManager.AddActionDelegate(() =>
        {
            var through = new ActionMoveDirectionWithoutPathFinding(hero);
            through.SetDirection(Vector3.UnitZ);
            through.SetDistance(WayThroughDoor);
            leaveRoomActionManager.AddAction(through);
            leaveRoomActionManager.AddActionDelegate(RemoveAutoLeaveRoomEffect);
        });
    }

    /// <summary>The player steers again.</summary>
    public void RemoveAutoLeaveRoomEffect()
    {
        if (!isAutoLeavingRoom) return;
        Debug.Log("isAutoLeavingRoom = false");
        isAutoLeavingRoom = false;
        leaveRoomActionManager.ActionClear();
        BattleManager.EnableJoy(true);
        if (BattleManager.HeroEntity is not { } hero) return;
        if (leaveRoomBuff != null) hero.RemoveBuff(leaveRoomBuff);
        leaveRoomBuff = null;
        hero.entityData.ApplyAttributes(AttributeName.MoveSpeedPercent, -DoubleSpeed, true);
    }

    // The latest request counts: a door never opens over what has come since.
    private void OpenDoor(float delay)
    {
        CancelOpening();
        if (delay > 0) OpenDoorLater(delay, (cts = new()).Token).Forget();
        else DoOpenDoor();
    }

    private async Task OpenDoorLater(float delay, CancellationToken cancel)
    {
        await Wait.Seconds(delay, cancel);
        DoOpenDoor();
    }

    private void CancelOpening()
    {
        cts?.Cancel();
        cts = null;
    }

    private void DoOpenDoor()
    {
        if (IsDoorOpen() || roomCtrl == null || CurrentRoom is not { } room) return;
        CameraControl.Instance?.MapCameraShake(CameraShakeType.Crit);
        SoundSystem.PlayOneShot("Battle_DoorOpen");
        roomCtrl.OpenDoor(true);
        BattleManager.TriggerKillAllMonster(room);
        if (BattleManager.CanAutoLeaveRoom)
        {
            AutoLeaveRoom(true);
        }
        else if (GuideSystem.IsGuideEnd("MainStageBattle") && !GuideSystem.IsGuideEnd("AutoLeaveRoom"))
        {
            GuideSystem.UnlockGuide("AutoLeaveRoom", false);
            Event_OnAutoLeaveUnlocked.Raise();
            GuideSystem.Check();
        }
    }

    /// <summary>From now on the player may have the hero leave by itself.</summary>
    public event Action? Event_OnAutoLeaveUnlocked;
}
