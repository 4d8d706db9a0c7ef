/*
 * Remembers which price each label shows, so that it can be recoloured when the wallet changes.
 * SetCurrency enters or updates a label and colours it at once; the currency event later walks the
 * same table and recolours the labels of that currency.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>Labels that show a price and follow the wallet.</summary>
public static class PriceLabels
{
    private static readonly Dictionary<Label, CurrencyTextData> currencyTextDict = [];

    static PriceLabels() => Statics.Register(typeof(PriceLabels), currencyTextDict.Clear, static () =>
        UserInfoModel.Event_CurrencyChanged += CurrencyChangedHandler);

    private sealed class CurrencyTextData
    {
        public Currency currency;
        public long count;
        public Color defaultColor = Color.White;
    }

    extension(TextSystem)
    {
        /// <summary>Shows a price, in the colour of what can't be paid while the wallet holds less.</summary>
        public static void SetCurrency(Label label, Currency currency, long count)
        {
            // The normal colour is read only at the first entry. A later call may find the label
            // in the insufficient colour and would take that for its normal one.
            if (!currencyTextDict.TryGetValue(label, out var data))
                currencyTextDict[label] = data = new CurrencyTextData { defaultColor = label.Color };
            (data.currency, data.count) = (currency, count);
            label.Text = count.ToString();
            TextSystem.RefreshCurrencyColor(label, currency, count);
        }

        public static void RefreshCurrencyColor(Label label, Currency currency, long count)
        {
            if (currencyTextDict.TryGetValue(label, out var data))
                label.Color = UserInfoModel.IsCurrencySufficient(currency, count) ? data.defaultColor : ColorDefine.InsufficientCurrency;
        }
    }

    private static void CurrencyChangedHandler(Currency currency)
    {
        TextSystem.ForgetDead(currencyTextDict);
        // Recolouring only reads the table; adding a label during this loop would make the
        // enumeration throw.
        foreach (var (label, data) in currencyTextDict)
            if (data.currency == currency)
                TextSystem.RefreshCurrencyColor(label, currency, data.count);
    }
}
