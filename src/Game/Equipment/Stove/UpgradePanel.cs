/*
 * Raises the selected piece by one level through a server request and draws its current and next
 * level side by side. A press on the operate button runs OnUpgrade, which lets IsMissingAndTips
 * look for an obstacle and asks the server only when there is none. OnUpgraded then writes the
 * reply into the local piece and ends with Succeed. Refresh draws the whole panel from propsData
 * alone.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>Raises a piece by a level, never above the player's own.</summary>
public sealed class UpgradePanel : StovePanelBase
{
    private const int HighestLevel = 1080116;
    private const int RaisePlayerFirst = 1000033;

    private StoveAttrItem curAttrItem = null!;
    private StoveAttrItem nextAttrItem = null!;
    private StoveAttrItem levelItem = null!;
    private SceneObject upgradeObj = null!;
    private Image levelArrow = null!;
    private SceneObject costs = null!;
    private Button operateButton = null!;

    protected override BagOperateType bagOperateType => BagOperateType.eUpgradeEquip;

    protected override string Badge => RedDotDefine.StoveUIUpgrade;

    public void OnUpgrade()
    {
        if (propsData is { GetUpgradeTbl: not null } piece && !IsMissingAndTips())
            Requests.Ask<EquipLevelUpResp>(new EquipLevelUpReq { Id = piece.instanceID }, OnUpgraded);
    }

    /// <summary>Tells what the next level lacks, if anything.</summary>
    public bool IsMissingAndTips()
    {
        // A piece without an upgrade row gives false too, so false alone doesn't mean that it can
        // be raised; OnUpgrade tests for the row itself.
        if (propsData is not { GetUpgradeTbl: { } cost } piece) return false;
        // Only the first obstacle is told, so the order counts: no next level, then IsMax, then
        // the material, then gold. With both material and gold short, the player hears of the
        // material.
        if (piece.NextLevelUpgradeAttributeData == null) TipsUIManager.ShowByTextID(HighestLevel);
        else if (piece.IsMax) TipsUIManager.ShowByTextID(RaisePlayerFirst);
        else if (!GameDataUtil.CheckPropsIsEnough(cost.CardCost, cost.CardNum)) TipsUIManager.ShowPropsNotEnoughTips(cost.CardCost);
        else if (UserInfoModel.Gold < cost.CoinCost) TipsUIManager.ShowByTextID(NotEnoughGold);
        else return false;
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        operateButton.OnClick.AddListener(OnUpgrade);
        RedDotManager.Register(RedDotDefine.EquipBreak, HaloButton.SceneObject, false);
    }

    protected override void Refresh()
    {
        upgradeObj.SetActive(propsData != null);
        operateButton.SceneObject.SetActive(propsData != null);
        if (propsData is not { UpgradeAttributeData: { } current } piece) return;
        var next = piece.NextLevelUpgradeAttributeData;
        curAttrItem.Init(current);
        // A piece at level 9 shows Lv.9 and Lv.10; without a next level the right side is left
        // empty.
        levelItem.Init($"Lv.{piece.Level}", next == null ? "" : $"Lv.{piece.Level + 1}");
        levelArrow.SceneObject.SetActive(next != null);
        nextAttrItem.SceneObject.SetActive(next != null);
        reachMaxText?.SceneObject.SetActive(next == null);
        costs.SetActive(next != null);
        // It still says why when it is pressed.
        operateButton.GetComponent<SetGrayMat>()!.SetGray(next == null);
        if (next != null) nextAttrItem.Init(next);
        if (piece.GetUpgradeTbl is not { } cost) return;
        SetCostProps1Color(cost.CardCost, cost.CardNum);
        SetCostProps2Color((int)Currency.Gold, cost.CoinCost);
    }

    private void OnUpgraded(EquipLevelUpResp reply)
    {
        // The piece is found by the id in the reply and not through propsData, so the right one is
        // updated even if the selection has changed meanwhile.
        EquipModel.GetPropsByInstanceID(reply.Equip.Id)?.UpdateData(reply.Equip);
        EquipModel.EquipUpgrade();
        Succeed();
    }
}
