/*
 * Shows owned and received gifts in one list view, with the toggle that is on deciding which model
 * list feeds the rows. The refresh methods return at once when their toggle is off, so OnShow can
 * call both and only the chosen page is drawn. Events of GiftBoxModel redraw the page from
 * OnCreate until OnDestroyed, and OnUpdate renews the expiry text of the owned page.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The gifts that the player can share, and those of others to take from.</summary>
public sealed class GiftBoxUI : BaseUI
{
    private Button mask = null!;
    private Button closeButton = null!;
    private ToggleButton ownedListButton = null!;
    private ToggleButton receivedListButton = null!;
    private ListView giftBoxListView = null!;
    private SceneObject emptyTip = null!;
    private Label emptyTipText = null!;
    private Label ownedTipText = null!;
    private Label receiveCountText = null!;
    private Label totalGainValueText = null!;

    private static int OwnedCount => GiftBoxModel.UnsendGiftBoxDataList.Count;

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.ChatReceiveGiftBtn, receivedListButton.SceneObject, false);
        mask.OnClick.AddListener(Close);
        closeButton.OnClick.AddListener(Close);
        ownedListButton.onValueChanged.AddListener(isOn =>
        {
            if (isOn) RefreshOwnedContent();
        });
        receivedListButton.onValueChanged.AddListener(isOn =>
        {
            if (isOn) RefreshReceiveContent();
        });
        giftBoxListView.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            var isOwned = ownedListButton.IsOn;
            var gifts = isOwned ? GiftBoxModel.UnsendGiftBoxDataList : GiftBoxModel.ReceiveGiftBoxDataList;
            // The list is read when the row is drawn, not when the count was given, so it may have
            // shrunk since; the row then keeps what it showed.
            if (index >= gifts.Count) return;
            var item = row.GetComponent<GiftBoxItem>()!;
            item.SetDisplayMode(isOwned ? GiftBoxItem.DisplayMode.OwnedList : GiftBoxItem.DisplayMode.ReceiveList);
            item.Data = gifts[index];
        };
        GiftBoxModel.Event_UnsendListUpdated += OnUnsendListUpdated;
        // This must not lead to RefreshReceiveContent, which calls UpdateCanReceiveList: an update
        // that raised this event would then ask for the next one, without end.
        GiftBoxModel.Event_CanReceiveListUpdated += ShowReceiveContent;
        GiftBoxModel.Event_ReceiveCountUpdated += RefreshReceiveContent;
    }

    public override void OnShow()
    {
        RefreshOwnedContent();
        RefreshReceiveContent();
    }

    public override void OnLanguageChange() => OnShow();

    protected override void OnUpdate()
    {
        // With no gifts the tip is a fixed text without a time, so there is nothing to renew.
        if (Countdowns.IsDue && ownedListButton.IsOn && OwnedCount > 0) ShowOwnedTip();
    }

    protected override void OnDestroyed()
    {
        // Static events hold on to their subscribers; without this they would keep the destroyed
        // window in memory and go on calling it.
        GiftBoxModel.Event_UnsendListUpdated -= OnUnsendListUpdated;
        GiftBoxModel.Event_CanReceiveListUpdated -= ShowReceiveContent;
        GiftBoxModel.Event_ReceiveCountUpdated -= RefreshReceiveContent;
    }

    private void OnUnsendListUpdated() => RefreshOwnedContent();

    private void RefreshOwnedContent()
    {
        if (!ownedListButton.IsOn) return;
        ShowPage(isOwned: true);
        giftBoxListView.Refresh(OwnedCount, true);
        ShowEmpty(OwnedCount, 1927013);
        ShowOwnedTip();
    }

    private void RefreshReceiveContent()
    {
        if (!receivedListButton.IsOn) return;
        // Draws what the model has now, so the page is filled at once, and only then asks for an
        // update; Event_CanReceiveListUpdated draws it again.
        ShowReceiveContent();
        GiftBoxModel.UpdateCanReceiveList();
    }

    private void ShowReceiveContent()
    {
        // Checked here as well, because the model's event comes straight to this method and may
        // arrive while the owned page is open.
        if (!receivedListButton.IsOn) return;
        ShowPage(isOwned: false);
        receiveCountText.Text = TextSystem.Format(1240108, GiftBoxModel.TodayReceiveCount, GameConfig.GetGiftBoxMaxReceiveCount());
        totalGainValueText.Text = TextUtil.ToKMB(GiftBoxModel.TotalGainValue);
        giftBoxListView.Refresh(GiftBoxModel.ReceiveGiftBoxDataList.Count, true);
        ShowEmpty(GiftBoxModel.ReceiveGiftBoxDataList.Count, 1927011);
    }

    private void ShowPage(bool isOwned)
    {
        ownedTipText.SceneObject.SetActive(isOwned);
        // Switching the parent takes along whatever else shares it with the count.
        receiveCountText.SceneObject.Parent!.SetActive(!isOwned);
    }

    private void ShowEmpty(int count, int textID)
    {
        // The two pages share this tip, so the text is set whatever the count and fits the page
        // when the tip appears.
        emptyTip.SetActive(count == 0);
        TextSystem.SetText(emptyTipText, textID);
    }

    private void ShowOwnedTip() =>
        ownedTipText.Text = OwnedCount == 0 ? TextSystem.GetText(1240111) : TextSystem.Format(1240104, GiftBoxModel.UnSendExpireText);
}
