/*
 * Wears pictures and frames against a running server and follows the badge for those that are
 * ready. Items are earned by command, and the outcome is awaited in UserInfoModel or RedDotManager
 * because it comes with a later message.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Controls;
using Zelk.Objects;

namespace Zelk.Game.Tests.Profile;

public sealed class AvatarWearTests : PlayTest
{
    private const int OwnPicture = 5002;
    private const int LockedPicture = 5003;
    private const int OwnFrame = 5102;
    private const int LockedFrame = 5103;

    [Fact]
    public void Whoever_has_looked_at_something_locked_can_wear_what_they_own()
    {
        PlayAsGuest();
        Earn($"item gain {OwnPicture} 1");
        Earn($"item gain {OwnFrame} 1");
        UISystem.Show<UserInfoUI>();
        // A locked choice on one tab must not spoil the owned one on the other; the next call
        // tries it the other way round.
        Wear("avatarButton", LockedPicture, "avatarFrameButton", OwnFrame);
        Until("the frame", static () => UserInfoModel.AvatarFrameData?.id == OwnFrame);
        Wear("avatarFrameButton", LockedFrame, "avatarButton", OwnPicture);
        Until("the picture", static () => UserInfoModel.AvatarData?.id == OwnPicture);
        // A locked frame was the last one clicked, yet the frame worn before must remain.
        Assert.Equal(OwnFrame, UserInfoModel.AvatarFrameData?.id);
    }

    [Fact]
    public void What_a_level_has_made_ready_shines_until_it_is_taken()
    {
        PlayAsGuest();
        Assert.False(RedDotManager.IsValid(RedDotDefine.AvatarIcon));
        Earn("item gain 4 500");
        Until("the badge", static () => RedDotManager.IsValid(RedDotDefine.AvatarIcon));

        // Taking the one picture has to put out the badge that the level lit.
        NetworkSystem.Send(new HeadAndFrameActiveReq { HeadPictureId = OwnPicture });

        Until("its end", static () => !RedDotManager.IsValid(RedDotDefine.AvatarIcon));
    }

    /// <summary>
    /// Clicks the locked row on the first tab, then the owned row on the second, and confirms once
    /// for both.
    /// </summary>
    private void Wear(string otherTab, int locked, string tab, int own)
    {
        var panel = UISystem.Get<UserInfoUI>()!.SceneObject.FindInTree("editAvatarPanel")!;
        panel.SetActive(true);
        foreach (var (page, avatar) in new[] { (otherTab, locked), (tab, own) })
        {
            panel.FindInTree(page)!.GetComponent<ToggleButton>()!.IsOn = true;
            Until("the list", () => Row() != null);
            Row()!.SceneObject.GetComponentInTree<Button>()!.OnClick.Invoke();

            // A row carries either a picture or a frame, so one lookup serves both tabs. It is
            // null until the tab has filled its list.
            AvatarListViewItem? Row() => All<AvatarListViewItem>.Running.FirstOrDefault(row => (row.AvatarData ?? row.AvatarFrameData)?.id == avatar);
        }
        Press<UserInfoUI>("confirmAvatarButton");
    }
}
