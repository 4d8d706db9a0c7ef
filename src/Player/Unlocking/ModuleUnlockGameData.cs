using System.Text.Json.Serialization;

namespace GameFramework;

/// <summary>Which features are open, as the server keeps it for the client.</summary>
public sealed class ModuleUnlockGameData
{
    public List<ModuleUnlockGameDataItem> itemList = [];

    [JsonIgnore]
    public Dictionary<int, ModuleUnlockGameDataItem> itemDict = [];
}

/// <summary>One feature.</summary>
public sealed class ModuleUnlockGameDataItem
{
    public int moduleID;
    public bool unlocked;

    [JsonIgnore]
    public ModuleUnlockTableData tableData = null!;
}
