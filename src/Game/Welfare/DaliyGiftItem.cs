using Zelk.Texts;

namespace GameFramework;

/// <summary>A pack of the day.</summary>
public sealed class DaliyGiftItem : GiftPackRow
{
    private Label timerText = null!;

    /// <param name="pack">The pack.</param>
    /// <param name="canBuy">False also when another pack of the group closes this one.</param>
    public void Init(GiftPackData pack, bool canBuy) => Show(pack, canBuy);

    protected override void OnUpdate()
    {
        if (Countdowns.IsDueFor(timerText)) timerText.Text = Countdowns.ToMidnight();
    }
}
