namespace GameFramework;

/// <summary>Something that a monster leaves behind.</summary>
public abstract class DropItemGameData(DropItemType type)
{
    public DropItemType type { get; } = type;

    public DropItemTableData? tableData { get; } = TableDataSystem.GetSingleDropItemTableData((int)type);
}

/// <summary>Health, gold or experience.</summary>
public sealed class DropItemCountData(DropItemType type, int count) : DropItemGameData(type)
{
    public int count { get; } = count;
}

/// <summary>A chest with an item.</summary>
public sealed class DropItemPropsData(DropItemType type, int id, int count) : DropItemGameData(type)
{
    public IDCount data { get; } = new() { id = id, count = count };
}
