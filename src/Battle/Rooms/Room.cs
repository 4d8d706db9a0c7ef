namespace GameFramework;


public enum RoomSize
{
    Small = 0,
    Middle = 1,
    Large = 2,
}

public enum RoomType
{
    Normal = 0,
    Event = 1,
    Wave = 2,
    Boss = 3,
}

/// <summary>One room of a battle, known by the name of its map.</summary>
public sealed class Room(int stageID, int chapterIndex, string assetName)
{
    public int StageID { get; } = stageID;

    public int ChapterIndex { get; } = chapterIndex;

    public string RoomAssetName { get; } = assetName;

    public RoomSize RoomSize { get; private set; }

    public RoomType RoomType { get; private set; }

    public bool IsBossRoom => RoomType == RoomType.Boss;
}
