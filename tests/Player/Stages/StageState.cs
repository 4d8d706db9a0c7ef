/*
 * Turns the unlocked stage, the achieved chapter and the open modules into comparable lines,
 * leaving out ModuleName.None, which is no real module.
 */
using GameFramework;

namespace Zelk.Client.Tests;

internal sealed class StageState : IFeatureState
{
    public IEnumerable<string> Describe() =>
    [
        $"stage {MainStageModel.UnlockedStageID}-{MainStageModel.UnlockedSubStageID} {MainStageModel.AchievedChapterID}",
        .. Enum.GetValues<ModuleName>().Where(module => module != ModuleName.None && ModuleUnlockSystem.IsModuleUnlocked(module)).Select(module => $"open {module}"),
    ];
}
