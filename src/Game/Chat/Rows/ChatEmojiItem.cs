/*
 * Shows the sprite of the emoji in Data; a tap adds it to the chat's message and then reports its
 * use to ChatModel. ChatEmojiGroupItem inherits the picture but overrides the tap to do nothing.
 */
using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>An emoji to be put into the message.</summary>
public class ChatEmojiItem : ListViewItem
{
    private Button? button;
    private Image image = null!;

    public EmojiListTableData? Data
    {
        get;
        set
        {
            field = value;
            if (value != null) image.Sprite = SpriteAtlasSystem.GetEmoji(value.ID);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        button?.OnClick.AddListener(OnButtonClick);
    }

    protected virtual void OnButtonClick()
    {
        if (Data == null) return;
        UISystem.Get<ChatUI>()?.AddEmoji(Data);
        ChatModel.UseEmoji(Data);
    }
}
