/*
 * Writes a prefix and an amount, and colours them by whether the player has enough. The setters
 * redraw what they affect, and a change of the followed currency renews the colour alone, so the
 * price turns red or back while it is on screen.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>A price in one currency or thing, red while the player can't pay it.</summary>
public sealed class CurrencyText : Component
{
    public const string Prefix_X = "x";

    private static readonly Color RedColor = new(1, 77 / 255f, 77 / 255f);

    private CurrencyType currencyType;
    private Color originColor;
    private int requiredValue;
    private string prefix = "";

    private Label Text => field ??= GetComponent<Label>()!;

    /// <summary>Follows another currency. Comes before the value.</summary>
    public void SetCurrencyType(CurrencyType currencyType)
    {
        this.currencyType = currencyType;
        RefreshColor();
    }

    public void SetValue(int value)
    {
        requiredValue = value;
        Refresh();
    }

    public void SetPrefix(string prefix)
    {
        this.prefix = prefix;
        RefreshText();
    }

    public void Refresh()
    {
        RefreshText();
        RefreshColor();
    }

    protected override void OnCreated()
    {
        // Read before RefreshColor first writes a colour; later it could already be the red one.
        originColor = Text.Color;
        UserInfoModel.Event_CurrencyChanged += UserInfoModel_Event_CurrencyChanged;
    }

    /// <summary>
    /// The event is static and would otherwise go on calling a destroyed component.
    /// </summary>
    protected override void OnDestroyed() => UserInfoModel.Event_CurrencyChanged -= UserInfoModel_Event_CurrencyChanged;

    private void UserInfoModel_Event_CurrencyChanged(Currency currency)
    {
        // Two different enums are compared by number, so their values must match.
        if ((int)currency == (int)currencyType) RefreshColor();
    }

    private void RefreshText() => Text.SetText($"{prefix}{requiredValue}");

    private void RefreshColor()
    {
        // Setters may run before creation, when originColor isn't yet read.
        EnsureCreated();
        // Without a currency the price never turns red.
        Text.Color = currencyType == CurrencyType.None || GameDataUtil.CheckPropsIsEnough((int)currencyType, requiredValue) ? originColor : RedColor;
    }
}
