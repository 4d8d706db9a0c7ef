/*
 * Draws one place of a ranking whenever Data is set, in the list as well as for the player's own
 * row.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A place in a ranking. The first three have medals.</summary>
public sealed class RankDetailItem : ListViewItem
{
    private SceneObject firstMedal = null!;
    private SceneObject secondMedal = null!;
    private SceneObject thirdMedal = null!;
    private Label orderText = null!;
    private AvatarItem avatarItem = null!;
    private Label nameText = null!;
    private Label powerText = null!;
    private Label valueText = null!;

    public RankItemData? Data
    {
        get;
        set
        {
            field = value;
            // Without rank or player info the row keeps what it showed before.
            if (value?.rankInfo is not { ShowInfo: { } player } info) return;
            SceneObject[] medals = [firstMedal, secondMedal, thirdMedal];
            // Places count from 1, so index 0 is the medal for place 1.
            for (var i = 0; i < medals.Length; i++)
                medals[i].SetActive(info.Order.Order == i + 1);
            // The number takes over after the medals: place 3 has a medal, place 4 a number.
            orderText.SceneObject.SetActive(info.Order.Order > medals.Length);
            orderText.SetText($"{info.Order.Order}");
            // Without a head id the avatar keeps its last picture.
            if (player.HeadId > 0) avatarItem.Refresh(player.HeadId, player.HeadFrameId);
            nameText.Text = player.Name;
            powerText.SetText($"{player.Power}");
            valueText.Text = value.RankValueText;
        }
    }
}
