/*
 * Shows a notice at the height stored in its message, with the background slightly lower than the
 * text: a messageHeight of 40 gives 40 - 3.45 = 36.55.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A notice of the game.</summary>
public sealed class ChatMessageSystemItem : ChatMessageView
{
    private const float BG_HEIGHT_ADDON = -3.45f;

    private RectTransform messageBG = null!;
    private Label messageText = null!;

    public override void Refresh(ChatMessageGameData message)
    {
        messageText.Text = message.textContent;
        messageText.Rect.Height = message.messageHeight;
        messageBG.Height = message.messageHeight + BG_HEIGHT_ADDON;
    }
}
