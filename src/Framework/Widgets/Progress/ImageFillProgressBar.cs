using Zelk.Canvases;

namespace GameFramework;

/// <summary>A bar for health, experience and the like: a picture that is filled as far as the value goes.</summary>
public sealed class ImageFillProgressBar : Component
{
    private readonly ProgressBarCoreLogic coreLogic = new();
    private Image image = null!;
    [Authored] private ProgressBarTransition transition;

    /// <summary>Seconds for the whole length of the bar.</summary>
    [Authored] private float speed = 0.5f;

    [Authored] private FillMethod fillMethod;
    [Authored] private int originHorizontal;
    [Authored] private int originVertical;
    [Authored] private int origin90;
    [Authored] private int origin360;

    /// <summary>Each time the bar was full and begins again.</summary>
    public event Action? Event_ReachMax;

    /// <summary>When a running bar has reached its value.</summary>
    public event Action? Event_TransitionFinish;

    /// <summary>What is shown. 2.5 runs through two whole rounds and on to the middle.</summary>
    public float Progress
    {
        get => image.FillAmount;
        set
        {
            EnsureCreated();
            coreLogic.Progress = value;
            if (transition == ProgressBarTransition.Instant) image.FillAmount = coreLogic.Progress;
        }
    }

    public bool IsTransitioning => coreLogic.IsTransitioning;

    /// <summary>Jumps there. A running bar must be stopped first.</summary>
    public void SetProgressInstant(float progress)
    {
        EnsureCreated();
        if (image.FillAmount == progress) return;
        coreLogic.SetProgressInstant(progress);
        image.FillAmount = progress;
    }

    /// <summary>Has the bar run on while the game is paused.</summary>
    public void SetIgnoreTimeScale(bool ignore) => coreLogic.SetIgnoreTimeScale(ignore);

    public void Stop() => coreLogic.Stop();

    protected override void OnCreated()
    {
        coreLogic.Initialize(transition, speed);
        coreLogic.SetProgressInstant(image.FillAmount);
        coreLogic.Event_ReachMax += () => Show(Event_ReachMax);
        coreLogic.Event_TransitionFinish += () => Show(Event_TransitionFinish);
        image.Kind = ImageKind.Filled;
        image.FillMethod = fillMethod;
        image.FillOrigin = fillMethod switch
        {
            FillMethod.Horizontal => originHorizontal,
            FillMethod.Vertical => originVertical,
            FillMethod.Radial90 => origin90,
            _ => origin360,
        };
    }

    protected override void OnUpdate()
    {
        if (coreLogic.IsTransitioning) image.FillAmount = coreLogic.Progress;
    }

    protected override void OnDestroyed() => coreLogic.Stop();

    private void Show(Action? told)
    {
        image.FillAmount = coreLogic.Progress;
        told?.Invoke();
    }
}
