using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The pictures and frames that stand for the player.</summary>
public static partial class UserInfoModel
{
    private const int AvatarType = 1;
    private const int FrameType = 2;

    private static readonly Dictionary<int, AvatarGameData> allAvatarDataDict = [];
    private static readonly Dictionary<int, AvatarGameData> allAvatarFrameDataDict = [];
    private static IReadOnlyList<HeadAndFrameProtocol> avatarProtoDataList = [];
    private static int currentAvatarID;
    private static int currentAvatarFrameID;

    public static event Action? Event_AvatarChanged;

    /// <summary>What the player wears; none until the bag has arrived.</summary>
    public static AvatarGameData? AvatarData { get; private set; }

    public static AvatarGameData? AvatarFrameData { get; private set; }

    public static List<AvatarGameData> AllAvatarDataList => [.. allAvatarDataDict.Values];

    public static List<AvatarGameData> AllAvatarFrameDataList => [.. allAvatarFrameDataDict.Values];

    /// <summary>What the player's pictures and frames bring to all heroes, worn or not.</summary>
    internal static IEnumerable<AttributeData> AvatarGains => AllAvatarDataList.Concat(AllAvatarFrameDataList)
        .Where(static avatar => avatar.isUnlocked).Select(static avatar => avatar.attribute).OfType<AttributeData>();

    /// <summary>Makes the records and marks what the player owns.</summary>
    public static void InitializeAvatarData()
    {
        if (allAvatarDataDict.Count == 0)
            foreach (var row in TableDataSystem.GetAllAvatarTableData())
            {
                if (row.Type == AvatarType) allAvatarDataDict[row.ID] = new(row);
                else if (row.Type == FrameType) allAvatarFrameDataDict[row.ID] = new(row);
            }
        foreach (var owned in avatarProtoDataList)
            if (!Own(owned))
                Debug.LogError("没有找到头像数据 HeadPictureId: " + owned.HeadPictureId);
        HeroModel.RefreshHeroPower();
        RefreshAvatarRedDots();
        Wear(currentAvatarID, currentAvatarFrameID);
    }

    public static void UpdateOwnedAvatar(IReadOnlyList<HeadAndFrameProtocol> owned)
    {
        avatarProtoDataList = owned;
        if (owned.Count == 0) Debug.LogError("账号初始头像数据为空");
    }

    /// <summary>The player wears something else. What this client doesn't know leaves the old in place.</summary>
    public static void UpdateAvatar(int avatarID, int avatarFrameID)
    {
        (currentAvatarID, currentAvatarFrameID) = (avatarID, avatarFrameID);
        if (PlayerBaseInfo is { } card) (card.HeadId, card.HeadFrameId) = (avatarID, avatarFrameID);
        Wear(avatarID, avatarFrameID);
    }

    /// <summary>The player got one, or has it for longer.</summary>
    public static void UpdateAvatar(HeadAndFrameProtocol head)
    {
        Own(head);
        HeroModel.RefreshHeroPower();
        RefreshAvatarRedDots();
        Event_AvatarChanged.Raise();
    }

    /// <summary>Lights the badges of what came in and wasn't looked at yet, and of what can be taken.</summary>
    public static void RefreshAvatarRedDots()
    {
        Light(RedDotDefine.AvatarIcon, allAvatarDataDict);
        Light(RedDotDefine.AvatarFrame, allAvatarFrameDataDict);

        static void Light(string key, Dictionary<int, AvatarGameData> avatars) =>
            RedDotManager.SetValid(key, RedDotManager.GetRedDotValid(key) || avatars.Values.Any(static avatar => avatar.IsReady), false);
    }

    /// <returns>The first one for a player without a picture, or with one that this client doesn't know.</returns>
    public static AvatarGameData? GetAvatarGameData(int id) => FindOrFirst(allAvatarDataDict, id);

    /// <inheritdoc cref="GetAvatarGameData"/>
    public static AvatarGameData? GetAvatarFrameGameData(int id) => FindOrFirst(allAvatarFrameDataDict, id);

    private static AvatarGameData? FindOrFirst(Dictionary<int, AvatarGameData> all, int id)
    {
        if (all.TryGetValue(id, out var found)) return found;
        if (id != 0) Debug.LogError("没有找到头像数据 HeadPictureId: " + id);
        return all.Values.FirstOrDefault();
    }

    private static void Wear(int avatarID, int avatarFrameID)
    {
        AvatarData = allAvatarDataDict.GetValueOrDefault(avatarID) ?? AvatarData;
        AvatarFrameData = allAvatarFrameDataDict.GetValueOrDefault(avatarFrameID) ?? AvatarFrameData;
        Event_AvatarChanged.Raise();
    }

    private static bool Own(HeadAndFrameProtocol head)
    {
        var data = allAvatarDataDict.GetValueOrDefault(head.HeadPictureId) ?? allAvatarFrameDataDict.GetValueOrDefault(head.HeadPictureId);
        if (data == null) return false;
        (data.isUnlocked, data.gainTimestamp, data.expireTimestamp) = (true, head.GainTimeMs, head.ExpiredTimeMs);
        return true;
    }

    private static void ClearAvatars()
    {
        allAvatarDataDict.Clear();
        allAvatarFrameDataDict.Clear();
        avatarProtoDataList = [];
        (currentAvatarID, currentAvatarFrameID, AvatarData, AvatarFrameData) = (0, 0, null, null);
    }
}
