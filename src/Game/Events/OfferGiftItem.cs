/*
 * Draws one newcomer's pack with its purchase limit; buying needs both an open event and a pack
 * that still allows it.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A pack for newcomers.</summary>
public sealed class OfferGiftItem : GiftPackRow
{
    private const int LimitText = 1150403;

    private Label limitBuyCount = null!;

    public void Init(GiftPackData pack, bool isOpen)
    {
        Show(pack, isOpen && pack.CanBuy);
        limitBuyCount.Text = TextSystem.Format(LimitText, pack.TableData.Buy_Limit);
    }
}
