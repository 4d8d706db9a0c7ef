using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The player's channels and what was said in them. The server pushes nothing: news is asked for every few seconds.</summary>
public static partial class ChatModel
{
    private static readonly Dictionary<(ChatType Type, long ID), ChatChannelGameData> channelDict = [];
    private static readonly List<ChatChannelGameData> channelList = [];

    static ChatModel() => Statics.Register(typeof(ChatModel), Clear, isOfAccount: true);

    public static event Action? Event_OnSwitchChannel;

    /// <summary>The list of channels has changed.</summary>
    public static event Action? Event_OnChannelChanged;

    public static event Action? Event_OnCurrentChannelReceiveNewMessage;

    /// <summary>Somebody spoke in another channel.</summary>
    public static event Action? Event_OnReceiveNewMessage;

    /// <summary>The one on the screen; none until the first list has come.</summary>
    public static ChatChannelGameData? CurrentChannel { get; private set; }

    public static IReadOnlyList<ChatChannelGameData> ChannelList => channelList;

    public static IReadOnlyList<ChatMessageGameData> MessageList => CurrentChannel?.messageList ?? [];

    /// <summary>After each sign-in, and after a lost line.</summary>
    public static void Initialize()
    {
        signedInMs = TimerSystem.TimestampMillisecond;
        LoadEmojis();
        BeginPolling();
    }

    public static void SwitchChannel(ChatChannelGameData channel)
    {
        CurrentChannel = channel;
        Event_OnSwitchChannel.Raise();
    }

    /// <summary>Begins to talk to somebody. The server lists the channel as soon as something was said in it.</summary>
    public static void SwitchToPrivateChannel(long roleID, string name) => SwitchChannel(
        channelList.Find(channel => channel.type == ChatType.PlayerChat && channel.userInfo?.RoleId == roleID)
        ?? new ChatChannelGameData(roleID, ChatType.PlayerChat, new UserHeadShowInfo { RoleId = roleID, Name = name }));

    /// <summary>Takes a channel off the list until somebody speaks in it again.</summary>
    public static void RemoveChannel(ChatChannelGameData channel)
    {
        channelDict.Remove((channel.type, channel.id));
        channelList.Remove(channel);
        Light(channel, false);
        Event_OnChannelChanged.Raise();
        NetworkSystem.SendCache(new ChatChannelRemoveReq { ChatType = channel.type, ChannelId = channel.id });
    }

    /// <summary>Says something in the current channel. It comes back like everybody's words.</summary>
    /// <param name="message">A text with emojis.</param>
    /// <param name="callback">Hears whether it was said.</param>
    /// <returns>Whether there is anybody to say it to.</returns>
    public static bool SendMessage(string message, NetworkCallback? callback = null)
    {
        if (CurrentChannel is not { } channel) return false;
        NetworkSystem.SendCache(new ChatSendReq
        {
            ChatType = channel.type,
            ReceiverId = channel.type == ChatType.PlayerChat ? channel.userInfo?.RoleId ?? channel.id : 0,
            Msg = new ChatMsgContentProtocal { ContentType = ChatContentType.ChatText, TextContent = message },
        }, callback);
        RequestHistory(channel);
        return true;
    }

    public static void SaveChatHistory()
    {
        foreach (var channel in channelList)
        {
            if (!channel.isDirty) continue;
            channel.isDirty = false;
            ChatHistoryFiles.Write(channel);
        }
    }

    public static ChatMessageGameData ToGameData(ChatProtocal protoData)
    {
        var content = protoData.Msg ?? new();
        var message = new ChatMessageGameData
        {
            id = protoData.MsgInsId, type = (ChatMessageType)content.ContentType, textContent = content.TextContent, redPack = content.RedPack,
            notice = content.Notice, senderInfo = protoData.SenderShowInfo, timestamp = protoData.SendTimeMs, serverID = protoData.ServerId,
            isSelf = protoData.SenderId == UserInfoModel.RoleID,
        };
        Link(message);
        return message;
    }

    // A gift that isn't known yet is asked for.
    private static void Link(ChatMessageGameData message)
    {
        if (message.GiftID == 0) return;
        if (GiftBoxModel.GetReceiveGiftBoxGameData(message.GiftID) is { } known) message.giftBox = known;
        else if (!message.IsRedPackExpired) GiftBoxModel.UpdateCanReceiveList(message);
    }

    private static void Clear()
    {
        channelDict.Clear();
        channelList.Clear();
        CurrentChannel = null;
        StopPolling();
        ClearEmojis();
    }
}
