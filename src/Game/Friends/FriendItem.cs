/*
 * One list row that serves five uses, each with its own page and buttons. Assigning one of the
 * data properties stores the entry and calls Show, which sets the player, switches the page and
 * fills the common labels. The button handlers then read that same entry and send the request with
 * the player's RoleId. Most actions change FriendModel or the row before the reply comes; sending
 * energy and applying pass an undo for a refusal, while taking energy waits for the reply.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Another player, with what can be done on the tab where they stand.</summary>
public sealed class FriendItem : ListViewItem
{
    private Label userNameText = null!;
    private AvatarItem avatarItem = null!;
    private Button avatarButton = null!;
    private Label battlePowerText = null!;
    private Label onlineTimeText = null!;
    private Label offlineTimeText = null!;

    private SceneObject friendListPage = null!;
    private Button sendAPButton = null!;
    private SceneObject sendedTipLabel = null!;

    private SceneObject receiveAPPage = null!;
    private Label apValueText = null!;
    private Button receiveAPButton = null!;
    private SceneObject receivedTipLabel = null!;

    private SceneObject applyListPage = null!;
    private Button agreeButton = null!;
    private Button refuseButton = null!;

    private SceneObject blackListPage = null!;
    private Button removeButton = null!;

    private SceneObject searchResultPage = null!;
    private Button applyButton = null!;
    private SceneObject applyedTipLabel = null!;

    /// <summary>
    /// Set by Show and read by the handlers of every page; the empty start value spares them a null
    /// check.
    /// </summary>
    private UserBaseInfo player = new();

    /// <summary>
    /// The numbers are positions in the pages array of Show, so both must keep the same order.
    /// </summary>
    public enum DisplayMode
    {
        FriendList = 0,
        ReceiveAP = 1,
        ApplyList = 2,
        BlackList = 3,
        SearchResult = 4,
    }

    /// <summary>
    /// Null is stored but leaves the row's look as it is. Setting one data property does not clear
    /// the others; each handler reads the one of its own page.
    /// </summary>
    public FriendProtocol? FriendData
    {
        get;
        set
        {
            field = value;
            if (value == null) return;
            Show(DisplayMode.FriendList, value.PlayerShowInfo);
            Swap(sendAPButton, sendedTipLabel, FriendModel.CanSendTo(value));
        }
    }

    public FriendGiftEnergyProtocol? ReceiveAPData
    {
        get;
        set
        {
            field = value;
            if (value == null) return;
            Show(DisplayMode.ReceiveAP, value.PlayerShowInfo);
            apValueText.SetText($"{value.EnergyCount}");
            Swap(receiveAPButton, receivedTipLabel, !value.IsReceived);
        }
    }

    public FriendApplyProtocol? ApplyData
    {
        get;
        set
        {
            field = value;
            if (value != null) Show(DisplayMode.ApplyList, value.PlayerShowInfo);
        }
    }

    public FriendBlackProtocol? BlackData
    {
        get;
        set
        {
            field = value;
            if (value != null) Show(DisplayMode.BlackList, value.PlayerShowInfo);
        }
    }

    /// <summary>Somebody who was searched for.</summary>
    public UserBaseInfo? UserBaseInfo
    {
        get;
        set
        {
            field = value;
            if (value == null) return;
            Show(DisplayMode.SearchResult, value);
            // Every assignment offers the apply button again, since the row may have shown the tip
            // for the player before.
            Swap(applyButton, applyedTipLabel, true);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Reads player at the click, so a reused row opens the panel for whoever it shows then.
        avatarButton.OnClick.AddListener(() => UISystem.Get<FriendUI>()?.ShowUserOperation(player, avatarItem.Transform.Position));
        sendAPButton.OnClick.AddListener(SendEnergy);
        receiveAPButton.OnClick.AddListener(TakeEnergy);
        agreeButton.OnClick.AddListener(Agree);
        refuseButton.OnClick.AddListener(() => Decide(false));
        removeButton.OnClick.AddListener(Unblock);
        applyButton.OnClick.AddListener(Apply);
    }

    /// <summary>
    /// Exactly one of the two is visible, so the tip takes the button's place.
    /// </summary>
    private static void Swap(Button button, SceneObject tip, bool canDo)
    {
        button.SceneObject.SetActive(canDo);
        tip.SetActive(!canDo);
    }

    /// <summary>
    /// The refused action runs only when the reply is not granted, and serves to undo what the
    /// caller has already changed.
    /// </summary>
    private static void Send(IMessage request, Action? refused = null) => NetworkSystem.SendCache(request, reply =>
    {
        if (!reply.IsGranted()) refused?.Invoke();
    });

    private void Show(DisplayMode mode, UserBaseInfo shown)
    {
        player = shown;
        SceneObject[] pages = [friendListPage, receiveAPPage, applyListPage, blackListPage, searchResultPage];
        for (var i = 0; i < pages.Length; i++)
            pages[i].SetActive(i == (int)mode);
        // With HeadId 0 only the player and the page are set; name, power, avatar and times are
        // not written.
        if (shown.HeadId == 0) return;
        userNameText.Text = shown.Name;
        battlePowerText.SetText($"{shown.Power}");
        avatarItem.Refresh(shown.HeadId, shown.HeadFrameId);
        var isOnline = FriendModel.IsOnline(shown);
        onlineTimeText.SceneObject.SetActive(isOnline);
        offlineTimeText.SceneObject.SetActive(!isOnline);
        // Counts from the login for an online player and from the logout for one who is away. Away
        // for 26 hours gives 1 in the day text, and 3 hours 20 minutes give 3 in the hour text.
        // Twenty seconds would be 0 minutes and are raised to 1, as is a negative span from clocks
        // that differ.
        var passed = TimeSpan.FromMilliseconds(TimerSystem.TimestampMillisecond - (isOnline ? shown.LoginTimeMs : shown.LogoutTimeMs));
        (isOnline ? onlineTimeText : offlineTimeText).Text = passed switch
        {
            { Days: > 0 } => TextSystem.Format(isOnline ? 1260004 : 1260007, passed.Days),
            { Hours: > 0 } => TextSystem.Format(isOnline ? 1260003 : 1260006, passed.Hours),
            _ => TextSystem.Format(isOnline ? 1260002 : 1260005, Math.Clamp(passed.Minutes, 1, 59)),
        };
    }

    private void SendEnergy()
    {
        if (FriendData is not { } friend) return;
        // Must be read before the new time is written below, as a refusal puts it back.
        var lastTimeMs = friend.LastGiftEnergyTimeMs;
        Send(new FriendGiftEnergyReq { PlayerRoleId = player.RoleId }, () =>
        {
            // Restores the captured friend, not the row, which may have been reused; RefreshList
            // then redraws whatever is on screen.
            friend.LastGiftEnergyTimeMs = lastTimeMs;
            FriendModel.RefreshCanSendAP();
            UISystem.Get<FriendUI>()?.RefreshList();
        });
        // Marks the friend as sent to without waiting for the reply, and RefreshCanSendAP follows
        // because its answer depends on this time.
        friend.LastGiftEnergyTimeMs = TimerSystem.TimestampMillisecond;
        Swap(sendAPButton, sendedTipLabel, false);
        FriendModel.RefreshCanSendAP();
    }

    private void TakeEnergy()
    {
        if (ReceiveAPData is not { } gift) return;
        if (!FriendModel.HasReceiveCount)
        {
            TipsUIManager.ShowByTextID(1260019);
            return;
        }
        // Hides the button while the request is under way, so it cannot be pressed twice. The tip
        // is not shown yet; RefreshList at the end of the reply draws the right one of the two,
        // whether it succeeded or not.
        receiveAPButton.SceneObject.SetActive(false);
        NetworkSystem.Send(new FriendGainGiftEnergyReq { PlayerRoleId = player.RoleId }, data =>
        {
            data.IsGranted();
            if (data.isSucceed)
            {
                gift.IsReceived = true;
                // The total comes from the server's reply and is not added up here.
                FriendModel.TotalReceivedAP = data.Message<FriendGainGiftEnergyResp>().GainedEnergyNum;
                FriendModel.RefreshCanReceiveAP();
            }
            UISystem.Get<FriendUI>()?.RefreshList();
        });
    }

    private void Agree()
    {
        // The limit on friends applies to accepting only; refusing goes straight to Decide.
        if (!FriendModel.CanAddFriend)
        {
            TipsUIManager.ShowByTextID(1260025);
            return;
        }
        Decide(true);
        TipsUIManager.ShowByTextID(1260026);
    }

    /// <summary>
    /// Shared by both answers. The applicant leaves the local list at once, without waiting for the
    /// reply, and Send gets no undo.
    /// </summary>
    private void Decide(bool accepts)
    {
        if (ApplyData is not { } applicant) return;
        Send(new FriendAcceptApplyReq { PlayerRoleId = player.RoleId, Accept = accepts });
        FriendModel.RemoveFromApplyList(applicant);
    }

    /// <summary>
    /// Like Decide, removes the entry from the local list as soon as the request is sent.
    /// </summary>
    private void Unblock()
    {
        if (BlackData is not { } blocked) return;
        Send(new FriendRemoveBlackReq { PlayerRoleId = player.RoleId });
        FriendModel.RemoveFromBlackList(blocked);
        TipsUIManager.ShowByTextID(1260029);
    }

    private void Apply()
    {
        if (!FriendModel.CanAddFriend)
        {
            TipsUIManager.ShowByTextID(1260025);
            return;
        }
        // Keeps the player who was asked, because Show replaces the field when the row is reused.
        var asked = player;
        Send(new FriendApplyReq { PlayerRoleId = asked.RoleId }, () =>
        {
            // The row may show somebody else by now.
            if (player == asked) Swap(applyButton, applyedTipLabel, true);
        });
        TipsUIManager.ShowByTextID(1260024);
        Swap(applyButton, applyedTipLabel, false);
    }
}
