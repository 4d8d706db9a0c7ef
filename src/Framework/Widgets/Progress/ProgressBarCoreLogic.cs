using Zelk.Tweens;

namespace GameFramework;

/// <summary>Brings a bar's value to where it should be. What lies above 1 are whole rounds: full, empty again, and on.</summary>
public sealed class ProgressBarCoreLogic
{
    // Every blow moves a bar.
    private readonly Func<float> read;
    private readonly Action<float> write;
    private readonly Action endRound;
    private readonly Action end;
    private float progress;
    private int overflowCount;
    private float transitionEndValue;
    private bool ignoreTimeScale;
    private Tween? tweener;

    public ProgressBarCoreLogic() =>
        (read, write, endRound, end) = (() => progress, value => progress = value, OverflowTransitionComplete, TransitionComplete);

    /// <summary>After each whole round, with the bar empty again.</summary>
    public event Action? Event_ReachMax;

    public event Action? Event_TransitionFinish;

    public ProgressBarTransition Transition { get; set; }

    /// <summary>Seconds for the whole length of the bar.</summary>
    public float Speed { get; set; }

    public bool IsTransitioning { get; private set; }

    /// <summary>What the bar shows now. Setting it begins the way there; the same goal again changes nothing.</summary>
    public float Progress
    {
        get => progress;
        set
        {
            if (Transition == ProgressBarTransition.Instant)
            {
                SetProgressInstant(value);
                return;
            }
            var cycles = value > 1 ? (int)value : 0;
            value -= cycles;
            if (transitionEndValue == value && overflowCount == cycles) return;
            (transitionEndValue, overflowCount) = (value, cycles);
            StartTransition();
        }
    }

    public void Initialize(ProgressBarTransition transition, float speed) => (Transition, Speed) = (transition, speed);

    public void SetProgressInstant(float value) => progress = transitionEndValue = value;

    public void SetIgnoreTimeScale(bool ignore) => ignoreTimeScale = ignore;

    /// <summary>Stays where it is.</summary>
    public void Stop()
    {
        tweener?.Kill();
        IsTransitioning = false;
    }

    private void StartTransition()
    {
        tweener?.Kill();
        IsTransitioning = true;
        var isRound = overflowCount >= 1;
        var goal = isRound ? 1 : transitionEndValue;
        tweener = Tweening.To(read, write, goal, Speed * Math.Abs(goal - progress))
            .Ease(Ease.Linear).Unscaled(ignoreTimeScale).OnEnd(isRound ? endRound : end);
    }

    private void OverflowTransitionComplete()
    {
        progress = 0;
        overflowCount--;
        Event_ReachMax.Raise();
        StartTransition();
    }

    private void TransitionComplete()
    {
        IsTransitioning = false;
        Event_TransitionFinish.Raise();
    }
}
