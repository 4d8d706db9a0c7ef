namespace GameFramework;

// What was said as the line broke may have been heard all the same. Only the next news of its channel tells, and whoever said it must
// neither lose it nor say it twice.
public static partial class ChatModel
{
    private static readonly List<Doubt> doubts = [];

    private static void Doubtful(ChatChannelGameData channel, long lastMessageID, NetworkGameData answer, NetworkCallback? callback) =>
        doubts.Add(new(channel, lastMessageID, answer, callback));

    private static void Settle(Predicate<ChatChannelGameData> isKnown)
    {
        foreach (var doubt in doubts.FindAll(doubt => isKnown(doubt.Channel)))
        {
            doubts.Remove(doubt);
            if (channelList.Find(listed => listed.Is(doubt.Channel.type, doubt.Channel.id)) is { } channel
                && channel.messageList.Exists(message => message.isSelf && message.id > doubt.LastMessageID))
                doubt.Answer.responseCode = 0;
            doubt.Callback?.Invoke(doubt.Answer);
        }
    }

    private sealed record Doubt(ChatChannelGameData Channel, long LastMessageID, NetworkGameData Answer, NetworkCallback? Callback);
}
