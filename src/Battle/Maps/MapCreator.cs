namespace GameFramework;


/// <summary>Builds rooms from their maps, and makes the units in them.</summary>
public static partial class MapCreator
{
    public static EntityBase? CreateUnitEntity(int id, Vector3 pos, bool isDivide, bool isSummoned) => null;

    public static EntityBase? CreateDivideUnitEntity(EntityBase sourceEntity, int id, Vector3 pos) => null;

    public static EntityHero? CreatePlayerEntity() => null;

    public static void RecycleUnitEntity(EntityBase entity) { }

    public const int DemonID = 9002;

    public const int AngelID = 9003;

    public static bool HasMapEventEntity => false;

    public static Task Init() => Task.CompletedTask;

    public static RoomControl? LoadRoom(Room room) => null;

    public static void UnloadRoom() { }

    public static void LoadEntity(int id, int x, int y) { }

    public static void WaveRoomCreateNextWave() { }
}
