using Zelk.Canvases;

namespace GameFramework;

/// <summary>A socket with the gem in it, if any.</summary>
public sealed class StoneItem : BindableBehaviour
{
    private Image stoneIcon = null!;
    private Image particularBG = null!;
    private Image normalBG = null!;

    /// <param name="stoneID">The gem's item; 0 or -1 for an empty socket.</param>
    /// <param name="isSoulStone">Whether it is the special first socket.</param>
    public void RefreshItem(int stoneID, bool isSoulStone)
    {
        (particularBG.Enabled, normalBG.Enabled) = (isSoulStone, !isSoulStone);
        stoneIcon.Enabled = stoneID > 0;
        if (stoneID > 0) stoneIcon.Sprite = SpriteAtlasSystem.GetProps(stoneID);
    }
}
