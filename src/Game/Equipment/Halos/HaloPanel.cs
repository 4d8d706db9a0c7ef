using System.Runtime.CompilerServices;
using Zelk.Controls;

namespace GameFramework;

/// <summary>What all worn pieces give together: a break-through that is bought, or a halo that grows with the work on them.</summary>
public sealed partial class HaloPanel : BaseUI
{
    private Button closeMask = null!;
    private Button closeCommonButton = null!;
    private Button closeBreakButton = null!;
    private SceneObject commonPanel = null!;
    private SceneObject breakPanel = null!;
    private BagOperateType curOperateType;

    /// <returns>The level of the halo that a kind of work feeds.</returns>
    public static int LevelOf(BagOperateType type) => type switch
    {
        BagOperateType.eUpgradeEquip => EquipModel.BreakHaloLevel,
        BagOperateType.eForging => EquipModel.ForgeHaloLevel,
        BagOperateType.eWash => EquipModel.WashHaloLevel,
        BagOperateType.eGemstone => EquipModel.InlayGemLevel,
        _ => 0,
    };

    public override void OnCreate()
    {
        closeMask.OnClick.AddListener(Close);
        closeCommonButton.OnClick.AddListener(Close);
        closeBreakButton.OnClick.AddListener(Close);
        CreateBreak();
        CreateCommon();
    }

    /// <param name="param">The kind of work.</param>
    public override void OnShow(ITuple param)
    {
        curOperateType = (BagOperateType)param[0]!;
        Refresh();
    }

    public override void OnLanguageChange() => Refresh();

    private void Refresh()
    {
        var isBreak = curOperateType == BagOperateType.eUpgradeEquip;
        breakPanel.SetActive(isBreak);
        commonPanel.SetActive(!isBreak);
        if (isBreak) RefreshBreakPanel();
        else RefreshCommonPanel();
    }
}
