using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Dims a feature's button and hangs a lock on it until the feature opens.</summary>
public sealed class ModuleLockItem : BindableBehaviour
{
    private const float LockedAlpha = 0.5f;

    private Image? image;
    private Label? text;
    private Image? lockImage;

    [Authored] public ModuleName moduleName;

    public void Refresh(ModuleName module)
    {
        var isUnlocked = ModuleUnlockSystem.IsModuleUnlocked(moduleName);
        var alpha = isUnlocked ? 1 : LockedAlpha;
        lockImage?.SceneObject.SetActive(!isUnlocked);
        image?.SetAlpha(alpha);
        text?.SetAlpha(alpha);
    }

    protected override void OnCreated() => ModuleUnlockSystem.ModuleUnlockedEvent += Refresh;

    // Another player may have signed in meanwhile.
    protected override void OnEnabled() => Refresh(moduleName);

    protected override void OnDestroyed() => ModuleUnlockSystem.ModuleUnlockedEvent -= Refresh;
}
