/*
 * Carries the data of the login and account calls: the records ending in Call or SignIn, except
 * SignedIn, are what LoginService takes in, the others what it sends back. Incoming texts are
 * nullable because a client may leave them out, so the service checks them before use.
 */
namespace Zelk.Server.Accounts;

// The names of these members, in camel case, are the keys that clients know.

internal sealed record ExamineData(HotPatchData[]? Hotpatch, string MinVersion, string ReviewVersion, string UpdateURL);

internal sealed record HotPatchData(string Version, string Url);

internal sealed record PlatformSignIn(string? UserId, string? Platform);

/// <summary>
/// Uuid comes as text and has to be parsed, whereas SignedIn gives it back as a number.
/// </summary>
internal sealed record PasswordSignIn(string? Uuid, string? Password);

internal sealed record SignedIn(long Uuid, string Token, bool NewAccount, ServerInfo NewServerInfo);

internal sealed record AnnouncementCall(int AnnouncementType, string? Language);

internal sealed record News(string Title, string Content);

internal sealed record AnnouncementData(int AnnouncementType, string Title, string Content);

internal sealed record ServerListCall(string? UserId, string? PlatForm);

internal sealed record ServerListData(ServerData[] AccountAndServerInfoOutputVoList);

/// <summary>
/// UserInfoVo is null for an account that has no role yet; the server is listed all the same.
/// </summary>
internal sealed record ServerData(ServerInfo ServerInfoVo, RoleInfo? UserInfoVo);

internal sealed record ServerInfo(
    int GroupId, string Ip, int Port, int ServerId, string ServerName, int ServerState, int PlatServerState, bool NewServer);

internal sealed record RoleInfo(long Uuid, long RoleId, int Level, int Head, string NickName, int ServerId, string ServerName);

internal sealed record RechargeServerData(string Ip, int Port, int ServerId, int ServerState);

internal sealed record BindCall(string? Uuid, string? UserId, string? PlatForm, string? Password);
