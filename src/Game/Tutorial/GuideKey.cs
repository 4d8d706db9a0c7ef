using Common.Util;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Objects;

namespace GameFramework;

/// <summary>A key of the tutorial. It lies over a real control, wherever that is, and presses it.</summary>
public sealed class GuideKey : Component
{
    // A screen may still open. What doesn't come then won't come at all.
    private const float Patience = 4;

    private float waited;

    /// <summary>Where to find the control: its panel's name and its own.</summary>
    [Authored] public string[] Control { get; set; } = [];

    /// <summary>The control is there to be pressed.</summary>
    public bool IsShown => GetComponent<CanvasGroup>() is { BlocksRaycasts: true };

    protected override void OnCreated() => GetComponent<Button>()!.OnClick.AddListener(Press);

    protected override void OnEnabled()
    {
        waited = 0;
        Follow(Find());
    }

    protected override void OnUpdate()
    {
        var control = Find();
        Follow(control);
        waited = control == null ? waited + Clock.UnscaledDelta : 0;
        // Nobody is kept in a lesson that can't go on.
        if (waited > Patience) GuideSystem.FinishCurrentGuide();
    }

    private void Press()
    {
        if (Find() is not { } control) return;
        if (control.SceneObject.GetComponent<ToggleButton>() is { } toggle) toggle.IsOn = true;
        else control.SceneObject.GetComponent<Button>()?.Click();
        GuideSystem.NextStep();
    }

    private void Follow(RectTransform? control)
    {
        var look = GetComponent<CanvasGroup>()!;
        (look.Alpha, look.BlocksRaycasts) = control == null ? (0, false) : (1, true);
        if (control == null) return;
        var (place, bounds) = ((RectTransform)Transform, CanvasSpace.BoundsOf(control));
        (place.Position, place.Size) = (new(bounds.Center, 0), bounds.Size);
    }

    private RectTransform? Find()
    {
        foreach (var panel in All<BaseUI>.Running)
            if (Control is [var screen, var name] && panel.Name == screen && TransformUtil.RecursiveFindChild(panel.Transform, name) is RectTransform { SceneObject.IsActiveInTree: true } control)
                return control;
        return null;
    }
}
