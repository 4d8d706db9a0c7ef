/*
 * Shows an avatar and its frame as two separate images, set one by one or together by Refresh,
 * which looks both up by id in UserInfoModel. The two flags only switch the images on and off and
 * leave the data alone.
 */
using Zelk.Canvases;

namespace GameFramework;

/// <summary>A player's picture in its frame, or one of the two.</summary>
public class AvatarItem : ListViewItem
{
    private Image avatarImage = null!;
    private Image avatarFrameImage = null!;

    public AvatarGameData? AvatarData
    {
        get;
        set
        {
            field = value;
            // Null is stored, but the last picture stays.
            if (value != null) avatarImage.Sprite = value.sprite;
        }
    }

    public AvatarGameData? AvatarFrameData
    {
        get;
        set
        {
            field = value;
            if (value != null) avatarFrameImage.Sprite = value.sprite;
        }
    }

    public bool OnlyShowAvatar
    {
        get;
        set
        {
            // Both flags write the same two switches, so whichever was set last decides what is
            // seen.
            field = value;
            (avatarImage.Enabled, avatarFrameImage.Enabled) = (value, !value);
        }
    }

    public bool OnlyShowAvatarFrame
    {
        get;
        set
        {
            field = value;
            (avatarImage.Enabled, avatarFrameImage.Enabled) = (!value, value);
        }
    }

    public void Refresh(int avatarID, int avatarFrameID)
    {
        AvatarData = UserInfoModel.GetAvatarGameData(avatarID);
        AvatarFrameData = UserInfoModel.GetAvatarFrameGameData(avatarFrameID);
    }
}
