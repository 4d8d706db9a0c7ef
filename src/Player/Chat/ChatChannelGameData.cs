using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A place to talk: everybody's, or one with a single other player.</summary>
public sealed class ChatChannelGameData(long id, ChatType type, UserHeadShowInfo? userInfo)
{
    public readonly long id = id;
    public readonly ChatType type = type;

    /// <summary>The other player, as they were called and looked when they spoke last.</summary>
    public UserHeadShowInfo? userInfo = userInfo;

    /// <summary>Oldest first.</summary>
    public readonly List<ChatMessageGameData> messageList = [];

    /// <summary>There is more here than in the history file.</summary>
    public bool isDirty;

    /// <summary>For the list of channels; it is no part of the messages.</summary>
    public ChatMessageGameData? LatestMessage { get; set; }

    public bool HasMessage => messageList.Count > 0;

    public ChatMessageGameData? LastMessage => messageList.LastOrDefault();

    public string Name => type switch
    {
        ChatType.ServerChat => TextSystem.GetText(1240021),
        ChatType.PlayerChat => TextSystem.Format(1240015, userInfo?.Name),
        _ => "",
    };

    public bool Is(ChatType otherType, long otherID) => type == otherType && id == otherID;
}
