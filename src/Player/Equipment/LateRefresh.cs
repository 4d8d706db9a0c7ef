using Zelk.Tweens;

namespace GameFramework;

/// <summary>Looks at some badges a moment after the last of many changes, as long as their feature is open.</summary>
internal sealed class LateRefresh(ModuleName module, Action refresh)
{
    private const float Patience = 0.05f;

    private Tween? waiting;

    public ModuleName Module => module;

    public void Request()
    {
        if (!ModuleUnlockSystem.IsModuleUnlocked(module)) return;
        waiting?.Kill();
        waiting = Tweening.After(Patience, refresh).Unscaled();
    }
}
