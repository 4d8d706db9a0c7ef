namespace GameFramework;


/// <summary>The rooms of a battle, one after another, and their doors.</summary>
public class RoomGenerateBase
{
    public int ChapterIndex { get; private set; }

    public Room? CurrentRoom { get; private set; }

    public AStarPath AStarPath { get; } = new();

    public void Init() { }

    public void DeInit() { }

    public void EnterDoor() { }

    public void CheckToOpenDoor(float delay) { }

    public Vector3 ClampPosition(Vector3 position) => position;

    public float TruncateVector(Vector3 origin, Vector3 direction, float length) => length;

    public void CheckToCreateMapEventEntity(int deadUnitID) { }

    public void PlayerHitted(long changeHP) { }
}
