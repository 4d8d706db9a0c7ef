using Zelk.Controls;

namespace GameFramework;

/// <summary>Lays a hint over the game's screens for each step of the tutorial, often with a key where the real one lies.</summary>
public sealed class GuideUI : BaseUI
{
    private static readonly Debug logger = new("引导");

    private readonly Dictionary<int, SceneObject> stepObjects = [];
    private SceneObject mainStageBattleGuideHand = null!;
    private Button resumeBattleButton = null!;
    private int currentStepID;

    /// <summary>Whether there is anything to show for a step.</summary>
    public static bool HasStep(int stepID) =>
        AssetSystem.Load<SceneObject>(nameof(GuideUI)) is { } template && template.FindInTree(stepID.ToString()) != null;

    public override void OnCreate()
    {
        resumeBattleButton.OnClick.AddListener(static () =>
        {
            GuideSystem.ResumeUncompleteBattle();
            MainStageModel.ConfirmResumeBattle(true);
        });
        foreach (var group in Transform.Children)
            foreach (var step in group.Children)
            {
                if (!int.TryParse(step.SceneObject.Name, out var id)) continue;
                stepObjects[id] = step.SceneObject;
                step.SceneObject.SetActive(false);
            }
    }

    /// <returns>What a step has the player press, if anything.</returns>
    public GuideKey? GetKey(int stepID) => stepObjects.GetValueOrDefault(stepID)?.GetComponentInTree<GuideKey>(includeInactive: true);

    public void ShowStep(int stepID)
    {
        HideCurrentStep();
        currentStepID = stepID;
        // A story shows it when it is told.
        if (!UISystem.IsOpen<StoryUI>()) SetCurrent(true, "显示引导: ");
    }

    /// <summary>Gives way to a screen above; the step stays the same.</summary>
    public void HideCurrentStep() => SetCurrent(false, "隐藏当前引导: ");

    public void ShowCurrentStep() => SetCurrent(true, "显示当前引导: ");

    public void HideMainStageBattleGuideHand() => mainStageBattleGuideHand.SetActive(false);

    /// <summary>Passes over what is left of the section.</summary>
    public void CompleteCurrentGuide() => GuideSystem.FinishCurrentGuide();

    private void SetCurrent(bool isShown, string log)
    {
        if (!stepObjects.TryGetValue(currentStepID, out var step) || step.IsActive == isShown) return;
        logger.I(log + currentStepID);
        step.SetActive(isShown);
    }
}
