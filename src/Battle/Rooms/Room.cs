using System.Globalization;
using System.Text.RegularExpressions;
using Zelk.Assets;

namespace GameFramework;

/// <summary>One room of a battle: what its name says, its map, and how far its waves have come.</summary>
public sealed partial class Room
{
    /// <summary>Rows of a map by size.</summary>
    public static readonly IReadOnlyDictionary<RoomSize, int> RoomHeightDict =
        new Dictionary<RoomSize, int> { [RoomSize.Small] = 14, [RoomSize.Middle] = 21, [RoomSize.Large] = 28 };

    /// <summary>The letter of each size in names of rooms and scenes, the largest first.</summary>
    public static readonly IReadOnlyDictionary<RoomSize, string> RoomSizeStringDict =
        new Dictionary<RoomSize, string> { [RoomSize.Large] = "L", [RoomSize.Middle] = "M", [RoomSize.Small] = "S" };

    // Maps are read once: a room may come again in every battle.
    private static readonly Dictionary<string, RoomMapData> roomContentDataDict = [];

    private RoomMapData? data;

    static Room() => Statics.Register(typeof(Room), roomContentDataDict.Clear);

    /// <param name="stageID">For rooms whose name tells none.</param>
    /// <param name="chapterIndex">The place in the battle, from 0.</param>
    /// <param name="assetName">Also the name of the map.</param>
    public Room(int stageID, int chapterIndex, string assetName)
    {
        (StageID, ChapterIndex) = (stageID, chapterIndex);
        Init(assetName);
    }

    public Room(string assetName) => Init(assetName);

    /// <summary>A new room without a name, to be filled.</summary>
    public Room(int stageID) => (StageID, data) = (stageID, RoomMapData.Empty(RoomHeightDict[RoomSize.Small]));

    public int StageID { get; private set; }

    public int ChapterIndex { get; }

    public string RoomAssetName { get; private set; } = "";

    /// <summary>The number among the rooms of its difficulty, kind, size and stage.</summary>
    public int RoomAssetIndex { get; private set; }

    /// <summary>By the height of the map.</summary>
    public RoomSize RoomSize { get; private set; }

    /// <summary>By the name.</summary>
    public string RoomSizeString { get; private set; } = "";

    public DifficultyLevel DifficultyLevel { get; private set; }

    public RoomType RoomType { get; private set; }

    public RoomMapData Data => data!;

    public int Width => Data.Width;

    public int Height => Data.Height;

    /// <summary>How many waves have begun.</summary>
    public int WaveIndex { get; private set; }

    public bool IsLastWave => WaveIndex >= Data.WaveCount;

    /// <summary>The ground it covers, x and z.</summary>
    public Rect RoomRect { get; private set; }

    /// <summary>What stands in it has been made; in a room of waves, that of the first one.</summary>
    public bool IsCreated { get; set; }

    public bool IsCurrentWaveCreated { get; set; }

    public bool IsNormalRoom => RoomType == RoomType.Normal;

    public bool IsEventRoom => RoomType == RoomType.Event;

    public bool IsWaveRoom => RoomType == RoomType.Wave;

    public bool IsBossRoom => RoomType == RoomType.Boss;

    public static RoomSize GetRoomSize(int height) => height switch
    {
        28 => RoomSize.Large,
        21 => RoomSize.Middle,
        _ => RoomSize.Small,
    };

    /// <exception cref="FormatException">The name is none of a room.</exception>
    public void Init(string assetName)
    {
        RoomAssetName = assetName;
        ReadName(assetName);
        WaveIndex = 0;
        data = MapOf(assetName);
        RoomSize = GetRoomSize(Height);
        if (RoomSizeString != RoomSizeStringDict[RoomSize])
            Debug.LogError($"RoomAssetName : {assetName} 名字中的房间尺寸：{RoomSizeString} 和地图尺寸高度：{Height}不一致");
        RoomRect = new(-Width / 2f, -Height / 2f, Width, Height);
    }

    public void NextWave() => WaveIndex++;

    public void SetRoomSize(RoomSize size)
    {
        (RoomSize, RoomSizeString) = (size, RoomSizeStringDict[size]);
        Data.SetHeight(RoomHeightDict[size]);
        RoomRect = new(-Width / 2f, -Height / 2f, Width, Height);
        RefreshAssetName();
    }

    public void SetRoomType(RoomType type)
    {
        const int FirstWaveCount = 1;
        const int FirstWaveTime = 15;

        RoomType = type;
        if (type == RoomType.Wave)
        {
            SetWaveCount(FirstWaveCount);
            SetWaveTime(FirstWaveTime);
        }
        RefreshAssetName();
    }

    public void SetRoomAssetIndex(int index)
    {
        RoomAssetIndex = index;
        RefreshAssetName();
    }

    public void SetDifficultyLevel(DifficultyLevel difficulty)
    {
        DifficultyLevel = difficulty;
        RefreshAssetName();
    }

    /// <summary>Has all later rooms of its name take this map as it is.</summary>
    public void ShareMap() => roomContentDataDict[RoomAssetName] = Data;

    public void SetWaveCount(int waveCount) => Data.SetWaveCount(waveCount);

    public void SetWaveTime(int waveTime) => Data.SetWaveTime(waveTime);

    public void SetRoomSceneObstacleName(string? name) => Data.SetObstacle(name);

    public void RefreshAssetName() =>
        RoomAssetName = $"{(DifficultyLevel == DifficultyLevel.Normal ? "" : DifficultyLevel + "_")}{RoomType}_{RoomSizeString}_{StageID}_{RoomAssetIndex}";

    // A battle goes on through a room whose map is lost: it stands empty, and its door opens.
    private RoomMapData MapOf(string assetName)
    {
        if (roomContentDataDict.TryGetValue(assetName, out var known)) return known;
        try
        {
            if (AssetSystem.Load<TextAsset>(assetName)?.Text is { Length: > 0 } text) return roomContentDataDict[assetName] = RoomMapData.Parse(text);
            Debug.LogError($"地图文件{assetName}的内容为空");
        }
        catch (FormatException exception)
        {
            Debug.LogError($"地图文件{assetName}无法读取：{exception.Message}");
        }
        return RoomMapData.Empty(RoomHeightDict[RoomSizeStringDict.First(size => size.Value == RoomSizeString).Key]);
    }

    private void ReadName(string assetName)
    {
        if (assetName == RoomGenerateBase.FirstRoom)
        {
            (RoomSizeString, RoomType) = (RoomSizeStringDict[RoomSize.Small], RoomType.Normal);
            return;
        }
        if (RoomAssetNameRegex().Match(assetName) is not { Success: true, Groups: var parts }) throw new FormatException($"\"{assetName}\" names no room");
        DifficultyLevel = parts[2].Success ? Enum.Parse<DifficultyLevel>(parts[2].Value) : DifficultyLevel.Normal;
        RoomType = Enum.Parse<RoomType>(parts[3].Value);
        RoomSizeString = parts[4].Value;
        StageID = int.Parse(parts[5].Value, CultureInfo.InvariantCulture);
        RoomAssetIndex = int.Parse(parts[6].Value, CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@"((Hard|Abyss)_)?(Normal|Event|Wave|Boss)_(S|M|L)_(\d+?)_(\d+)")]
    private static partial Regex RoomAssetNameRegex();
}
