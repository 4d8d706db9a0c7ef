using Zelk.Controls;

namespace GameFramework;

/// <summary>The base of the treasury's views.</summary>
public abstract class TreasuryInnerBaseItem : BindableBehaviour
{
    /// <summary>Each time it is brought onto a row.</summary>
    public virtual void RefreshItem(Treasury_Treasury tableData) { }

    /// <summary>Once.</summary>
    protected virtual void OnCreate() { }

    protected sealed override void OnCreated() => OnCreate();

    /// <summary>Has a button open something, or say what it takes until then.</summary>
    protected static void LeadTo(Button button, ModuleName module, Action open) => button.OnClick.AddListener(() =>
    {
        if (ModuleUnlockSystem.IsModuleUnlockAndTips(module)) open();
    });
}
