namespace GameFramework;

/// <summary>The rooms of a battle, one after another.</summary>
public partial class RoomGenerateBase
{
    public const string FirstRoom = "firstroom";

    // Rooms know their stage by their name.
    private const int AnyStage = -1;
    private const int CertainDemon = 100;

    private readonly Dictionary<int, Room> roomDict = [];
    private RoomControl? roomCtrl;
    private int chapterCount;
    private int generateDemonThreshold = CertainDemon;

    /// <summary>The current room's place in the battle, from 0.</summary>
    public int ChapterIndex { get; private set; }

    public Room? CurrentRoom { get; private set; }

    public AStarPath AStarPath { get; } = new();

    /// <summary>What a lesson in the battle ends with.</summary>
    public Action? GuideEndAction { get; set; }

    /// <summary>Enters the first room of a battle, or that in which an interrupted one goes on.</summary>
    public void Init()
    {
        roomDict.Clear();
        chapterCount = BattleManager.BattleModeData!.GetChapterCount();
        var room = BattleManager.BattleHandler!.GetStartRoom(AnyStage);
        ChapterIndex = room.ChapterIndex;
        leaveRoomActionManager.Init(false);
        EnterRoom(roomDict[ChapterIndex] = room);
    }

    public void DeInit()
    {
        CancelOpening();
        if (isAutoLeavingRoom) RemoveAutoLeaveRoomEffect();
        leaveRoomActionManager.DeInit();
        if (roomCtrl.IsAlive()) roomCtrl.SceneObject.SetActive(false);
        (roomCtrl, CurrentRoom) = (null, null);
        AStarPath.RecycleAllPathDebug();
    }

    public void EnterRoom(Room room)
    {
        CurrentRoom = room;
        AStarPath.Init(room.Width, room.Height);
        if (BattleManager.HeroEntity is { } hero)
        {
            hero.runningSmoke.SetActive(false);
            hero.SetPosition(GetPlayerBornPos());
            hero.runningSmoke.SetActive(true);
            hero.SetMoveState(EntityMoveState.Running);
            hero.attackCtrl.Disabled = true;
        }
        roomCtrl = MapCreator.LoadRoom(room);
        roomCtrl?.OpenDoor(false);
        ChapterMapAttributeData.Current.Init();
        DropItemMgr.absorbEnabled = false;
        if (ChapterIndex > 0 && room.IsBossRoom) BattleManager.HeroEntity?.RaiseEnterBossRoom();
        BattleManager.EnterRoom(room);
        BattleManager.BattleHandler!.OnEnterRoom(room);
        CheckToOpenDoor(0);
    }

    public void ExitRoom(Room room)
    {
        BattleManager.BattleHandler!.OnExitRoom(room);
        CancelOpening();
        AutoLeaveRoom(false);
        if (roomCtrl.IsAlive()) roomCtrl.SceneObject.SetActive(false);
        roomCtrl = null;
        EntityManager.LeaveRoom();
        MapCreator.UnloadRoom();
        AStarPath.RecycleAllPathDebug();
        BulletManager.RecycleAllBullet();
        BattleManager.ExitRoom(room);
    }

    /// <summary>The hero went through the open door.</summary>
    public void EnterDoor()
    {
        if (CurrentRoom is not { } left) return;
        generateDemonThreshold = CertainDemon;
        ChapterIndex++;
        var isLast = ChapterIndex >= chapterCount;
        BattleManager.BattleHandler!.OnRoomGenerateEnterDoor(left, isLast);
        if (isLast)
        {
            OnEnd();
            return;
        }
        ExitRoom(left);
        EnterRoom(RandomNextRoom());
    }

    public virtual bool IsLastRoom() => chapterCount == ChapterIndex + 1;

