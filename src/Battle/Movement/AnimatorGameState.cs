namespace GameFramework;

/// <summary>One state of a unit's figure: what may follow it, how fast it goes, and what comes after its time.</summary>
public sealed class AnimatorGameState(string animationName, string[] switchEnableAnimationStates)
{
    public string AnimationName { get; } = animationName;

    /// <summary>1 is the clip's own pace.</summary>
    public float RuntimeSpeed { get; set; } = 1;

    /// <summary>What was to come after the state; it is dropped when another state begins.</summary>
    public ActionManager ActionManager { get; } = new();

    /// <summary>Comes when its time is over; none for a state without an end.</summary>
    public Action? End { get; set; }

    public bool CanSwitchTo(string name) => Array.IndexOf(switchEnableAnimationStates, name) >= 0;
}
