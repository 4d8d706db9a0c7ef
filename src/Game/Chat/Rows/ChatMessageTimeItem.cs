using Zelk.Texts;

namespace GameFramework;

/// <summary>The time between the messages of two days.</summary>
public sealed class ChatMessageTimeItem : ChatMessageView
{
    private Label messageText = null!;

    public override void Refresh(ChatMessageGameData message) => messageText.Text = message.textContent;
}
