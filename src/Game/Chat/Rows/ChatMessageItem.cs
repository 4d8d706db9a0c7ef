/*
 * Picks one of six views by the message's type and, for texts and gifts, by whether the player
 * sent it. Assigning Data runs Refresh, which activates that view, hides the other five and then
 * passes the message on to it.
 */
namespace GameFramework;

/// <summary>A message of the chat, in the look of its kind.</summary>
public sealed class ChatMessageItem : ListViewItem
{
    private ChatMessageTextItem otherText = null!;
    private ChatMessageTextItem selfText = null!;
    private ChatMessageGiftBoxItem otherGiftBox = null!;
    private ChatMessageGiftBoxItem selfGiftBox = null!;
    private ChatMessageSystemItem system = null!;
    private ChatMessageTimeItem time = null!;

    public ChatMessageGameData? Data
    {
        get;
        set
        {
            field = value;
            if (value != null) Refresh(value);
        }
    }

    private void Refresh(ChatMessageGameData message)
    {
        ChatMessageView? shown = message.type switch
        {
            ChatMessageType.Text => message.isSelf ? selfText : otherText,
            ChatMessageType.GiftBox => message.isSelf ? selfGiftBox : otherGiftBox,
            ChatMessageType.System => system,
            ChatMessageType.Time => time,
            _ => null,
        };
        // Returning before the loop means that a message of another type leaves the row with the
        // view it had.
        if (shown == null) return;
        foreach (var view in (ChatMessageView[])[otherText, selfText, otherGiftBox, selfGiftBox, system, time])
            view.SceneObject.SetActive(view == shown);
        shown.Refresh(message);
    }
}
