/*
 * Fills one row from the record assigned to Data, so the assignment is the whole refresh; a record
 * without Info returns early and leaves the row's earlier texts and picture standing.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Somebody's part of a shared gift.</summary>
public sealed class GiftBoxDetailItem : ListViewItem
{
    private Label userNameText = null!;
    private AvatarItem avatarItem = null!;
    private Label countText = null!;

    public RedPackHistory? Data
    {
        get;
        set
        {
            field = value;
            if (value?.Info is not { } player) return;
            userNameText.Text = player.Name;
            avatarItem.Refresh(player.HeadId, player.HeadFrameId);
            countText.SetText($"{value.ReceiveCount}");
        }
    }
}
