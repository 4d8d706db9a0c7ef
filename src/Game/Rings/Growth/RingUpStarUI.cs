using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Raises a ring's stars, which strengthen its attributes and its gift.</summary>
public sealed class RingUpStarUI : BaseUI
{
    private const int NeedsLevel = 1907006;

    private RingBookItem ringBookItem = null!;
    private SceneObject starParent = null!;
    private SceneObject upStarAttrParent = null!;
    private Label curSpecialAttr = null!;
    private Image specialArrow = null!;
    private Label nextSpecialAttr = null!;
    private Image costItemIcon1 = null!;
    private Image costItemIcon2 = null!;
    private Label costItemCount1 = null!;
    private Label costItemCount2 = null!;
    private Button closeButton = null!;
    private Button upStarButton = null!;
    private Label maxStarLevelTips = null!;
    private SceneObject upStarRedDot = null!;
    private MagicRingGameData? gameData;

    public override void OnCreate()
    {
        ringBookItem.ClickButton.Enabled = false;
        MagicRingModel.Event_OnUpdateRingInfo += Refresh;
        closeButton.OnClick.AddListener(Close);
        upStarButton.OnClick.AddListener(OnClickUpStarButton);
        costItemIcon1.ExplainItem(() => gameData?.StarRow?.RingCost1.id ?? 0);
        costItemIcon2.ExplainItem(() => gameData?.StarRow?.RingCost2.id ?? 0);
    }

    public override void OnShow()
    {
        TopBars.ShowMoney();
        gameData = MagicRingModel.CurSelectRing;
        Refresh();
    }

    public override void OnHide()
    {
        TopBars.Revert();
    }

    public override void OnLanguageChange() => Refresh();

    private void Refresh()
    {
        if (!SceneObject.IsActive || gameData is not { StarRow: { } row } ring) return;
        var next = ring.IsMaxStarLevel ? null : ring.StarTableDatas[ring.StarLevel + 1];
        ringBookItem.Init(ring);
        starParent.ShowStars(ring.StarLevel);
        upStarAttrParent.ShowAttributes(AttributesOf(row), next == null ? null : AttributesOf(next));
        curSpecialAttr.Text = MagicRingGameData.DescribeGift(row, ring.BuffActivationCount);
        specialArrow.SceneObject.SetActive(next != null);
        nextSpecialAttr.SceneObject.Parent!.SetActive(next != null);
        if (next != null) nextSpecialAttr.Text = MagicRingGameData.DescribeGift(next, ring.BuffActivationCount);
        upStarButton.SceneObject.SetActive(next != null);
        costItemCount1.SceneObject.Parent!.SetActive(next != null);
        costItemCount2.SceneObject.Parent!.SetActive(next != null);
        maxStarLevelTips.Enabled = next == null;
        row.RingCost1.ShowOn(costItemIcon1, costItemCount1);
        row.RingCost2.ShowOn(costItemIcon2, costItemCount2);
        upStarRedDot.SetActive(ring.CanRaiseStar);
    }

    private void OnClickUpStarButton()
    {
        if (gameData is not { StarRow: { } row } ring) return;
        if (!RingCosts.IsEnough(row.RingCost2)) TipsUIManager.ShowPropsNotEnoughTips(row.RingCost2.id);
        else if (!RingCosts.IsEnough(row.RingCost1)) TipsUIManager.ShowPropsNotEnoughTips(row.RingCost1.id);
        else if (ring.Level < row.RingBreak) TipsUIManager.Show(TextSystem.Format(NeedsLevel, row.RingBreak));
        else NetworkSystem.Send(new RingStarLvUpReq { RingId = ring.ID }, data =>
        {
            if (!data.IsGranted()) return;
            SoundSystem.PlayOneShot("UI_Upgrade");
            Refresh();
        });
    }

    private static IDIntValue[]? AttributesOf(RingStarTableData row) => row.RingAttrPer ?? row.PetAttrPer;
}
