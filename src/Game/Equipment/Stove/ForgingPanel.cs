/*
 * Shows how far the piece in the chosen slot has been forged and what the next attempt costs, both
 * from the forging row for its quality. OnClickForging checks limit, material and gold in that
 * order before asking the server. The reply is written into the piece, and the inherited Succeed
 * then redraws the page and tells its listeners.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Forges a piece again and again, each time for a little more of its basic attribute, up to what its quality bears.</summary>
public sealed class ForgingPanel : StovePanelBase
{
    private const int UpTo = 1080529;

    private StoveAttrItem curAttrItem = null!;
    private Label curZhuzaoText = null!;
    private Label rangeZhuzaoText = null!;
    private ImageFillProgressBar forgedBar = null!;
    private SceneObject zhuzaoObj = null!;
    private Button operateButton = null!;

    protected override BagOperateType bagOperateType => BagOperateType.eForging;

    protected override string Badge => RedDotDefine.StoveUIForging;

    public void OnClickForging()
    {
        // An empty slot, a quality without a forging row or a fully forged piece ends this
        // silently.
        if (propsData is not { } piece || EquipTables.Forging(piece.Quality) is not { } row || piece.ForgeAttributeValue >= row.RandomMax) return;
        if (!GameDataUtil.CheckPropsIsEnough(row.PropID, row.Num)) TipsUIManager.ShowPropsNotEnoughTips(row.PropID);
        else if (UserInfoModel.Gold < row.CostCoin) TipsUIManager.ShowByTextID(NotEnoughGold);
        else Requests.Ask<EquipForgeResp>(new EquipForgeReq { Id = piece.instanceID }, RequestUpgradeHandler);
    }

    protected override void OnCreated()
    {
        // The base connects the halo button and the gold and red dot events, so this call has to
        // stay.
        base.OnCreated();
        operateButton.OnClick.AddListener(OnClickForging);
    }

    protected override void Refresh()
    {
        zhuzaoObj.SetActive(propsData != null);
        if (propsData is not { BasicAttributeData: { } basic } piece || EquipTables.Forging(piece.Quality) is not { } row) return;
        var forged = piece.ForgeAttributeValue;
        var isFull = forged >= row.RandomMax;
        rangeZhuzaoText.Text = TextSystem.Format(UpTo, AttributeText.Percent(row.RandomMax / AttributeData.PERCENT_BASE));
        curZhuzaoText.Text = forged == 0 ? "0" : AttributeText.Percent(forged / AttributeData.PERCENT_BASE);
        SetAttrRangeColor(row, forged);
        // The cast keeps the fraction: 30 forged of 120 fills 0.25 of the bar.
        forgedBar.Progress = (float)forged / row.RandomMax;
        curAttrItem.Init(basic.displayName, $"+{piece.ForgingProperty?.value ?? 0}");
        reachMaxText?.SceneObject.SetActive(isFull);
        operateButton.Interactable = !isFull;
        SetCostProps1Color(row.PropID, row.Num);
        SetCostProps2Color((int)Currency.Gold, row.CostCoin);
    }

    private void SetAttrRangeColor(Equip_Forging row, int forged)
    {
        // Here id and value are the two ends of a range, both included. With ranges 0 to 10 and 11
        // to 20, 15 finds index 1 and takes QualityColors[2]. Outside all ranges the colour stays.
        var range = Array.FindIndex(row.RandomColour, range => range.id <= forged && forged <= range.value);
        if (range >= 0) curZhuzaoText.Color = AttributeText.Readable(ColorDefine.QualityColors[range + 1]);
    }

    private void RequestUpgradeHandler(EquipForgeResp reply)
    {
        // Looked up by the id in the reply, since another slot may have been chosen while waiting.
        EquipModel.GetPropsByInstanceID(reply.Id)?.RefreshForgingAttr(reply.ForgeRandomAddAttr);
        EquipModel.EquipForging(reply.ForgeHoleLevel);
        Succeed();
    }
}
