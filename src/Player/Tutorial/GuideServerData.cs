using System.Text.Json.Serialization;

namespace GameFramework;

public enum GuideServerDataState
{
    Locked = 0,
    Unlocked = 1,
}

/// <summary>How far the player has come in the tutorial, as the server keeps it for the client.</summary>
public sealed class GuideServerData
{
    public int version = 1;
    public List<GuideServerDataItem> itemList = [];

    public GuideServerDataItem? Find(string name) => itemList.Find(item => item.name == name);

    /// <summary>Adds what a record of an older game lacks.</summary>
    public void Complete()
    {
        // What the game no longer teaches has no end.
        itemList.RemoveAll(static item => GuideSection.Find(item.name) == null);
        foreach (var section in GuideSection.All)
            if (Find(section.Name) == null)
                itemList.Add(new()
                {
                    name = section.Name,
                    index = section.Begin,
                    state = section.Name == GuideSection.MainStageBattle ? GuideServerDataState.Unlocked : GuideServerDataState.Locked,
                });
    }
}

/// <summary>The player's place in one section.</summary>
public sealed class GuideServerDataItem
{
    public string name = "";

    /// <summary>The current step.</summary>
    public int index;
    public GuideServerDataState state;

    /// <summary>Runs once when the section ends.</summary>
    [JsonIgnore]
    public Action? sectionEndAction;

    /// <summary>The player had strayed and was shown the way again.</summary>
    [JsonIgnore]
    public bool wasLedBack;

    [JsonIgnore]
    public GuideSection Section => GuideSection.Find(name)!;

    [JsonIgnore]
    public bool IsEnd => index >= Section.End;

    [JsonIgnore]
    public bool IsLocked => state == GuideServerDataState.Locked;

    [JsonIgnore]
    public bool IsUnlocked => state == GuideServerDataState.Unlocked;
}
