using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What the day's box of patron points brought, and what the next one will.</summary>
public sealed class VipAwardUI : BaseUI
{
    private Button emptyBtn = null!;
    private Label todayExpCount = null!;
    private Label dayCount = null!;
    private Label nextExpCount = null!;

    public override void OnCreate() => emptyBtn.OnClick.AddListener(Close);

    public override void OnShow()
    {
        dayCount.Text = TextSystem.Format(1271040, VipModel.LoginDayNum);
        todayExpCount.SetText($"+{VipModel.GetVipExpFromDayNum(VipModel.LoginDayNum)}");
        nextExpCount.Text = TextSystem.Format(1271041, VipModel.GetVipExpFromDayNum(VipModel.LoginDayNum + 1));
    }
}
