using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Asks before something is bought for an item or a currency. Whether the player can pay, the caller knows.</summary>
public sealed class ConfirmBuyPropsUI : BaseUI
{
    private PropsCountItem propsCountItem = null!;
    private Label propName = null!;
    private CurrencyText costValue = null!;
    private Image currencyIcon = null!;
    private Button okBtn = null!;
    private Button closeButton = null!;
    private Button maskBtn = null!;
    private Action? buyCallback;

    public override void OnCreate()
    {
        okBtn.OnClick.AddListener(() =>
        {
            var confirmed = buyCallback;
            Close();
            confirmed?.Invoke();
        });
        closeButton.OnClick.AddListener(Close);
        maskBtn.OnClick.AddListener(Close);
    }

    /// <param name="id">The item on sale.</param>
    /// <param name="count">How much of it.</param>
    /// <param name="cost">The price.</param>
    /// <param name="type">What it is paid in.</param>
    /// <param name="callback">Runs when the player agrees.</param>
    public void SetDisplayInfo(int id, int count, int cost, CurrencyType type, Action? callback)
    {
        buyCallback = callback;
        Recycle();
        propsCountItem.Data = PropsCountData.GetOne(id, count);
        if (PropsBasicData.GetOne(id) is { } item) propName.Text = item.Name;
        costValue.SetCurrencyType(type);
        costValue.SetValue(cost);
        if (SpriteAtlasSystem.GetProps((int)type) is { } icon) currencyIcon.Sprite = icon;
    }

    public override void OnHide()
    {
        buyCallback = null;
        Recycle();
    }

    private void Recycle()
    {
        if (propsCountItem.Data is not { } shown) return;
        propsCountItem.Data = null;
        PropsCountData.Recycle(shown);
    }
}
