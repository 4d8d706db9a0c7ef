/*
 * Asks the server for new washed attributes for the selected piece, and lets a pending set replace
 * the current one. Both actions first ask the player when the piece says that something would be
 * lost, and ConfirmUI hands the answer to Wash or ReplaceWash, which send nothing on a refusal.
 * The reply handlers write the result into the piece that EquipModel finds by id. Refresh chooses
 * what to show from the piece's quality and its two attribute lists.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;

namespace GameFramework;

/// <summary>Washes new attributes into a piece. From the second time on the player decides whether to keep them.</summary>
public sealed class WashPanel : StovePanelBase
{
    private const int HighestPlainQuality = 3;
    private const int Confirm = 1000204;
    private const int LosesWorn = 1080527;
    private const int LosesNew = 1905023;

    private SceneObject bottomButtonObj = null!;
    private SceneObject nonexilianObj = null!;
    private SceneObject forbidxilianObj = null!;
    private SceneObject canxilianObj = null!;
    private SceneObject costObj = null!;
    private AttrPanel initxilianObj = null!;
    private AttrPanel attrPanelCur = null!;
    private AttrPanel attrPanelNext = null!;
    private Button initRefreshButton = null!;
    private Button refreshButton = null!;
    private Button replaceButton = null!;

    /// <summary>
    /// Looks for the entry whose id equals the piece's quality. It is null when there is no piece,
    /// no constant row or no entry for that quality.
    /// </summary>
    private IDIntValue? Price =>
        Array.Find(TableDataSystem.GetConstantRow(Constant.WashingPrices)?.IDTripleValue ?? [], entry => entry.id == propsData?.Quality)?.value;

    protected override BagOperateType bagOperateType => BagOperateType.eWash;

    protected override string Badge => RedDotDefine.StoveUIWash;

    public void OnClickWash()
    {
        if (propsData is not { } piece) return;
        // The price comes before the question, so a player who can't pay is not asked to give up
        // the pending attributes.
        if (Price is { } price && !GameDataUtil.CheckPropsIsEnough(price.id, price.value)) TipsUIManager.ShowPropsNotEnoughTips(price.id);
        else if (piece.IsNewWashBetter) ConfirmUI.Ask(TextSystem.GetText(Confirm), TextSystem.GetText(LosesNew), Wash);
        else Wash(true);
    }

    public void OnClickReplaceWash()
    {
        if (propsData is not { } piece) return;
        if (piece.NeedWashConfirm) ConfirmUI.Ask(TextSystem.GetText(Confirm), TextSystem.GetText(LosesWorn), ReplaceWash);
        else ReplaceWash(true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        initRefreshButton.OnClick.AddListener(OnClickWash);
        refreshButton.OnClick.AddListener(OnClickWash);
        replaceButton.OnClick.AddListener(OnClickReplaceWash);
    }

    protected override void Refresh()
    {
        // Each flag includes the one before it, so a true one also proves that propsData is set.
        // Washing needs a quality of 4 or more. A piece of quality 5 with two washed and no new
        // attributes is washed but not pending: it shows initxilianObj and initRefreshButton, and
        // bottomButtonObj stays hidden.
        var canWash = propsData is { Quality: > HighestPlainQuality };
        var isWashed = canWash && propsData!.WashPropertys.Count > 0;
        var isPending = isWashed && propsData!.NewWashPropertys.Count > 0;
        forbidxilianObj.SetActive(propsData != null && !canWash);
        nonexilianObj.SetActive(canWash && !isWashed);
        initxilianObj.SceneObject.SetActive(isWashed && !isPending);
        canxilianObj.SetActive(isPending);
        initRefreshButton.SceneObject.SetActive(canWash && !isPending);
        bottomButtonObj.SetActive(isPending);
        costObj.SetActive(canWash);
        if (!canWash) return;
        if (Price is { } price) SetCostProps1Color(price.id, price.value);
        if (isPending)
        {
            attrPanelCur.InitPanel(propsData!.WashPropertys);
            attrPanelNext.InitPanel(propsData.NewWashPropertys);
        }
        else if (isWashed) initxilianObj.InitPanel(propsData!.WashPropertys);
    }

    private void OnWashHandle(EquipWashResp reply)
    {
        if (EquipModel.GetPropsByInstanceID(reply.Id) is not { } piece) return;
        EquipModel.EquipWash(piece, reply.CurWashAttrs, reply.NewWashAttrs);
        // The reply to a wash carries a WashEquipLevel just as the reply to a replacement does, so
        // both handlers pass it on.
        EquipModel.OnEquipWashReplace(reply.WashEquipLevel);
        Succeed();
    }

    private void Wash(bool isOk)
    {
        // propsData is read when the answer comes and not when the question was put; if nothing is
        // selected by then, no request goes out.
        if (isOk && propsData is { } piece) Requests.Ask<EquipWashResp>(new EquipWashReq { Id = piece.instanceID }, OnWashHandle);
    }

    private void ReplaceWash(bool isOk)
    {
        if (isOk && propsData is { } piece) Requests.Ask<EquipWashReplaceResp>(new EquipWashReplaceReq { Id = piece.instanceID }, OnReplaceWashHandle);
    }

    private void OnReplaceWashHandle(EquipWashReplaceResp reply)
    {
        if (EquipModel.GetPropsByInstanceID(reply.Id) is not { } piece) return;
        // The new attributes have to be taken over before their list is emptied, or there would be
        // nothing left to take over.
        piece.RefreshWashAttribute(piece.NewWashPropertys);
        piece.RefreshNewWashAttribute([]);
        EquipModel.OnEquipWashReplace(reply.WashEquipLevel);
        Succeed();
    }
}
