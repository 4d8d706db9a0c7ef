/*
 * Draws one talent by its state and opens the confirmation when it is tapped. The refresh keeps
 * the data and the callback, which OnSelfBtnClick passes on to MowTalentConfirmUI.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A talent: grey while locked, dim while it can be learnt, bright once it counts.</summary>
public sealed class MowTalentButtonItem : BindableBehaviour
{
    private const int Normal = 1;

    private static readonly Color Dim = new(0.5f, 0.5f, 0.5f);

    private SceneObject? line;
    private Image icon = null!;
    private Label? addValue;
    private Label? addRate;
    private SceneObject? multipleBg;
    private MowTalentData? mowTalentData;
    private Action<int>? cb;

    public void OnRefreshMowTalentButtonItemUI(MowTalentData data, Action<int> callback, bool isTalentSpecialActive)
    {
        // The row may be filled before its own creation has run, and the controls below are needed
        // now.
        EnsureCreated();
        (mowTalentData, cb) = (data, callback);
        if (!TableDataSystem.TryGetSingleMowTalentTableData(data.Id, out var row)) return;
        GetComponent<SetGrayMat>()?.SetGray(data.State == 0);
        icon.Color = data.State == MowTalentModel.Active ? Color.White : Dim;
        // Values, line and multiplier background belong to normal talents; others are done once
        // the icon is coloured.
        if (row.Type != Normal) return;
        foreach (var label in (Label?[])[addValue, addRate])
            if (label != null) label.Color = icon.Color;
        addValue?.SetText($"+{row.Attribute.count}");
        addRate?.SetText($"x{row.Multiply}");
        line?.SetActive(data.State == MowTalentModel.Active);
        multipleBg?.SetActive(isTalentSpecialActive);
    }

    protected override void OnCreated() => GetComponent<Button>()!.OnClick.AddListener(OnSelfBtnClick);

    private void OnSelfBtnClick()
    {
        // Locked talents open the window as well, since it tells why they are locked. An active
        // talent, or a button not yet filled, does nothing.
        if (mowTalentData is { State: not MowTalentModel.Active } data) UISystem.Show<MowTalentConfirmUI>()?.SetContent(data, cb);
    }
}
