using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A gift pack with its price, which may be paid in items, money or a video, or be nothing.</summary>
public sealed class GiftItem : ListViewItem
{
    private const int WorthText = 1130062;
    private const int BoughtText = 1130063;
    private const int MoneyText = 1130018;
    private const int VideoText = 1130064;
    private const int FreeText = 1300007;

    private Label nameText = null!;

    // Lies on its badge, its parent.
    private Label discardText = null!;
    private Label limitBuyText = null!;
    private GoodsList rewardParent = null!;
    private Button buyButton = null!;
    private Label buyButtonText = null!;
    private Image costProps = null!;
    private SceneObject adIcon = null!;
    private SceneObject canntBuyObj = null!;

    public event Action<GiftPackData>? Event_OnClickBuyButton;

    public GiftPackData? GameData { get; private set; }

    public void Init(GiftPackData data)
    {
        GameData = data;
        var row = data.TableData;
        nameText.Text = TextSystem.GetText(row.NameTextID);
        discardText.SceneObject.Parent!.SetActive(row.Double_Value > 0);
        discardText.Text = TextSystem.Format(WorthText, $"{row.Double_Value}%");
        limitBuyText.Text = TextSystem.Format(BoughtText, $"{data.BuyCount}/{row.Buy_Limit}");
        rewardParent.Show(row.GiftProps);
        var type = (GiftPriceType)row.Price_Type;
        buyButtonText.Text = type switch
        {
            GiftPriceType.Fee => TextSystem.Format(MoneyText, row.Price.value),
            GiftPriceType.Ad => TextSystem.GetText(VideoText),
            GiftPriceType.Free => TextSystem.GetText(FreeText),
            _ when row.Price.id == (int)Currency.Coin => UIHelper.GetCoinNumberTxt(row.Price.value),
            _ => row.Price.value.ToString(),
        };
        costProps.SceneObject.SetActive(type == GiftPriceType.Props);
        costProps.Sprite = SpriteAtlasSystem.GetProps(row.Price.id);
        adIcon.SetActive(type == GiftPriceType.Ad);
        buyButton.SceneObject.SetActive(data.CanBuy);
        canntBuyObj.SetActive(!data.CanBuy);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        buyButton.OnClick.AddListener(() =>
        {
            if (GameData != null) Event_OnClickBuyButton?.Invoke(GameData);
        });
    }
}
