/*
 * Draws one player's avatar, name and value as soon as Data is set.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>One of the first players on a ranking's card.</summary>
public sealed class RankSubItem : BindableBehaviour
{
    private AvatarItem avatarItem = null!;
    private Label nameText = null!;
    private Label valueText = null!;

    public RankItemData? Data
    {
        get;
        set
        {
            field = value;
            // Without a player nothing is drawn, and the slot keeps what it showed before.
            if (value?.rankInfo?.ShowInfo is not { } player) return;
            if (player.HeadId > 0) avatarItem.Refresh(player.HeadId, player.HeadFrameId);
            nameText.Text = player.Name;
            // A missing or empty value reads as 0.
            valueText.Text = value.RankValueText is { Length: > 0 } text ? text : "0";
        }
    }
}
