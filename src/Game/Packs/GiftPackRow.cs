/*
 * Fills what a row shows of its pack and reports a tap on the price button. A derived class passes
 * the pack to Show, which keeps it in GameData. The tap then raises Event_OnBuyGiftPack with that
 * pack, and the buying is left to the listener.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A pack in a list: what it holds, and a button with its price.</summary>
public abstract class GiftPackRow : ListViewItem
{
    private const int MoneyText = 1130018;
    private const int WatchText = 1140310;
    private const int FreeText = 1300007;

    private Label packName = null!;
    private RewardIcons rewards = null!;
    private Button btnGet = null!;
    private Image propIcon = null!;
    private Label costText = null!;
    private SceneObject boughtObj = null!;

    public event Action<GiftPackData>? Event_OnBuyGiftPack;

    public GiftPackData? GameData { get; private set; }

    /// <summary>
    /// Whether the button is seen follows pack.CanBuy, while canBuy decides only whether it answers
    /// a tap.
    /// </summary>
    protected void Show(GiftPackData pack, bool canBuy)
    {
        GameData = pack;
        var (row, type) = (pack.TableData, (GiftPriceType)pack.TableData.Price_Type);
        packName.Text = TextSystem.GetText(row.NameTextID);
        rewards.Show(row.GiftProps);
        boughtObj.SetActive(!pack.CanBuy);
        btnGet.SceneObject.SetActive(pack.CanBuy);
        btnGet.Interactable = canBuy;
        // Only prices in props and ads show an icon; the others hide it, though its sprite is set
        // for them too.
        propIcon.SceneObject.SetActive(type is GiftPriceType.Props or GiftPriceType.Ad);
        propIcon.Sprite = type == GiftPriceType.Ad ? SpriteAtlasSystem.GetCommonIcon("Icon_Video") : SpriteAtlasSystem.GetProps(row.Price.id);
        costText.Text = type switch
        {
            GiftPriceType.Fee => TextSystem.Format(MoneyText, row.Price.value),
            GiftPriceType.Ad => TextSystem.GetText(WatchText),
            GiftPriceType.Free => TextSystem.GetText(FreeText),
            _ => UIHelper.GetPriceTxt(row.Price),
        };
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        btnGet.OnClick.AddListener(() =>
        {
            // Before the first Show there is no pack, so a tap raises nothing.
            if (GameData is { } pack) Event_OnBuyGiftPack?.Invoke(pack);
        });
    }
}
