/*
 * Lists the letters of MailModel and opens the tapped one in the detail panel. Buttons only send
 * requests; the list is redrawn when MailModel raises its update event, on show, on a change of
 * language and after a letter is opened. The body of a letter is asked for only when it is first
 * needed.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;

namespace GameFramework;

/// <summary>The player's letters, and the one that is open. What happens to them is up to the server, which pushes their new state.</summary>
public sealed class MailUI : BaseUI
{
    private const int NothingToClaim = 1000120;

    private Button mask = null!;
    private Button closeButton = null!;
    private ListView mailListView = null!;
    private SceneObject emptyTip = null!;
    private Button deleteAllButton = null!;
    private Button receiveAllButton = null!;
    private MailDetailPanel mailDetailPanel = null!;

    public override void OnCreate()
    {
        mask.OnClick.AddListener(Close);
        closeButton.OnClick.AddListener(Close);
        deleteAllButton.OnClick.AddListener(static () => NetworkSystem.SendCache(GameProtocolNumber.CmdMailDelAllReq));
        receiveAllButton.OnClick.AddListener(static () =>
        {
            // With no gift in any letter the server isn't asked, and a tip is shown instead.
            if (MailModel.MailDataList.Any(static letter => letter.HasGift)) NetworkSystem.SendCache(GameProtocolNumber.CmdMailReceiveAllReq);
            else TipsUIManager.ShowByTextID(NothingToClaim);
        });
        mailListView.Event_OnCreateScrollViewItem += row => row.GetComponent<MailItem>()!.Event_OnItemClick += OnMailItemClick;
        mailListView.Event_OnRefreshScrollViewItem += static (row, index) =>
        {
            // A row past the end of the list is left as it is rather than read out of range.
            if (index < MailModel.MailDataList.Count) row.GetComponent<MailItem>()!.Data = MailModel.MailDataList[index];
        };
        mailDetailPanel.SceneObject.SetActive(false);
        // Held from creation to destruction, so the list also follows updates while the screen is
        // hidden; OnDestroyed must take it off again, as the event would otherwise keep this
        // screen alive.
        MailModel.Event_MailUpdate += RefreshList;
    }

    public override void OnShow() => RefreshList();

    public override void OnLanguageChange()
    {
        RefreshList();
        mailDetailPanel.RefreshText();
    }

    protected override void OnDestroyed() => MailModel.Event_MailUpdate -= RefreshList;

    private void RefreshList()
    {
        var count = MailModel.MailDataList.Count;
        mailListView.Refresh(count);
        deleteAllButton.Interactable = receiveAllButton.Interactable = count > 0;
        emptyTip.SetActive(count == 0);
    }

    private void OnMailItemClick(MailItem row)
    {
        if (row.Data is not { } mail) return;
        // With no body yet, opening waits for the callback of the request; a letter that has one
        // opens at once.
        if (mail.body == null) MailModel.RequestMailBody(mail, () => Open(mail));
        else Open(mail);
    }

    private void Open(MailGameData mail)
    {
        mailDetailPanel.ShowMail(mail);
        RefreshList();
    }
}
