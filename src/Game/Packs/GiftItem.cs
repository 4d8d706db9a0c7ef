using Zelk.Texts;

namespace GameFramework;

/// <summary>A pack that can be had a few times, with what it is worth beside its price.</summary>
public sealed class GiftItem : GiftPackRow
{
    private const int WorthText = 1130062;
    private const int BoughtText = 1130063;

    // Lies on its badge, its parent.
    private Label discardText = null!;
    private Label limitBuyText = null!;

    public void Init(GiftPackData pack)
    {
        Show(pack, pack.CanBuy);
        var row = pack.TableData;
        discardText.SceneObject.Parent!.SetActive(row.Double_Value > 0);
        discardText.Text = TextSystem.Format(WorthText, $"{row.Double_Value}%");
        limitBuyText.Text = TextSystem.Format(BoughtText, $"{pack.BuyCount}/{row.Buy_Limit}");
    }
}
