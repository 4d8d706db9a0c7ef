/*
 * Plays a list of steps, each a list of parts that run side by side. The base class calls
 * StartRound before each round and then AdvanceRound, which gives every part of the current step
 * the same time and passes on what is left to the next step. Tweens given to a sequence are taken
 * from the runner, so only the sequence steps them.
 */
namespace Zelk.Tweens;

/// <summary>
/// Tweens, waits and actions one after another. A step begins when the one before it has ended; parts joined to a step run with it.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly List<List<Part>> steps = [];
    private int current;

    internal Sequence() { }

    public Sequence Append(Tween tween) => AddStep(new(tween));

    /// <summary>Makes the tween only when its turn comes, for goals that are not known before.</summary>
    public Sequence Append(Func<Tween> make) => AddStep(new(make));

    public Sequence Append(Action action) => AddStep(new(action));

    public Sequence Wait(float seconds) => AddStep(new(new Span(seconds)));

    /// <summary>Runs together with the step added last.</summary>
    public Sequence Join(Tween tween)
    {
        // Without a step to join, the tween becomes the first step.
        if (steps.Count == 0) return Append(tween);
        tween.HandOver();
        steps[^1].Add(new(tween));
        return this;
    }

    private protected override void Capture() { }

    private protected override void StartRound(bool backwards)
    {
        // The direction is ignored: the steps of a yoyo round run in the same order as any other.
        current = 0;
        foreach (var step in steps)
            foreach (var part in step)
                part.Rewind();
    }

    private protected override float AdvanceRound(float seconds)
    {
        while (current < steps.Count)
        {
            var left = seconds;
            var isRunning = false;
            var step = steps[current];
            for (var i = 0; i < step.Count; i++)
            {
                var rest = step[i].Advance(seconds);
                // An action or callback may have killed the sequence, and then nothing further may
                // run.
                if (!IsActive) return 0;
                isRunning |= rest < 0;
                // The longest part decides what the next step gets: parts that leave 0.3 and 0.1
                // seconds pass on 0.1.
                left = Math.Min(left, rest);
            }
            if (isRunning) return -1;
            current++;
            seconds = left;
        }
        return seconds;
    }

    private protected override void CompleteRound()
    {
        // Begins at the current step, where parts that are done skip themselves.
        for (; current < steps.Count && IsActive; current++)
            foreach (var part in steps[current])
                part.Complete();
    }

    private Sequence AddStep(Part part)
    {
        part.Tween?.HandOver();
        steps.Add([part]);
        return this;
    }

    private sealed class Part
    {
        private readonly Func<Tween>? make;
        private readonly Action? action;
        /// <summary>
        /// Set before an action runs, so that an action that completes its own sequence isn't run
        /// twice.
        /// </summary>
        private bool isDone;

        public Part(Tween tween) => Tween = tween;

        public Part(Func<Tween> make) => this.make = make;

        public Part(Action action) => this.action = action;

        public Tween? Tween { get; private set; }

        public void Rewind()
        {
            isDone = false;
            // Forgets the made tween, so that the next round makes a new one for its new goal.
            if (make != null) Tween = null;
            else Tween?.Rewind();
        }

        public float Advance(float seconds)
        {
            if (isDone) return seconds;
            if (action != null)
            {
                isDone = true;
                action();
                return seconds;
            }
            Make();
            var left = Tween!.Advance(seconds);
            // A killed tween returns its time unused and so counts as done, while a paused one
            // returns -1 and holds up the step.
            isDone = left >= 0;
            return left;
        }

        public void Complete()
        {
            if (isDone) return;
            isDone = true;
            action?.Invoke();
            if (action != null) return;
            Make();
            Tween!.Complete();
        }

        private void Make()
        {
            if (Tween != null) return;
            Tween = make!();
            // The new tween put itself on the runner's list when it was made, and would be stepped
            // twice if it stayed there.
            Tween.HandOver();
        }
    }

    private sealed class Span(float seconds) : Tween
    {
        private float elapsed;

        private protected override void Capture() { }

        private protected override void StartRound(bool backwards) => elapsed = 0;

        /// <summary>
        /// Negative until the wait is over: 0.3 seconds more after 0.9 of a 1 second wait leave
        /// 0.2.
        /// </summary>
        private protected override float AdvanceRound(float passed) => (elapsed += passed) - seconds;

        private protected override void CompleteRound() { }
    }
}
