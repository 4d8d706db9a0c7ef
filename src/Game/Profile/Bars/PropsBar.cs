/*
 * Shows the icon and amount of one item, chosen by the screen through Refresh. After that the bar
 * keeps the amount current by itself, from two events that are matched against the remembered ID.
 */
using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>How much the player has of the item a screen is about.</summary>
public sealed class PropsBar : BindableBehaviour
{
    private Image propsIcon = null!;
    private Label propsCount = null!;
    /// <summary>
    /// Decides which events concern this bar; it is 0 until the first Refresh.
    /// </summary>
    private int propsID;

    public void Refresh(int id, long count)
    {
        propsID = id;
        propsIcon.Sprite = SpriteAtlasSystem.GetProps(id);
        propsCount.Text = TextUtil.ToKMB(count);
    }

    protected override void OnStarted()
    {
        UserInfoModel.Event_MowTalentChanged += UserInfoModel_Event_MowTalentChanged;
        BagModel.Event_OnPropsCountChanged += BagModel_Event_OnPropsCountChanged;
    }

    protected override void OnDestroyed()
    {
        UserInfoModel.Event_MowTalentChanged -= UserInfoModel_Event_MowTalentChanged;
        BagModel.Event_OnPropsCountChanged -= BagModel_Event_OnPropsCountChanged;
    }

    private void UserInfoModel_Event_MowTalentChanged()
    {
        // Talent points are read from UserInfoModel, as this event brings no amount; for other
        // items the bag's event carries the new count.
        if (propsID == (int)Currency.MowTalentPoint) propsCount.Text = TextUtil.ToKMB(UserInfoModel.MowTalentPoint);
    }

    private void BagModel_Event_OnPropsCountChanged(long instanceID, int tableID, long remainCount)
    {
        if (tableID == propsID) propsCount.Text = TextUtil.ToKMB(remainCount);
    }
}
