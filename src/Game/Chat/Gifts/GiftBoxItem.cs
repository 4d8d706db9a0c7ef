/*
 * Shows a gift in one of two pages and sends the request that belongs to it: sharing an owned
 * gift, or taking a part of a received one. The list sets the display mode and then Data, whose
 * setter fills the row. Take is static so that the gift bubble in the chat can use it without a
 * row.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A gift in the list: one to share, or one to take a part of.</summary>
public sealed class GiftBoxItem : ListViewItem
{
    private Label sourceText = null!;
    private SceneObject ownedListPage = null!;
    private Label ownedContentText = null!;
    private Button sendButton = null!;
    private SceneObject receiveListPage = null!;
    private Label receiveContentText = null!;
    private Label senderNameText = null!;
    private Button receiveButton = null!;
    private Button viewButton = null!;
    private DisplayMode displayMode;

    public enum DisplayMode
    {
        OwnedList = 0,
        ReceiveList = 1,
    }

    public GiftBoxGameData? Data
    {
        get;
        set
        {
            field = value;
            if (value != null) Refresh(value);
        }
    }

    /// <summary>Takes the player's part of a gift.</summary>
    public static void Take(GiftBoxGameData gift, Action taken)
    {
        // At the limit nothing is sent: with a limit of 5 and 5 taken today, the tip appears and
        // the callback does not run.
        if (GiftBoxModel.TodayReceiveCount >= GameConfig.GetGiftBoxMaxReceiveCount())
        {
            TipsUIManager.ShowByTextID(1240110);
            return;
        }
        NetworkSystem.Send(new RedPackReceiveReq { RedInsId = gift.id }, data =>
        {
            data.IsGranted();
            if (!data.isSucceed) return;
            var reply = data.Message<RedPackReceiveResp>();
            (gift.hasReceived, gift.receiverList) = (true, [.. reply.RedInfo.History]);
            // The gift is marked before the model and the callback hear of it, so a redraw started
            // by either already finds hasReceived true and the new receivers.
            GiftBoxModel.UpdateReceiveHistory(gift.id, reply);
            GiftBoxModel.UpdateTodayReceiveCount(reply.ReceiveCount, reply.ReceiveDiamondNum);
            taken();
        });
    }

    public void SetDisplayMode(DisplayMode mode)
    {
        // Set this before Data: Refresh reads it, so a reused row that got its data first would be
        // filled for its former mode.
        displayMode = mode;
        ownedListPage.SetActive(mode == DisplayMode.OwnedList);
        receiveListPage.SetActive(mode == DisplayMode.ReceiveList);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        sendButton.OnClick.AddListener(() =>
        {
            if (Data != null) NetworkSystem.SendCache(new RedPackSendReq { RedInsId = Data.id, ChatType = ChatType.ServerChat }, static reply => reply.IsGranted());
        });
        receiveButton.OnClick.AddListener(() =>
        {
            // Nothing is redrawn from here; the row's buttons change when Data is assigned again.
            if (Data is { } gift) Take(gift, static () => { });
        });
        viewButton.OnClick.AddListener(() =>
        {
            if (Data != null) UISystem.Show<GiftBoxDetailUI>()?.SetData(Data);
        });
    }

    private void Refresh(GiftBoxGameData gift)
    {
        sourceText.Text = gift.tableData == null ? "" : TextSystem.GetText(gift.tableData.Source);
        // A missing table row makes the whole chain null, which the interpolation turns into an
        // empty text.
        ownedContentText.Text = receiveContentText.Text = $"{gift.tableData?.Reward.value}";
        if (displayMode != DisplayMode.ReceiveList) return;
        senderNameText.Text = gift.sender?.Name ?? "";
        receiveButton.SceneObject.SetActive(!gift.hasReceived);
        viewButton.SceneObject.SetActive(gift.hasReceived);
    }
}
