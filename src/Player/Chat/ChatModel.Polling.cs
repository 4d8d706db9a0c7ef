using Com.Zelk.Protocol;

namespace GameFramework;

// One round after another: the list of channels, then the news of each, then a pause. Every request is answered, if only by
// the end of the line, so that a round always ends.
public static partial class ChatModel
{
    private const float PULL_DELTA = 3;

    private static int pullChannelTimer;
    private static int round;
    private static int awaited;

    private static void BeginPolling()
    {
        StopPolling();
        RequestChannels();
    }

    private static void StopPolling()
    {
        TimerSystem.Close(pullChannelTimer);
        // What is still answered belongs to a round that is over.
        round++;
        (pullChannelTimer, awaited) = (0, 0);
    }

    private static void RequestChannels()
    {
        pullChannelTimer = 0;
        if (!NetworkSystem.IsOpen)
        {
            Pause();
            return;
        }
        var started = round;
        NetworkSystem.Send(GameProtocolNumber.CmdChatChannelReq, null, data =>
        {
            if (started != round) return;
            if (data.isSucceed) TakeChannels(data.Message<ChatChannelResp>().Channels);
            foreach (var channel in channelList.ToArray())
                RequestHistory(channel);
            if (awaited == 0) Pause();
        });
    }

    private static void TakeChannels(IEnumerable<ChatChannelProtocal> channels)
    {
        foreach (var listed in channels)
        {
            if (!channelDict.TryGetValue((listed.ChatType, listed.ChannelId), out var channel))
            {
                channel = new(listed.ChannelId, listed.ChatType, listed.SenderShowInfo);
                channelDict[(listed.ChatType, listed.ChannelId)] = channel;
                channelList.Add(channel);
                channel.messageList.AddRange(ChatHistoryFiles.Read(channel));
                channel.messageList.ForEach(Link);
                if (listed.ChatType == ChatType.PlayerChat) RedDotManager.Restore(BadgeOf(channel));
            }
            channel.userInfo = listed.SenderShowInfo ?? channel.userInfo;
            // A server that was set back counts anew, and all that is said there from now on would seem known.
            if (listed.LastMsg?.MsgInsId < channel.LastMessage?.id) channel.messageList.Clear();
            if (listed.LastMsg != null && listed.LastMsg.MsgInsId != channel.LatestMessage?.id) channel.LatestMessage = ToGameData(listed.LastMsg);
        }
        if (CurrentChannel == null && channelList is [var first, ..]) SwitchChannel(first);
        Event_OnChannelChanged.Raise();
    }

    private static void RequestHistory(ChatChannelGameData channel)
    {
        TimerSystem.Close(pullChannelTimer);
        pullChannelTimer = 0;
        awaited++;
        var started = round;
        // The last one that is known comes along, to be compared.
        NetworkSystem.Send(new ChatHistoryReq { ChatType = channel.type, ChannelId = channel.id, LastMsgInsId = (channel.LastMessage?.id ?? 1) - 1 }, data =>
        {
            if (started != round) return;
            if (data.isSucceed) TakeMessages(channel, data.Message<ChatHistoryResp>().Messages);
            if (--awaited > 0) return;
            SaveChatHistory();
            Pause();
        });
    }

    private static void TakeMessages(ChatChannelGameData channel, IReadOnlyList<ChatProtocal> messages)
    {
        // Since it was set back, the server may have given out the same numbers again.
        if (channel.LastMessage is { } last && messages.Any(message => message.MsgInsId == last.id && message.SendTimeMs != last.timestamp))
        {
            channel.messageList.Clear();
            RequestHistory(channel);
            return;
        }
        var known = channel.messageList.Count;
        foreach (var message in messages)
        {
            // Two requests may have asked for the same.
            if (message.MsgInsId <= (channel.LastMessage?.id ?? 0)) continue;
            channel.messageList.Add(ToGameData(message));
        }
        if (channel.messageList.Count == known) return;
        channel.isDirty = true;
        Announce(channel, System.Runtime.InteropServices.CollectionsMarshal.AsSpan(channel.messageList)[known..]);
        if (CurrentChannel?.Is(channel.type, channel.id) != true)
        {
            Event_OnReceiveNewMessage.Raise();
            return;
        }
        // The listed channel takes the place of one that the player began.
        if (channelList.Contains(channel)) CurrentChannel = channel;
        Event_OnCurrentChannelReceiveNewMessage.Raise();
    }

    private static void Pause()
    {
        TimerSystem.Close(pullChannelTimer);
        pullChannelTimer = TimerSystem.StartTimerWithTimeInterval(PULL_DELTA, static _ => RequestChannels());
    }
}
