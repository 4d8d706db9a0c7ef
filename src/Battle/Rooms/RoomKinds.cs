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

    /// <summary>Fought in timed waves, a layer of the map each.</summary>
    Wave = 2,
    Boss = 3,
}
