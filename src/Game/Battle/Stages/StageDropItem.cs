using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Something that a sub-stage drops, and how much of it the player has had.</summary>
public sealed class StageDropItem : ListViewItem, IPointerClickHandler
{
    private const int Unlimited = -1;

    private Image qualityImage = null!;
    private Image itemImage = null!;
    private Label dropProgressText = null!;
    private int itemID;

    /// <param name="maxCount">-1 when there is no limit.</param>
    public void Init(int itemID, long receivedCount, int maxCount)
    {
        this.itemID = itemID;
        if (PropsBasicData.GetOne(itemID) is not { } item) return;
        qualityImage.Sprite = SpriteAtlasSystem.GetQualityImage(item.Quality);
        itemImage.Sprite = item.ItemSprite;
        dropProgressText.Text = maxCount == Unlimited ? item.Name : $"<color=#1FD9A2>{TextUtil.ToKMB(receivedCount)}</color>/{TextUtil.ToKMB(maxCount)}";
    }

    public void OnPointerClick(PointerData pointer) => SmallTips.SetPropsInfo(itemID, Rectangle);
}
