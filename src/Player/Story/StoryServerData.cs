namespace GameFramework;

/// <summary>Which dialogues the player has heard, as the server keeps it for the client.</summary>
public sealed class StoryServerData
{
    public int version = 1;
    public List<StoryServerDataItem> itemList = [];
}

public sealed class StoryServerDataItem
{
    public int groupID;

    /// <summary>0, or the number of lines once they were heard.</summary>
    public int index;
}
