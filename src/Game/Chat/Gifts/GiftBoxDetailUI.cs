/*
 * Shows a gift's sender, the time it has left and a row for each receiver. A caller opens the
 * window and then hands the gift to SetData, which stores it before refreshing the list, because
 * the row handler reads the stored gift. ShowSender runs again from OnUpdate, so the expiry text
 * keeps up.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Who had a part of a shared gift.</summary>
public sealed class GiftBoxDetailUI : BaseUI
{
    private Button mask = null!;
    private Button closeButton = null!;
    private AvatarItem senderAvatarItem = null!;
    private Label senderNameText = null!;
    private Label receiveNumTxt = null!;
    private ListView detailListView = null!;
    private GiftBoxGameData? data;

    public override void OnCreate()
    {
        mask.OnClick.AddListener(Close);
        closeButton.OnClick.AddListener(Close);
        detailListView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            if (index < data?.receiverList?.Count) row.GetComponent<GiftBoxDetailItem>()!.Data = data.receiverList[index];
        };
    }

    public void SetData(GiftBoxGameData shown)
    {
        data = shown;
        if (shown.sender is { } sender) senderAvatarItem.Refresh(sender.HeadId, sender.HeadFrameId);
        var count = shown.receiverList?.Count ?? 0;
        // Without a table row the total falls back to the count, so three receivers give the
        // arguments 3 and 3.
        receiveNumTxt.Text = TextSystem.Format(1240122, count, shown.tableData?.OpenCount ?? count);
        detailListView.Refresh(count, true);
        ShowSender();
    }

    protected override void OnUpdate()
    {
        if (Countdowns.IsDue) ShowSender();
    }

    private void ShowSender()
    {
        if (data != null) senderNameText.Text = TextSystem.Format(1240115, data.sender?.Name, data.GetExpireText());
    }
}
