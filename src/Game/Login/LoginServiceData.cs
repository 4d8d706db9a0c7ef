/*
 * Holds the bodies that the login code sends to its service and gets back, along with the data
 * handed to the host once the player is in. They are plain public fields with next to no logic.
 * Nullable fields may be missing from an answer and are checked where they are read, while text in
 * requests starts out empty instead of null.
 */
namespace GameFramework;

/// <summary>Which versions may play, and where their updates lie.</summary>
public sealed class ExamineResponseData
{
    /// <summary>
    /// Null means no update check at all. Otherwise the entry whose version equals the app's gives
    /// the address, which is null when no entry matches.
    /// </summary>
    public HotPatchData[]? hotpatch;
    /// <summary>
    /// Only a lower app version is sent to updateURL; an equal one may play.
    /// </summary>
    public string? minVersion;
    public string? reviewVersion;
    public string? updateURL;

    /// <summary>
    /// Compares the text exactly, unlike minVersion, which is compared by order: "1.2" and "1.2.0"
    /// would not match here.
    /// </summary>
    public bool IsReviewing() => reviewVersion == HostCallNative.GetAppVersion();
}

public sealed class HotPatchData
{
    public string? version;
    public string? url;
}

public sealed class AccountLoginByPlatformUIDRequestData
{
    public string userId = "";
    public string platform = "";
}

public sealed class AccountLoginByPasswordRequestData
{
    /// <summary>
    /// Carries the name the player typed, as text, not the numeric uuid of the answer.
    /// </summary>
    public string uuid = "";
    public string password = "";
}

public sealed class AccountLoginResponseData
{
    /// <summary>
    /// When it differs from the uuid in UserInfoModel, the remembered role is reset to 0.
    /// </summary>
    public long uuid;
    public string? token;
    public bool newAccount;
    public ServerInfoData? newServerInfo;
}

public sealed class AnnouncementRequestData
{
    public int announcementType;
    public string language = "";
}

public sealed class AnnouncementResponseData
{
    public int announcementType;
    public string? title;
    public string? content;
}

public sealed class ServerListReqData
{
    public string userId = "";
    public string platForm = "";
}

public sealed class ServerListReponseData
{
    public List<ServerData>? accountAndServerInfoOutputVoList;
}

/// <summary>A game server, and the account's role there if it has one.</summary>
public sealed class ServerData
{
    public ServerInfoData? serverInfoVo;
    public RoleData? userInfoVo;
}

/// <summary>
/// LoginUI uses the number as an index into its list of marks, so changing a value changes the mark
/// shown.
/// </summary>
public enum ServerStatus
{
    None = 0,
    Normal = 1,
    Close = 2,
}

public enum PlatServerStatus
{
    None = 0,
    Normal = 1,
    Maintance = 2,
    Review = 3,
}

public sealed class ServerInfoData
{
    public int groupId;
    public string ip = "";
    public int port;
    public int serverId;
    public string serverName = "";
    public ServerStatus serverState;
    public PlatServerStatus platServerState;

    /// <summary>Recommended to new players.</summary>
    public bool newServer;
}

public sealed class RoleData
{
    public long uuid;
    public long roleId;
    public int level;
    public int head;
    public string? nickName;
    public int serverId;
    public string? serverName;
}

/// <summary>Where purchases are ordered.</summary>
public sealed class RechargeServerResponseData
{
    public string ip = "";
    public int port;
    public int serverId;
    public int serverState;
}

public sealed class BindAccountRequestData
{
    public string uuid = "";
    /// <summary>
    /// Filled with the role's id, while uuid above holds the account's.
    /// </summary>
    public string userId = "";
    public string platForm = "";
    public string password = "";
}

/// <summary>What the host is told when the player is in.</summary>
public sealed class EnterGameData
{
    public string roleID = "";
    public int roleLevel;
    public string roleName = "";
    public string serverID = "";
    public string serverName = "";
    public string productIDList = "";
}
