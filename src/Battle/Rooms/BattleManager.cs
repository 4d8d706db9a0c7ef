namespace GameFramework;


/// <summary>The running battle: its hero, its rooms, and what others hear of them.</summary>
public static class BattleManager
{
    static BattleManager() => Statics.Register(typeof(BattleManager), static () => HeroEntity = null);

    public static event Action<Room>? Event_OnExitRoom;

    public static event Action<Room>? Event_OnEnterRoom;

    /// <summary>The room's content stands and the hero may act.</summary>
    public static event Action<Room>? Event_OnRoomReady;

    /// <summary>A cleared room opens its door.</summary>
    public static event Action<Room>? Event_OnKillAllMonster;

    public static EntityHero? HeroEntity { get; internal set; }

    public static RoomGenerateBase RoomGenerate { get; } = new();

    public static bool IsSubStageComplete { get; set; }

    public static bool CanAutoLeaveRoom { get; set; }

    public static BattleMode Mode { get; set; }

    public static BattleHandler? BattleHandler { get; set; }

    public static GameModeBase? BattleModeData { get; set; }

    public static void Init(BattleMode mode) => Mode = mode;

    public static Task SwitchMode() => Task.CompletedTask;

    public static void PlayHeroDropAnimation() { }

    public static void DeInit() { }

    public static void EnterRoom(Room room) => Event_OnEnterRoom.Raise(room);

    public static void RoomReady(Room room) => Event_OnRoomReady.Raise(room);

    public static void TriggerKillAllMonster(Room room) => Event_OnKillAllMonster.Raise(room);

    public static void ExitRoom(Room room) => Event_OnExitRoom.Raise(room);

    public static void EnterDoor() { }

    public static void EnableJoy(bool enabled) { }

    public static void GenerateDropItem(Vector3 startPosition, MonsterTableData monster) { }

    public static void GenerateDropExp(Vector3 startPosition, MonsterTableData monster) { }

    public static HPSlider? GetHPSlider(string name) => null;

    public static void RecycleHPSlider(string name, HPSlider slider) { }
}
