/*
 * Fills one row of a portrait or frame list and reports a tap on it. Whoever owns the list calls
 * Show on each refresh, and the button hands on the entry that was shown last.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>A portrait or a frame to choose from.</summary>
public sealed class AvatarListViewItem : AvatarItem
{
    private Button button = null!;
    private SceneObject selectedTip = null!;
    private SceneObject usedTip = null!;
    private SceneObject lockTip = null!;
    private AvatarGameData? data;

    public event Action<AvatarGameData>? Event_OnClick;

    public void Show(AvatarGameData shown, bool isFrame, bool isSelected)
    {
        data = shown;
        if (isFrame) (AvatarFrameData, OnlyShowAvatarFrame) = (shown, true);
        else (AvatarData, OnlyShowAvatar) = (shown, true);
        // What is worn is looked up by the kind of row, so a frame is compared with the worn frame
        // only.
        usedTip.SetActive(shown == (isFrame ? UserInfoModel.AvatarFrameData : UserInfoModel.AvatarData));
        lockTip.SetActive(!shown.isUnlocked);
        selectedTip.SetActive(isSelected);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        button.OnClick.AddListener(() =>
        {
            // Before the first Show there is no entry, and a tap raises nothing.
            if (data != null) Event_OnClick.Raise(data);
        });
    }
}
