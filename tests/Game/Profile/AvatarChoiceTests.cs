/*
 * Switches between the tabs for pictures and frames in the profile's edit panel and checks that
 * the choice made on the first tab survives. Both tests open the panel and step two frames so that
 * the rows are there to be clicked.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Controls;
using Zelk.Game.Tests.Lobby;
using Zelk.Objects;

namespace Zelk.Game.Tests.Profile;

public sealed class AvatarChoiceTests : LobbyTest
{
    private const int OtherPicture = 5002;
    private const int LockedPicture = 5003;

    [Fact]
    public void A_picture_that_was_chosen_can_be_worn_after_a_look_at_the_frames()
    {
        SamplePlayer.Begin(12);
        // The picture has to be owned before the profile is shown, or its row would count as
        // locked.
        UserInfoModel.UpdateAvatar(new HeadAndFrameProtocol { HeadPictureId = OtherPicture });
        var profile = UISystem.Show<UserInfoUI>()!.SceneObject;
        profile.FindInTree("editAvatarPanel")!.SetActive(true);
        Engine.StepFrames(2);
        var key = profile.FindInTree("confirmAvatarButton")!;
        // Nothing new is chosen yet, so there is nothing to confirm.
        Assert.False(key.IsActive);

        All<AvatarListViewItem>.Running.First(static row => row.AvatarData?.id == OtherPicture).SceneObject.GetComponentInTree<Button>()!.OnClick.Invoke();
        Assert.True(key.IsActive);
        profile.FindInTree("avatarFrameButton")!.GetComponent<ToggleButton>()!.IsOn = true;
        Assert.True(key.IsActive);
    }

    [Fact]
    public void How_a_picture_is_won_stands_there_again_after_a_look_at_the_frames()
    {
        SamplePlayer.Begin(12);
        var profile = UISystem.Show<UserInfoUI>()!.SceneObject;
        profile.FindInTree("editAvatarPanel")!.SetActive(true);
        Engine.StepFrames(2);
        All<AvatarListViewItem>.Running.First(static row => row.AvatarData?.id == LockedPicture).SceneObject.GetComponentInTree<Button>()!.OnClick.Invoke();
        var condition = profile.FindInTree("unlockInfo")!;
        Assert.True(condition.IsActive);

        profile.FindInTree("avatarFrameButton")!.GetComponent<ToggleButton>()!.IsOn = true;
        // The condition belongs to the picture, so it must go while the frames are shown.
        Assert.False(condition.IsActive);
        // The search starts at the edit panel, so an avatarButton elsewhere in the profile isn't
        // taken.
        profile.FindInTree("editAvatarPanel")!.FindInTree("avatarButton")!.GetComponent<ToggleButton>()!.IsOn = true;
        Assert.True(condition.IsActive);
    }
}
