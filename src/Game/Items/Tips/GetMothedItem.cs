/*
 * Shows one feature by name, with a button that leads to it. RefreshItem stores the feature's row,
 * and the tap handler works from that row, so a tap does nothing while none is found.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A feature that gives an item, and the way there.</summary>
public sealed class GetMothedItem : BindableBehaviour
{
    private const int GoTo = 1080421;

    private Label mothedName = null!;
    private Button goButton = null!;
    private ModuleUnlockTableData? functionTableData;

    /// <summary>The player is on the way.</summary>
    public event Action? Event_OnClickGo;

    /// <param name="mothedID">The feature.</param>
    public void RefreshItem(int mothedID)
    {
        functionTableData = TableDataSystem.GetSingleModuleUnlockTableData(mothedID);
        if (functionTableData != null) TextSystem.SetText(mothedName, functionTableData.NameTextID);
        goButton.SceneObject.SetActive(GotoTargetFunction.CanGoto((ModuleName)mothedID));
    }

    protected override void OnCreated() => goButton.OnClick.AddListener(OnClickGo);

    private void OnClickGo()
    {
        if (functionTableData is not { } feature || ModuleUnlockSystem.IsModuleLockedAndTips((ModuleName)feature.ID)) return;
        TipsUIManager.Show(TextSystem.GetText(GoTo) + TextSystem.GetText(feature.NameTextID));
        // Raised before the trip starts, so that an owner that closes on this event, as PropsTips
        // does, has closed by the time GotoByFunction runs.
        Event_OnClickGo.Raise();
        GotoTargetFunction.GotoByFunction(feature.ID);
    }
}
