namespace GameFramework;

/// <summary>The first emoji of a group stands for it.</summary>
public sealed class ChatEmojiGroupItem : ChatEmojiItem
{
    protected override void OnButtonClick()
    {
    }
}
