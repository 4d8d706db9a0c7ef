/*
 * Fills a large tip with one piece of equipment and passes the presses of its two buttons on to
 * the listeners. Show has the base hook up the buttons, then draws the header, the comparison and
 * the sections from the piece that it keeps; RefreshButton and Answer read that same piece later.
 * Closing gives the sections back to the pools that all tips share.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>Shows all about a piece of equipment.</summary>
public sealed class PropsEquipTips : PropsTipsBase
{
    private readonly EquipSections sections = new();
    private Label equipScore = null!;
    private Label equipType = null!;
    private PropsEquipItem equipItem = null!;
    private EquipComparison? compareObj;
    private PropsEquipData? propsEquipData;
    private bool showButton;

    public event Action? Event_OnClose;

    public event Action<PropsEquipData>? Event_OnLeftButton;

    public event Action<PropsEquipData>? Event_OnRightButton;

    /// <summary>Fills the tip, which the caller has just made active.</summary>
    public void Show(PropsEquipData data, bool showButton)
    {
        InitPanel();
        this.showButton = showButton;
        // The base holds the piece as bag data and this class as equipment, so both fields have to
        // change together.
        propsData = propsEquipData = data;
        equipItem.Data = data;
        propsName.Text = data.Name;
        EquipSections.ShowPower(equipScore, data);
        equipType.Text = data.EquipTypeName;
        compareObj?.Show(data);
        sections.Show(tipsItemParent, data);
        desc.Text = data.Des;
        RefreshButton();
        qualityImg.Color = data.QualityColor;
    }

    public override void RefreshButton()
    {
        // Without the caller's consent or an instance id both buttons are hidden. A worn piece
        // keeps only the left one, under another caption.
        var isOwned = showButton && propsEquipData is { instanceID: not 0 };
        var isWorn = propsEquipData is { isWorn: true };
        SetButton(leftButton, isOwned, isWorn ? 1080428 : 1080512);
        SetButton(rightButton, isOwned && !isWorn, 1080521);
        buttonParent.SceneObject.SetActive(isOwned);
    }

    public override void OnClickLeftButton() => Answer(Event_OnLeftButton);

    public override void OnClickRightButton() => Answer(Event_OnRightButton);

    /// <summary>Acts as if the right button had been pressed.</summary>
    public void GuideWearEquip() => OnClickRightButton();

    public override void OnClickCloseButton()
    {
        base.OnClickCloseButton();
        sections.Clear();
    }

    private void Answer(Action<PropsEquipData>? told)
    {
        // GuideWearEquip comes through here as well, so it too does nothing when the tip was shown
        // without buttons.
        if (!showButton || propsEquipData == null) return;
        // The listeners of the button get the piece first, and only then does Event_OnClose go
        // out.
        told?.Invoke(propsEquipData);
        Event_OnClose.Raise();
    }
}
