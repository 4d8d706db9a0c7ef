using Com.Zelk.Protocol;
using Zelk.Texts;
using ItemType = Zelk.Tables.ItemType;

namespace GameFramework;

/// <summary>A reward that shows whether it can be claimed, was claimed, or is still locked.</summary>
public class PropsRewardItem : PropsCountItem
{
    // Lies on a badge, its parent.
    private Label levelText = null!;
    private SceneObject canGetStatusObj = null!;
    private SceneObject gotStatusObj = null!;
    private SceneObject? selectStatusObj;
    private SceneObject? lockObj;
    private SceneObject? particleObj;
    private SceneObject? adObj;

    /// <summary>Shows no lock on what can't be claimed yet.</summary>
    [Authored] public bool IsIgnoreLock { get; set; } = true;

    /// <summary>Marks the chosen one; screens that have a choice switch it.</summary>
    public SceneObject? SelectStatusObj => selectStatusObj;

    public new PropsRewardData? Data { get => base.Data as PropsRewardData; set => Show(value); }

    public override void Refresh()
    {
        base.Refresh();
        if (Data is not { } data) return;
        var hasLevel = data.PropType is ItemType.Equip or ItemType.Pet;
        levelText.SceneObject.Parent!.SetActive(hasLevel);
        levelText.Text = "Lv:1";
        CountText?.SceneObject.SetActive(!hasLevel);
        CountText?.SetText($"{data.count}");
        var canReceive = data.status == ReceiveAwardStatus.CanReceive;
        canGetStatusObj.SetActive(canReceive);
        particleObj?.SetActive(canReceive);
        gotStatusObj.SetActive(data.status == ReceiveAwardStatus.Received);
        lockObj?.SetActive(!IsIgnoreLock && data.status is not (ReceiveAwardStatus.CanReceive or ReceiveAwardStatus.Received or ReceiveAwardStatus.Unlock));
    }

    /// <summary>Says that a video brings the reward.</summary>
    public void RefreshAdTip(bool visible) => adObj?.SetActive(visible);
}
