using Zelk.Animation;

namespace GameFramework;

/// <summary>Has the hero's figure show what it does.</summary>
public sealed class MowPlayerAnimator : Component
{
    private Animator? animator;

    public void SetAnimator(Animator animator) => this.animator = animator;

    public void OnPlayAnimation(string trigger) => animator?.SetTrigger(trigger);
}
