/*
 * Serves chat to clients that poll for it. World messages lie on a board shared by all players,
 * while private talks lie in each player's own ChatState, one copy per side. Say checks and cleans
 * a line, then posts it to the board, or sends a Whisper to the partner and stores its own copy
 * through Keep; Hear stores the other copy when the parcel arrives. Message numbers come from the
 * board for the world and from LastMessageId for talks, so a number from one means nothing in the
 * other.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Accounts;
using Zelk.Server.Features.Friends;
using Zelk.Server.Features.Profile;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Chat;

/// <summary>What players say to everybody, and to each other. Clients ask for it every few seconds.</summary>
internal sealed class ChatFeature : Feature
{
    /// <summary>
    /// Limits both what one reply brings from the world and what a talk keeps, so a talk's whole
    /// history fits into one reply.
    /// </summary>
    private const int MostMessages = 100;
    private const int MostTalks = 50;
    private const int KeptInWorld = 300;

    // A line may deliver one message late and the next one early.
    private const long Tolerance = 1000;

    public override void BeginDay(Player player, bool isNewWeek) => player.Others.Trim(Board.WorldChat, KeptInWorld);

    [Answers(GameProtocolNumber.CmdChatChannelReq, IsAskedAnew = true)]
    public static Answer ListChannels(Player player)
    {
        var world = new ChatChannelProtocal { ChatType = ChatType.ServerChat, ChannelId = LoginService.ServerId };
        // The list is empty when the board has nothing or when the sender is blocked; the channel
        // then goes out without a last message.
        if (Listen(player, 0, 1) is [var last])
            world.LastMsg = last;
        return Answer.With(new ChatChannelResp
        {
            Channels =
            {
                world,
                // Of some, damage has taken the partner.
                player.State<ChatState>().Talks.Where(static talk => !talk.IsHidden && talk.Partner.RoleId != 0).Reverse().Select(talk => new ChatChannelProtocal
                {
                    ChatType = ChatType.PlayerChat, ChannelId = talk.Partner.RoleId, SenderShowInfo = talk.Partner, LastMsg = talk.Messages.LastOrDefault(),
                }),
            },
        });
    }

    /// <summary>
    /// Clients send the last number they know and get only what is newer. A talk that doesn't exist
    /// gives an empty list, not an error.
    /// </summary>
    [Answers(GameProtocolNumber.CmdChatHistoryReq, IsAskedAnew = true)]
    public static Answer ShowHistory(Player player, ChatHistoryReq request) => Answer.With(new ChatHistoryResp
    {
        Messages =
        {
            request.ChatType == ChatType.ServerChat
                ? Listen(player, request.LastMsgInsId, MostMessages)
                : Find(player, request.ChannelId)?.Messages.Where(message => message.MsgInsId > request.LastMsgInsId) ?? [],
        },
    });

    [Answers(GameProtocolNumber.CmdChatSendReq, ModuleName.Chat)]
    public static Answer Say(Player player, ChatSendReq request)
    {
        var state = player.State<ChatState>();
        if (request.Msg?.ContentType != ChatContentType.ChatText || ChatText.Clean(request.Msg.TextContent) is not { Length: > 0 } text)
            return ErrorCode.ChatMsgNull;
        // In milliseconds: a cooldown of 5 seconds gives 5 * 1000 - 1000 = 4000.
        var pause = (long)(GameConfig.GetChatSendMessageCooldown() * 1000) - Tolerance;
        // Only a passed time of zero or more counts. If the clock now stands before SentMs, the
        // difference is negative and the message goes through, so a clock set back can't silence a
        // player.
        if (player.Clock.NowMs - state.SentMs is >= 0 and var passed && passed < pause)
            return ErrorCode.ChatOnCd;
        state.SentMs = player.Clock.NowMs;

        var message = Write(player, new ChatMsgContentProtocal { ContentType = ChatContentType.ChatText, TextContent = player.CoverWords(text) });
        if (request.ChatType == ChatType.ServerChat)
        {
            player.Post(Board.WorldChat, message);
            return ErrorCode.NoError;
        }
        if (request.ReceiverId == player.RoleId || player.Others.Look<ProfileState>(request.ReceiverId) is not { } partner)
            return ErrorCode.PlayerNotFound;
        message.ReceiverId = request.ReceiverId;
        player.SendParcel(request.ReceiverId, new Whisper { Message = message });
        Keep(player, partner.Profile.ToCard(), message);
        return ErrorCode.NoError;
    }

    [Receives]
    public static void Hear(Player player, Whisper whisper)
    {
        // The block is checked on arrival. The sender gets no error and still has the message in
        // their own copy of the talk.
        if (!FriendFeature.IsBlocked(player, whisper.Message.SenderId))
            Keep(player, whisper.Message.SenderShowInfo, whisper.Message);
    }

    [Answers(GameProtocolNumber.CmdChatChannelRemoveReq)]
    public static Answer Hide(Player player, ChatChannelRemoveReq request)
    {
        // Only sets a flag: the messages stay, and Keep shows the talk again with the next one in
        // either direction.
        if (request.ChatType == ChatType.PlayerChat && Find(player, request.ChannelId) is { } talk)
            talk.IsHidden = true;
        return ErrorCode.NoError;
    }

    /// <summary>A message as everybody gets it. Clients read the gift of every message, also of those without one.</summary>
    public static ChatProtocal Write(Player player, ChatMsgContentProtocal content)
    {
        content.RedPack ??= new ChatMsgRedPackProtocal();
        return new ChatProtocal
        {
            SenderId = player.RoleId, SendTimeMs = player.Clock.NowMs, ServerId = LoginService.ServerId, SenderShowInfo = player.Profile.ToCard(), Msg = content,
        };
    }

    private static List<ChatProtocal> Listen(Player player, long after, int most)
    {
        var heard = new List<ChatProtocal>();
        foreach (var (id, message) in player.Others.Read<ChatProtocal>(Board.WorldChat, after, most))
        {
            // Clients return this number as LastMsgInsId, so it has to be the board's own.
            message.MsgInsId = id;
            if (!FriendFeature.IsBlocked(player, message.SenderId))
                heard.Add(message);
        }
        return heard;
    }

    private static Talk? Find(Player player, long partner) => player.State<ChatState>().Talks.FirstOrDefault(talk => talk.Partner.RoleId == partner);

    private static void Keep(Player player, UserHeadShowInfo partner, ChatProtocal message)
    {
        var state = player.State<ChatState>();
        // The two sides count for themselves. The latest message stands last: damage may have taken the count and left the talks.
        state.LastMessageId = Math.Max(state.LastMessageId, state.Talks is [.., { Messages: [.., var latest] }] ? latest.MsgInsId : 0) + 1;
        var talk = Find(player, partner.RoleId) ?? new Talk();
        // Taking the talk out and adding it at the end keeps the list ordered by latest message,
        // which ListChannels reverses. It must happen before the count is checked, or a known talk
        // among 50 would push out another one. The first in the list is the one silent longest.
        state.Talks.Remove(talk);
        if (state.Talks.Count >= MostTalks)
            state.Talks.RemoveAt(0);
        state.Talks.Add(talk);
        (talk.Partner, talk.IsHidden) = (partner, false);
        // Say has handed the same message to the parcel, so this side's number goes into a clone.
        var kept = message.Clone();
        kept.MsgInsId = state.LastMessageId;
        talk.Messages.Add(kept);
        if (talk.Messages.Count > MostMessages)
            talk.Messages.RemoveAt(0);
    }
}
