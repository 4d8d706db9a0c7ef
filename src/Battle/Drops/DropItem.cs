namespace GameFramework;


/// <summary>A drop on the ground, until the hero has it.</summary>
public sealed class DropItem : PauseObject
{
    public DropItemGameData Data { get; private set; } = null!;

    public bool Absorbed { get; private set; }

    public DropItemPropsData? PropsData => Data as DropItemPropsData;

    public DropItemCountData? CountData => Data as DropItemCountData;

    public void Init(DropItemGameData data) => (Data, Absorbed) = (data, false);
}
