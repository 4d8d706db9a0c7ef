using Com.Zelk.Protocol;

namespace GameFramework;

// What a single player said waits, lit, until it was seen; the badges are kept over a restart.
public static partial class ChatModel
{
    private static long signedInMs;

    /// <summary>Another player has just said something to this one alone.</summary>
    public static event Action<ChatChannelGameData>? Event_OnWhisper;

    /// <summary>Something stands there that the player hasn't seen.</summary>
    public static bool HasNews(ChatChannelGameData channel) => RedDotManager.IsValid(BadgeOf(channel));

    /// <summary>The player looks at the current channel.</summary>
    public static void SeeCurrentChannel()
    {
        if (CurrentChannel is { type: ChatType.PlayerChat } channel) Light(channel, false);
    }

    private static string BadgeOf(ChatChannelGameData channel) => RedDotManager.PackKey(RedDotDefine.ChatTalks, $"{channel.id}");

    private static void Light(ChatChannelGameData channel, bool hasNews)
    {
        var badge = BadgeOf(channel);
        if (hasNews) RedDotManager.SaveRedDotValid(badge, true);
        else RedDotManager.RemoveRedDotValid(badge);
        RedDotManager.SetValid(badge, hasNews, false);
    }

    private static void Announce(ChatChannelGameData channel, ReadOnlySpan<ChatMessageGameData> news)
    {
        if (channel.type != ChatType.PlayerChat) return;
        var isNew = false;
        foreach (var message in news)
        {
            if (message.isSelf) continue;
            Light(channel, true);
            // What was said while the player was away is only lit.
            isNew |= message.timestamp >= signedInMs;
        }
        if (isNew) Event_OnWhisper.Raise(channel);
    }
}
