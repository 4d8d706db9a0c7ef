/*
 * Fills each sample control once at the start with fixed ids and amounts, then leaves the wheel to
 * its two buttons.
 */
using Kit.UI.Equip;
using Zelk.Controls;

namespace GameFramework;

/// <summary>The gallery's page of texts with pictures, marks on icons, menus and a wheel.</summary>
public sealed class GalleryExtras : BindableBehaviour
{
    private CurrencyText price = null!;
    private ImageAndText mixed = null!;
    private PropsBagItem bagged = null!;
    private SelectPropsItem chosen = null!;
    private StoneItem socket = null!;
    private RectTransform works = null!;
    private GalleryWheel wheel = null!;
    private Button rollButton = null!;
    private Button skipButton = null!;

    protected override void OnStarted()
    {
        price.SetCurrencyType(CurrencyType.Gold);
        price.SetPrefix(CurrencyText.Prefix_X);
        price.SetValue(500);
        bagged.Data = PropsEquipData.GetOne(1020105, 8);
        chosen.Data = PropsCountData.GetOne((int)Currency.Diamond, 30);
        chosen.SetSelected(true);
        socket.RefreshItem(3105, true);
        // The text holds two places for pictures, one from ConstParam and one written out, and the
        // list brings two sprites.
        mixed.SetContent("500" + ImageAndText.ConstParam + "+ 3|#Image|", new(44), [SpriteAtlasSystem.GetProps(1), SpriteAtlasSystem.GetProps(2)]);
        // Child 0 gets the enum value 1, child 1 the value 2 and so on, so the value 0 isn't
        // shown. Each child needs an OperateLevel, or the call throws.
        for (var i = 0; i < works.ChildCount; i++)
            works.Children[i].GetComponent<OperateLevel>()!.Refresh((BagOperateType)(i + 1));
        rollButton.OnClick.AddListener(wheel.Spin);
        skipButton.OnClick.AddListener(wheel.SkipRoll);
    }
}
