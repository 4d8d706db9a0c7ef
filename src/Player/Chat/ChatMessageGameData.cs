using System.Text.Json.Serialization;
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What a message is. The first three are the server's own kinds.</summary>
public enum ChatMessageType
{
    Text = 1,
    GiftBox = 2,
    System = 3,

    /// <summary>Parts the messages of one day from those of the next.</summary>
    Time = 4,
}

/// <summary>A message of the chat, as it is also kept in the history files.</summary>
public sealed class ChatMessageGameData
{
    public long id;
    public ChatMessageType type;
    public UserHeadShowInfo? senderInfo;
    public string textContent = "";
    public ChatMsgRedPackProtocal? redPack;

    /// <summary>The gift that can be taken, once it is known.</summary>
    public GiftBoxGameData? giftBox;
    public ChatMsgNoticeProtocal? notice;
    public long timestamp;
    public bool isSelf;
    public int serverID;

    /// <summary>The room that the text takes; 0 until the screen has measured it.</summary>
    public float messageWidth;
    public float messageHeight;

    [JsonPropertyOrder(1)]
    public bool IsRedPackExpired => TimerSystem.TimestampMillisecond >= (redPack?.ExpiredTimeMs ?? 0);

    [JsonIgnore]
    public long GiftID => redPack?.RedPackInsId ?? 0;
}
