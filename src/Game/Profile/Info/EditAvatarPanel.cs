/*
 * Lets the player try on portraits and frames, with a tab and a list for each, and sends the
 * requests to unlock or wear them. A tap on a row goes through Tap to Choose, which keeps the
 * entry, puts it on the preview and redraws buttons, unlock details and list. The preview in
 * displayAvatar holds a portrait and a frame at once, and Wear reads both from there, not from the
 * chosen entry. RefreshUI takes the lists anew and resets the preview to what is worn before it
 * chooses again.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>All portraits and frames: what they look like together, how a locked one is won, and the way to wear them.</summary>
public sealed class EditAvatarPanel : BindableBehaviour
{
    private Button mask = null!;
    private Button closeButton = null!;
    private ToggleButton avatarButton = null!;
    private ToggleButton avatarFrameButton = null!;
    private AvatarItem displayAvatar = null!;
    private Label avatarAttributeText = null!;
    private ListView avatarListView = null!;
    private ListView avatarFrameListView = null!;
    private SceneObject unlockInfo = null!;
    private Label unlockDescText = null!;
    private ImageFillProgressBar unlockProgressBar = null!;
    private Label unlockProgressText = null!;
    private Button unlockButton = null!;
    private Button confirmAvatarButton = null!;

    private List<AvatarGameData> avatarDataList = [];
    private List<AvatarGameData> avatarFrameDataList = [];
    private AvatarGameData? chosen;

    private bool IsFrameTab => avatarFrameButton.IsOn;

    /// <summary>Shows what the player has and wears now. What was chosen stays chosen.</summary>
    public void RefreshUI()
    {
        (avatarDataList, avatarFrameDataList) = (UserInfoModel.AllAvatarDataList, UserInfoModel.AllAvatarFrameDataList);
        displayAvatar.AvatarData = UserInfoModel.AvatarData;
        displayAvatar.AvatarFrameData = UserInfoModel.AvatarFrameData;
        // The lines above put the worn pair on the preview, so the chosen entry has to be laid
        // over it again. With nothing chosen this still redraws the bonuses and the list.
        Choose(chosen);
    }

    protected override void OnCreated()
    {
        mask.OnClick.AddListener(Hide);
        closeButton.OnClick.AddListener(Hide);
        avatarButton.onValueChanged.AddListener(ChangeTab);
        avatarFrameButton.onValueChanged.AddListener(ChangeTab);
        unlockButton.OnClick.AddListener(Unlock);
        confirmAvatarButton.OnClick.AddListener(Wear);
        // The data goes in as a function because RefreshUI replaces both lists; a list passed
        // directly would stay the one from creation.
        Wire(avatarListView, () => avatarDataList, isFrame: false);
        Wire(avatarFrameListView, () => avatarFrameDataList, isFrame: true);
        RedDotManager.Register(RedDotDefine.AvatarIcon, avatarButton.SceneObject, false);
        RedDotManager.Register(RedDotDefine.AvatarFrame, avatarFrameButton.SceneObject, false);
    }

    protected override void OnEnabled() => RefreshUI();

    private void Wire(ListView list, Func<List<AvatarGameData>> data, bool isFrame)
    {
        // Subscribed when a row is created and not when it is refreshed, or a reused row would
        // raise Tap several times for one touch.
        list.Event_OnCreateScrollViewItem += row => row.GetComponent<AvatarListViewItem>()!.Event_OnClick += Tap;
        list.Event_OnRefreshScrollViewItem += (row, index) =>
        {
            if (index < data().Count) row.GetComponent<AvatarListViewItem>()!.Show(data()[index], isFrame, data()[index] == chosen);
        };
    }

    // What was looked at here is chosen again; what was chosen on the other tab can still be worn.
    private void ChangeTab(bool isOn)
    {
        // Both toggles report here, so the one that goes off is passed over.
        if (!isOn) return;
        var (shown, worn) = IsFrameTab ? (displayAvatar.AvatarFrameData, UserInfoModel.AvatarFrameData) : (displayAvatar.AvatarData, UserInfoModel.AvatarData);
        // A difference means that something on this tab was tried on earlier and is still on the
        // preview. Choose then marks it again and brings back its unlock details.
        if (shown != worn)
        {
            Choose(shown);
            return;
        }
        // Choose(null) isn't used here, because it would hide the confirm button, which may still
        // be needed for what was chosen on the other tab.
        chosen = null;
        unlockInfo.SetActive(false);
        RefreshLists();
    }

    // Whoever looks through the list has seen what is new. Its first entry is everybody's from the start. What can be taken goes on shining.
    private void Tap(AvatarGameData data)
    {
        Choose(data);
        // Index 0 is the first entry and -1 one that isn't in the list; both leave the red dots
        // alone.
        if ((IsFrameTab ? avatarFrameDataList : avatarDataList).IndexOf(data) < 1) return;
        RedDotManager.RemoveRedDotValid(IsFrameTab ? RedDotDefine.AvatarFrame : RedDotDefine.AvatarIcon);
        UserInfoModel.RefreshAvatarRedDots();
    }

    private void Choose(AvatarGameData? data)
    {
        chosen = data;
        // No entry counts as worn, which keeps the confirm button hidden. Otherwise it shows only
        // for an entry that is unlocked and not worn yet.
        var isWorn = data == null || data == UserInfoModel.AvatarData || data == UserInfoModel.AvatarFrameData;
        confirmAvatarButton.SceneObject.SetActive(data is { isUnlocked: true } && !isWorn);
        unlockInfo.SetActive(data is { isUnlocked: false });
        if (data != null)
        {
            // The open tab decides which half of the preview changes, so the entry must be of that
            // tab's kind. The other half stays as it was.
            if (IsFrameTab) displayAvatar.AvatarFrameData = data;
            else displayAvatar.AvatarData = data;
            unlockDescText.Text = data.desc;
            // Progress can run past its goal: 1.5 is shown as a full bar.
            unlockProgressBar.SetProgressInstant(Math.Min(data.unlockProgress, 1));
            unlockProgressText.Text = data.unlockProgressText;
        }
        // The bonuses of both halves count, locked or not. Empty texts are left out before
        // joining, so one bonus alone gives one line and no blank one.
        string[] bonuses = [displayAvatar.AvatarData?.attributeText ?? "", displayAvatar.AvatarFrameData?.attributeText ?? ""];
        avatarAttributeText.Text = string.Join('\n', bonuses.Where(static text => text.Length > 0));
        RefreshLists();
    }

    private void RefreshLists()
    {
        avatarListView.SceneObject.SetActive(!IsFrameTab);
        avatarFrameListView.SceneObject.SetActive(IsFrameTab);
        // Only the visible list is refreshed. The other one catches up when its tab opens, since
        // both ways through ChangeTab end here.
        if (IsFrameTab) avatarFrameListView.Refresh(avatarFrameDataList.Count);
        else avatarListView.Refresh(avatarDataList.Count);
    }

    private void Unlock()
    {
        if (chosen == null || !chosen.GetIsCanUnlock()) return;
        var cost = chosen.TableData.UnlockCost;
        // An id of 0 or less means that there is nothing to pay, and the request goes out
        // directly. Owning exactly the cost is enough: 10 of 10 passes, 9 of 10 shows the tip.
        if (cost.id > 0 && GameDataUtil.GetPropsCountByID(cost.id) < cost.count) TipsUIManager.ShowPropsNotEnoughTips(cost.id);
        else NetworkSystem.SendCache(new HeadAndFrameActiveReq { HeadPictureId = chosen.id }, static reply => reply.IsGranted());
    }

    private void Wear()
    {
        // Both ids are sent each time, even if only one half changed. With a locked portrait 7 on
        // the preview, portrait 3 worn and an unlocked frame 12 tried on, the request carries 3
        // and 12. An id is 0 if nothing is worn to fall back on.
        var (picture, frame) = (OwnOf(displayAvatar.AvatarData, UserInfoModel.AvatarData), OwnOf(displayAvatar.AvatarFrameData, UserInfoModel.AvatarFrameData));
        NetworkSystem.SendCache(new HeadAndFrameWearReq { HeadId = picture, HeadFrameId = frame }, static reply => reply.IsGranted());
        Hide();

        // What is locked was only looked at.
        static int OwnOf(AvatarGameData? shown, AvatarGameData? worn) => (shown is { isUnlocked: true } ? shown : worn)?.id ?? 0;
    }

    private void Hide() => SceneObject.SetActive(false);
}