    /// <param name="generateNextWaveWhenNoEnemy">Also calls the next wave, once the current one is beaten.</param>
    /// <returns>True when nothing is left to fight.</returns>
    public virtual bool CheckIfNoEnemyInRoom(bool generateNextWaveWhenNoEnemy)
    {
        if (CurrentRoom is not { } room) return false;
        var isCleared = EntityManager.GetAliveEntityCount() == 0;
        if (room.RoomType != RoomType.Wave) return isCleared && room.IsCreated;
        // An announced wave counts as one to fight.
        if (!isCleared || !room.IsCurrentWaveCreated) return false;
        if (room.IsLastWave) return true;
        if (generateNextWaveWhenNoEnemy) MapCreator.WaveRoomCreateNextWave();
        return false;
    }

    public Vector3 GetPlayerBornPos() => new(0, 0, CurrentRoom?.RoomSize switch
    {
        RoomSize.Small => -5,
        RoomSize.Middle => -8,
        RoomSize.Large => -12,
        _ => 0,
    });

    /// <returns>The nearest place in the room; through an open door also behind it.</returns>
    public Vector3 ClampPosition(Vector3 position)
    {
        if (CurrentRoom is not { } room) return position;
        var (x, z) = (room.Width / 2, room.Height / 2);
        return new(Math.Clamp(position.X, -x, x), position.Y, Math.Clamp(position.Z, -z, IsDoorOpen() ? 2 * z : z));
    }

    /// <summary>Whether a place lies behind the walls. Through an open door one may go.</summary>
    public bool IsOutside(Vector3 position) => CurrentRoom is { RoomRect.Max: var end }
        && (MathF.Abs(position.X) > end.X || position.Z < -end.Y || position.Z > (IsDoorOpen() ? 2 * end.Y : end.Y));

    /// <returns>How far a line goes before it leaves the room, but never less than 3.</returns>
    public float TruncateVector(Vector3 origin, Vector3 direction, float length)
    {
        if (CurrentRoom is not { } room) return length;
        var way = MathUtil.Normalise(direction) * length;
        var part = MathF.Min(Part(origin.X, way.X, room.Width / 2f), Part(origin.Z, way.Z, room.Height / 2f));
        return MathF.Max(part * length, 3);

        static float Part(float from, float way, float end) =>
            way == 0 ? 1 : MathF.Abs((Math.Clamp(from + way, -end, end) - from) / way);
    }

    /// <summary>A demon or an angel stands in the room, with an offer.</summary>
    public event Action? Event_OnVisitorCame;

    /// <summary>Brings a demon or an angel when the boss falls before the last room.</summary>
    public void CheckToCreateMapEventEntity(int deadUnitID)
    {
        if (CurrentRoom is not { IsBossRoom: true } room || IsLastRoom() || deadUnitID != BattleModel.BossID || BattleManager.HeroEntity is not { } hero) return;
        var (data, attribute) = (hero.entityData, hero.entityData.attribute);
        data.UpdateShieldValueChange(attribute.KillBossShield.Value);
        data.UpdateShieldValueChange((long)MathF.Ceiling(attribute.KillBossShieldPercent.Value * attribute.GetHPBase()));
        var isDemon = GameLogic.Random(0, CertainDemon) < generateDemonThreshold || data.GetOnlyDemon();
        MapCreator.LoadEntity(isDemon ? MapCreator.DemonID : MapCreator.AngelID, room.Width / 2, 3);
        Event_OnVisitorCame.Raise();
    }

    /// <summary>Each wound makes an angel likelier.</summary>
    public void PlayerHitted(long changeHP)
    {
        if (changeHP < 0)
            generateDemonThreshold = Math.Max(generateDemonThreshold - GameConfig.GetGenerateDemonPerHitLostProb(), GameConfig.GetGenerateDemonMinProb());
    }

    /// <summary>After the last room.</summary>
    protected virtual void OnEnd()
    {
    }

    private Room RandomNextRoom()
    {
        var names = BattleManager.BattleModeData!.GetRoomAssetNames(ChapterIndex);
        return roomDict[ChapterIndex] = new Room(AnyStage, ChapterIndex, BattleManager.BattleHandler!.RandomRoomAssetName(names));
    }
}
