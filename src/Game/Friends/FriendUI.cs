/*
 * Shows four lists of players through a single ListView. Each Tab record ties a toggle to its list
 * in FriendModel, the way to fill a row and the request that renews it. Turning a tab on or
 * showing the window draws the model's present list and then asks the server; the reply updates
 * the model and draws again. The model's change events also lead to RefreshList, so actions in a
 * FriendItem appear here without a direct call. The buttons for all players at once send one
 * request and change the model straight away.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Friends, their gifts, those who want to be friends, and those who are blocked: four tabs over one list.</summary>
public sealed class FriendUI : BaseUI
{
    private const int FindFriendsFirst = 1260035;

    private Button mask = null!;
    private Button closeButton = null!;
    private ToggleButton friendListButton = null!;
    private ToggleButton receiveAPButton = null!;
    private ToggleButton applyListButton = null!;
    private ToggleButton blackListButton = null!;
    private ListView friendListView = null!;
    private SceneObject emptyTip = null!;
    private Button addFriendButton = null!;
    private Button sendAllButton = null!;
    private Label friendCountText = null!;
    private Button receiveAllButton = null!;
    private Label receiveCountText = null!;
    private Button agreeAllButton = null!;
    private SearchUserPanel searchUserPanel = null!;
    private UserOperationPanel userOperationPanel = null!;
    /// <summary>
    /// Empty until OnCreate, so Current cannot be used before that.
    /// </summary>
    private Tab[] tabs = [];

    /// <param name="EmptyText">Stands there while nobody does.</param>
    /// <param name="Request">Asks for the list anew.</param>
    private sealed record Tab(ToggleButton Toggle, int EmptyText, IReadOnlyList<object> People, Action<FriendItem, int> Fill, Action Request);

    /// <summary>
    /// Relies on one toggle being on: First throws when none is.
    /// </summary>
    private Tab Current => tabs.First(static tab => tab.Toggle.IsOn);

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.FriendApplyToggle, applyListButton.SceneObject, false);
        RedDotManager.Register(RedDotDefine.FirendReciveAPToggle, receiveAPButton.SceneObject, false);
        mask.OnClick.AddListener(Close);
        closeButton.OnClick.AddListener(Close);
        // People is captured once, so it follows the model only while FriendModel keeps the same
        // list objects and changes their contents. Fill reads the entry by index when the row is
        // drawn.
        tabs =
        [
            new(friendListButton, 1926023, FriendModel.FriendDataList, static (row, index) => row.FriendData = FriendModel.FriendDataList[index],
                () => Request<FriendInfoListResp>(GameProtocolNumber.CmdFriendInfoListReq, static reply => FriendModel.UpdateFriendList(reply.Friends))),
            new(receiveAPButton, 1926024, FriendModel.ReceiveAPListDataList, static (row, index) => row.ReceiveAPData = FriendModel.ReceiveAPListDataList[index],
                RequestGifts),
            new(applyListButton, 1926025, FriendModel.ApplyDataList, static (row, index) => row.ApplyData = FriendModel.ApplyDataList[index],
                () => Request<FriendApplyInfoListResp>(GameProtocolNumber.CmdFriendApplyInfoListReq, static reply => FriendModel.UpdateApplyList(reply.Applys))),
            new(blackListButton, 1926026, FriendModel.BlackDataList, static (row, index) => row.BlackData = FriendModel.BlackDataList[index],
                () => Request<FriendBlackInfoListResp>(GameProtocolNumber.CmdFriendBlackInfoListReq, static reply => FriendModel.UpdateBlackList(reply.Blacks))),
        ];
        foreach (var tab in tabs)
            tab.Toggle.onValueChanged.AddListener(isOn =>
            {
                // A change of tab can also report the toggle that turns off; only the one turning
                // on loads its list.
                if (isOn) RequestList();
            });
        addFriendButton.OnClick.AddListener(() => searchUserPanel.Show());
        sendAllButton.OnClick.AddListener(SendAll);
        receiveAllButton.OnClick.AddListener(ReceiveAll);
        agreeAllButton.OnClick.AddListener(AgreeAll);
        friendListView.Event_OnRefreshScrollViewItem += (row, index) => Fill(row.GetComponent<FriendItem>()!, index);
        // Plain method handlers rather than lambdas, so that OnDestroyed can remove the same ones.
        FriendModel.Event_OnFriendListChanged += RefreshList;
        FriendModel.Event_OnReceiveAPListChanged += RefreshList;
        FriendModel.Event_OnApplyListChanged += RefreshList;
        FriendModel.Event_OnBlackListChanged += RefreshList;
        searchUserPanel.Hide();
        userOperationPanel.Hide();
    }

    public override void OnShow() => RequestList();

    public override void OnHide() => userOperationPanel.Hide();

    public override void OnLanguageChange() => RefreshList();

    public void ShowUserOperation(UserBaseInfo player, Vector3 position) => userOperationPanel.Show(player.RoleId, player.Name, position);

    /// <summary>Shows the chosen tab as the model has it now.</summary>
    public void RefreshList()
    {
        var tab = Current;
        // Count, empty tip and rows all come from the same tab, read once above, while the
        // counters and the agree button below do not depend on the tab.
        friendListView.Refresh(tab.People.Count);
        emptyTip.SetActive(tab.People.Count == 0);
        TextSystem.SetText(emptyTip.GetComponentInTree<Label>(true)!, tab.EmptyText);
        agreeAllButton.Interactable = FriendModel.CanAgreeApply;
        friendCountText.Text = TextSystem.Format(1260010, FriendModel.FriendDataList.Count, GameConfig.GetMaxFriendCount());
        receiveCountText.Text = TextSystem.Format(1260018, FriendModel.LeftReceiveAPCount, FriendModel.TotalReceiveAPCount);
    }

    protected override void OnDestroyed()
    {
        // These events are static and would otherwise keep the destroyed window referenced and
        // call RefreshList on it.
        FriendModel.Event_OnFriendListChanged -= RefreshList;
        FriendModel.Event_OnReceiveAPListChanged -= RefreshList;
        FriendModel.Event_OnApplyListChanged -= RefreshList;
        FriendModel.Event_OnBlackListChanged -= RefreshList;
    }

    private void RequestList()
    {
        // Draws what the model already has, so the tab is not left with the previous one's rows
        // while the request is under way.
        RefreshList();
        Current.Request();
    }

    /// <summary>
    /// Used by the gift tab and again after ReceiveAll, so the server's count and list replace the
    /// local ones in both cases.
    /// </summary>
    private void RequestGifts() => Request<FriendGiftEnergyInfoListResp>(GameProtocolNumber.CmdFriendGiftEnergyInfoListReq, static reply =>
    {
        FriendModel.TotalReceivedAP = reply.GainedEnergyNum;
        FriendModel.UpdateReceiveAPList(reply.GiftEnergies);
    });

    // The player may be on another tab by then: the list always shows the one that is on.
    private void Request<T>(GameProtocolNumber request, Action<T> take) where T : class, IMessage, new() => NetworkSystem.Send(request, null, data =>
    {
        // A failed request leaves the model and the list as they were.
        if (!data.isSucceed) return;
        // The model has to take the reply before RefreshList reads it.
        take(data.Message<T>());
        RefreshList();
    });

    private void Fill(FriendItem row, int index)
    {
        // Checks the index against the tab that is on now: with 4 people, index 4 or higher is
        // skipped and does not throw.
        if (index < Current.People.Count) Current.Fill(row, index);
    }

    private static void SendAll()
    {
        if (!FriendModel.CanSendAP)
        {
            // Tells a player without friends to find some first; the other text is for those who
            // have friends but nobody left to send to.
            TipsUIManager.ShowByTextID(FriendModel.FriendDataList.Count == 0 ? FindFriendsFirst : 1260032);
            return;
        }
        NetworkSystem.SendCache(GameProtocolNumber.CmdFriendGiftEnergyOnceReq, null, static reply => reply.IsGranted());
        // Updates the model right after sending, without waiting for the reply.
        FriendModel.SendAllAP();
        TipsUIManager.ShowByTextID(1260013);
    }

    private void ReceiveAll()
    {
        // The used-up allowance is checked before the lack of gifts, so its text wins when both
        // apply.
        if (!FriendModel.HasReceiveCount) TipsUIManager.ShowByTextID(1260019);
        else if (!FriendModel.HasUnReceiveAP) TipsUIManager.ShowByTextID(1260033);
        else
        {
            // Whatever the reply says, the gifts are requested anew, which corrects the result
            // that ReceiveAllAP assumes at once.
            NetworkSystem.SendCache(GameProtocolNumber.CmdFriendGainOnceGiftEnergyReq, null, _ => RequestGifts());
            FriendModel.ReceiveAllAP();
        }
    }

    private static void AgreeAll()
    {
        // Checked again because the button's state dates from the last RefreshList.
        if (!FriendModel.CanAgreeApply) return;
        NetworkSystem.SendCache(GameProtocolNumber.CmdFriendAcceptApplyOnceReq, null, static reply => reply.IsGranted());
        FriendModel.AgreeAllApply();
        TipsUIManager.ShowByTextID(1260026);
    }
}
