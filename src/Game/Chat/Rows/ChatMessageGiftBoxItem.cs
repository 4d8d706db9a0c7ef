/*
 * Draws a shared gift as a bubble in the chat and answers taps on it. Refresh keeps the message,
 * because the listeners are wired once and read that field when tapped. Open looks the gift up in
 * GiftBoxModel and puts it on the message; a gift already taken opens its details, another goes to
 * GiftBoxItem.Take, whose success redraws the bubble.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A gift that somebody shares. A tap takes a part of it, or shows who had one.</summary>
public sealed class ChatMessageGiftBoxItem : ChatMessageView
{
    private const float BG_WIDTH_ADDON = 48.37f;

    private AvatarItem avatarItem = null!;
    private Button? avatarButton;
    private Button giftBoxButton = null!;
    private Label? userNameText;
    private RectTransform messageBG = null!;
    private Label giftBoxSourceText = null!;
    private Label giftBoxDescText = null!;
    private ChatMessageGameData? message;

    public override void Refresh(ChatMessageGameData shown)
    {
        message = shown;
        ShowSender(shown, avatarItem, userNameText);
        giftBoxSourceText.Text = TableDataSystem.GetSingleGiftBoxTableData(shown.redPack?.ConfigId ?? 0) is { } row ? TextSystem.GetText(row.Source) : "";
        // Expiry goes first: a gift that was taken and has since expired reads as expired.
        giftBoxDescText.Text = TextSystem.GetText(shown.IsRedPackExpired ? 1240117 : shown.giftBox is { hasReceived: true } ? 1240119 : 1240114);
        // Needs both texts set, as the wider one decides: widths of 100 and 140 give 140 + 48.37 =
        // 188.37.
        messageBG.Width = Math.Max(giftBoxSourceText.PreferredWidth, giftBoxDescText.PreferredWidth) + BG_WIDTH_ADDON;
    }

    protected override void OnCreated()
    {
        WireSender(avatarButton, () => message?.senderInfo);
        giftBoxButton.OnClick.AddListener(() =>
        {
            if (message != null) Open(message);
        });
    }

    private void Open(ChatMessageGameData opened)
    {
        // A gift that the model lacks gets the same tip as an expired one, but its bubble keeps
        // its text.
        if (opened.IsRedPackExpired || GiftBoxModel.GetReceiveGiftBoxGameData(opened.GiftID) is not { } gift)
        {
            if (!opened.IsRedPackExpired) Debug.Log("聊天中的礼盒未过期，但是可领取礼盒信息中没有该礼盒对应的数据，需要服务端排查");
            else giftBoxDescText.Text = TextSystem.GetText(1240117);
            TipsUIManager.ShowByTextID(1240118);
            return;
        }
        // Compared before giftBox is replaced, since afterwards both sides would be the same gift.
        // A missing list counts as different from an empty one, because null is not 0.
        if (opened.giftBox?.receiverList?.Count != gift.receiverList?.Count && ChatModel.CurrentChannel is { } channel)
        {
            channel.isDirty = true;
            ChatModel.SaveChatHistory();
        }
        opened.giftBox = gift;
        if (gift.hasReceived)
        {
            giftBoxDescText.Text = TextSystem.GetText(1240119);
            UISystem.Show<GiftBoxDetailUI>()?.SetData(gift);
        }
        else
            GiftBoxItem.Take(gift, () => Refresh(opened));
    }
}
