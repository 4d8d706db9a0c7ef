/*
 * Show stores the player to act on, offers either adding or removing by the friend list, and
 * places the panel. The buttons read roleID when they are clicked, so handlers added once in
 * OnCreated serve whoever was shown last. Adding, removing and blocking go through Do, which sends
 * and hides without waiting for an answer. View does wait, and hides only once the profile has
 * arrived.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;

namespace GameFramework;

/// <summary>What can be done with another player, beside their picture. The chat and the friends have one each.</summary>
public sealed class UserOperationPanel : BindableBehaviour
{
    private RectTransform bg = null!;
    private Button closeButton = null!;
    private Button viewButton = null!;
    private Button addFriendButton = null!;
    private Button removeFriendButton = null!;
    private Button privateChatButton = null!;
    private Button blockButton = null!;
    private long roleID;
    private string userName = "";

    public void Show(long shownRoleID, string shownName, Vector3 position)
    {
        (roleID, userName) = (shownRoleID, shownName);
        var isFriend = FriendModel.IsFriend(roleID);
        removeFriendButton.SceneObject.SetActive(isFriend);
        addFriendButton.SceneObject.SetActive(!isFriend);
        SceneObject.SetActive(true);
        Place(position);
    }

    public void Hide() => SceneObject.SetActive(false);

    protected override void OnCreated()
    {
        closeButton.OnClick.AddListener(Hide);
        viewButton.OnClick.AddListener(View);
        addFriendButton.OnClick.AddListener(() => Do(new FriendApplyReq { PlayerRoleId = roleID }, 1260024));
        removeFriendButton.OnClick.AddListener(() =>
        {
            Do(new FriendRemoveReq { PlayerRoleId = roleID });
            // The friend leaves the local list at once, not when the server answers.
            FriendModel.RemoveFromFriendList(roleID);
        });
        blockButton.OnClick.AddListener(() =>
        {
            Do(new FriendAddBlackReq { PlayerRoleId = roleID });
            FriendModel.RemoveFromFriendList(roleID);
        });
        privateChatButton.OnClick.AddListener(() =>
        {
            ChatModel.SwitchToPrivateChannel(roleID, userName);
            if (UISystem.IsOpen<FriendUI>()) UISystem.Hide<FriendUI>();
            // The chat may be open already, as the panel can also be opened from there.
            if (!UISystem.IsOpen<ChatUI>()) UISystem.Show<ChatUI>();
            Hide();
        });
    }

    /// <summary>
    /// A toast of 0 means none. Otherwise it appears on sending, before the reply is known.
    /// </summary>
    private void Do(Google.Protobuf.IMessage request, int toast = 0)
    {
        NetworkSystem.SendCache(request, static reply => reply.IsGranted());
        if (toast != 0) TipsUIManager.ShowByTextID(toast);
        Hide();
    }

    private void View() => NetworkSystem.Send(new OtherPlayerReq { RoleId = roleID }, data =>
    {
        // The result is dropped here: isSucceed alone decides whether the profile is opened.
        data.IsGranted();
        if (!data.isSucceed) return;
        var reply = data.Message<OtherPlayerResp>();
        Hide();
        UISystem.Show<UserProfileUI>()?.SetUserInfo(reply.PlayerShowInfo, reply.Hero?.Id ?? 0, reply.Equip);
    });

    // Hangs down from the picture, or grows upwards where it would leave the screen.
    private void Place(Vector3 position)
    {
        // Placed first, because the test below needs the anchored position that follows from it.
        // With a parent 1280 high and a panel 400 high, an anchored Y of -300 puts the lower edge
        // at -700, below -640, so the panel grows upwards.
        bg.Position = position;
        var grows = bg.AnchoredPosition.Y - bg.Height < -((RectTransform)Transform).Height / 2;
        bg.Pivot = bg.Pivot with { Y = grows ? 0 : 1 };
        // Set again after the change of pivot, so that the new pivot edge, the bottom (0) or the
        // top (1), lies at the given position.
        bg.Position = position;
    }
}
