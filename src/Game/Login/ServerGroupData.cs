namespace GameFramework;

/// <summary>A section of the server list.</summary>
public sealed class ServerGroupData
{
    private const int RecommendedText = 1010023;
    private const int GroupText = 1010025;

    public int groupId;
    public bool isRecommend;
    public readonly List<ServerData> serverList = [];

    /// <summary>In the language of the moment, which may have changed since the list came.</summary>
    public string groupName => isRecommend ? TextSystem.GetText(RecommendedText) : TextSystem.Format(GroupText, groupId);
}

/// <summary>How the account was signed in.</summary>
public enum AccountMode
{
    PlatformUID = 0,
    Password = 1,
}

/// <summary>Why the connection to the game server ended.</summary>
public enum DisconnectReason
{
    None = 0,
    HeartbeatBroken = 1,
    DebugTest = 2,
    AccountLoginByAnother = 3,
    Banned = 4,
    Kickout = 5,
    Unknow = 6,
}
