using Zelk.Objects;

namespace Zelk.Tweens;

/// <summary>
/// A value on its way from where it is when the tween begins to a goal. Made by <see cref="Tweening"/>; runs by itself from the next
/// frame step on, never inside the call that made it.
/// </summary>
public abstract class Tween
{
    private Action? begin;
    private Action? step;
    private Action? end;
    private Action? loop;
    private ILiving? target;
    private float delay;
    private float waited;
    private int loopsDone;
    private bool hasBegun;

    internal Tween() => TweenRunner.Add(this);

    /// <summary>False once it ended, was killed, or lost its target.</summary>
    public bool IsActive { get; private set; } = true;

    public bool IsPaused { get; private set; }

    internal bool IsUnscaled { get; private set; }

    internal bool IsLate { get; private set; }

    internal ILiving? Target => target;

    private protected int Loops { get; private set; } = 1;

    private protected bool IsYoyo { get; private set; }

    /// <summary>Ends the tween silently when the target is destroyed, and lets <see cref="Tweening.Kill"/> find it.</summary>
    public Tween For(ILiving owner)
    {
        target = owner;
        return this;
    }

    /// <summary>Waits before each first round; joined parts of a sequence use it to start later than the others.</summary>
    public Tween Delay(float seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Runs on real frame time, also while the game is paused.</summary>
    public Tween Unscaled(bool isUnscaled = true)
    {
        IsUnscaled = isUnscaled;
        return this;
    }

    /// <summary>Steps after the late updates instead of after the updates.</summary>
    public Tween Late()
    {
        IsLate = true;
        return this;
    }

    /// <param name="count">How many rounds; -1 runs without end.</param>
    /// <param name="yoyo">Every second round runs backwards.</param>
    public Tween Repeat(int count, bool yoyo = false)
    {
        Loops = count;
        IsYoyo = yoyo;
        return this;
    }

    public Tween OnBegin(Action action)
    {
        begin += action;
        return this;
    }

    /// <summary>After each change of the value.</summary>
    public Tween OnStep(Action action)
    {
        step += action;
        return this;
    }

    /// <summary>At the end of each round.</summary>
    public Tween OnLoop(Action action)
    {
        loop += action;
        return this;
    }

    /// <summary>Once, after the last step. Not when killed.</summary>
    public Tween OnEnd(Action action)
    {
        end += action;
        return this;
    }

    public void Pause() => IsPaused = true;

    public void Play() => IsPaused = false;

    /// <summary>Stops where it is, without the end action. Harmless when it has ended.</summary>
    public void Kill() => IsActive = false;

    /// <summary>Jumps to the end and runs the end action. Harmless when it has ended; one without end just stops.</summary>
    public void Complete()
    {
        if (!IsActive) return;
        if (Loops < 0)
        {
            Kill();
            return;
        }
        Begin();
        if (!IsActive) return;
        CompleteRound();
        Step();
        Finish();
    }

    /// <summary>Takes the tween out of the frame's list; a sequence steps it from now on.</summary>
    internal void HandOver() => TweenRunner.Remove(this);

    /// <returns>The time left over after its end; negative while it still runs.</returns>
    internal float Advance(float seconds)
    {
        if (target is { IsDestroyed: true }) Kill();
        if (!IsActive) return seconds;
        if (IsPaused) return -1;
        if (waited < delay)
        {
            waited += seconds;
            if (waited < delay) return -1;
            seconds = waited - delay;
            waited = delay;
        }
        Begin();
        while (IsActive)
        {
            seconds = AdvanceRound(seconds);
            Step();
            if (!IsActive) return Math.Max(0, seconds);
            if (seconds < 0) return -1;
            loopsDone++;
            loop?.Invoke();
            if (!IsActive) return seconds;
            if (Loops >= 0 && loopsDone >= Loops)
            {
                Finish();
                return seconds;
            }
            StartRound(IsYoyo && loopsDone % 2 == 1);
            // A round without length would never leave this loop.
            if (seconds <= 0) return -1;
        }
        return Math.Max(0, seconds);
    }

    /// <summary>Makes the tween run again from its first start value, as a part of a sequence that repeats.</summary>
    internal void Rewind()
    {
        IsActive = true;
        loopsDone = 0;
        waited = 0;
        StartRound(false);
    }

    /// <summary>Reads the start value.</summary>
    private protected abstract void Capture();

    private protected abstract void StartRound(bool backwards);

    /// <returns>The time left over after the round's end; negative while it runs.</returns>
    private protected abstract float AdvanceRound(float seconds);

    private protected abstract void CompleteRound();

    private void Begin()
    {
        if (hasBegun) return;
        hasBegun = true;
        Capture();
        StartRound(false);
        begin?.Invoke();
    }

    private void Step() => step?.Invoke();

    private void Finish()
    {
        IsActive = false;
        end?.Invoke();
    }
}
