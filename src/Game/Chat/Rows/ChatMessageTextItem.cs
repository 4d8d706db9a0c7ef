/*
 * Shows a text in a bubble sized from the width and height stored in the message; nothing is
 * measured here. Refresh also keeps the sender, which the listener on the avatar, wired once,
 * reads at the time of the tap.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Words in a bubble that is as large as they are.</summary>
public sealed class ChatMessageTextItem : ChatMessageView
{
    private static readonly Vector2 BG_SIZE_ADDON = new(42, 36);
    private static readonly Vector2 BG_MIN_SIZE = new(42, 56);

    private AvatarItem avatarItem = null!;
    private Button? avatarButton;
    private Label? userNameText;
    private RectTransform messageBG = null!;
    private Label messageText = null!;
    private UserHeadShowInfo? sender;

    public override void Refresh(ChatMessageGameData message)
    {
        sender = message.senderInfo;
        ShowSender(message, avatarItem, userNameText);
        messageText.Text = message.textContent;
        messageText.Rect.Size = new(message.messageWidth, message.messageHeight);
        // A text of 100 by 16 gives 142 by 52, which the minimum raises to 142 by 56.
        messageBG.Size = Vector2.Max(messageText.Rect.Size + BG_SIZE_ADDON, BG_MIN_SIZE);
    }

    protected override void OnCreated() => WireSender(avatarButton, () => sender);
}
