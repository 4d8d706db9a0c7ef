using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Animation;

/// <summary>
/// Shows what a figure does. The game sets triggers named after states; it times its rules by the clips' lengths, never by this.
/// Names that the figure doesn't know are ignored.
/// </summary>
public sealed class Animator : Component
{
    private const float FadeSeconds = 0.1f;

    private readonly List<string> pending = [];
    private readonly Dictionary<string, bool> switches = [];
    private readonly Dictionary<string, float> speeds = [];
    private Puppet? puppet;
    private Clip? clip;
    private float time;

    /// <summary>Every clip with its length at speed 1.</summary>
    [Authored] public ClipSet Clips { get; set; } = ClipSet.Empty;

    /// <summary>The clip shown at each activation; the first one when there is none of that name.</summary>
    [Authored] public string Entry { get; set; } = "Idle";

    /// <summary>The name of the clip that is shown, empty if none is.</summary>
    public string CurrentState => clip?.Name ?? "";

    /// <summary>Asks for a state. The request waits until it is shown or reset.</summary>
    public void SetTrigger(string name)
    {
        pending.Remove(name);
        pending.Add(name);
    }

    public void ResetTrigger(string name) => pending.Remove(name);

    /// <summary>Switches a way of holding things: clips that have its name in theirs go before the plain ones.</summary>
    public void SetBool(string name, bool value) => switches[name] = value;

    /// <summary>"AttackSpeed" sets how fast the attack states are played; other names mean nothing.</summary>
    public void SetFloat(string name, float value) => speeds[name] = value;

    /// <summary>Shows the clip of exactly that name from its start.</summary>
    public void Play(string name)
    {
        if (Clips.Find(name) is { } found) Start(found);
    }

    protected override void OnEnabled()
    {
        if (Clips.Count == 0) return;
        pending.Clear();
        puppet ??= new Puppet(SceneObject, Clips);
        clip = Clips.Find(Entry) ?? Clips[0];
        time = 0;
        puppet.StartFade(0);
        puppet.Show(clip, 0, 0);
    }

    protected override void OnLateUpdate()
    {
        if (puppet == null || Clock.Delta <= 0) return;
        foreach (var name in pending)
            if (Choose(name) is { } wanted)
                Start(wanted);
        pending.Clear();
        if (clip == null) return;
        time += Clock.Delta * SpeedOf(clip);
        if (time >= clip.Seconds)
        {
            if (clip.Loops) time %= Math.Max(clip.Seconds, 1e-3f);
            else if (LoopAfter(clip) is { } loop) Start(loop);
            else time = clip.Seconds;
        }
        puppet.Show(clip, time, Clock.Delta);
    }

    private void Start(Clip wanted)
    {
        // A state that is asked for again goes on when it loops, and starts anew otherwise.
        if (wanted == clip && wanted.Loops) return;
        puppet?.StartFade(FadeSeconds);
        (clip, time) = (wanted, 0);
    }

    private Clip? Choose(string state)
    {
        foreach (var (name, isOn) in switches)
            if (isOn && Clips.Find(name, state) is { } special)
                return special;
        return Clips.Find(state);
    }

    // Who has come in stands there; skills wind up and then go on until they are ended.
    private Clip? LoopAfter(Clip done)
    {
        const string Prev = "Prev";
        if (done.Name == "Born") return Choose(Entry);
        return done.Name.Contains("Skill", StringComparison.Ordinal) && done.Name.EndsWith(Prev, StringComparison.Ordinal)
            ? loops.TryGetValue(done, out var known) ? known : loops[done] = Clips.Find(done.Name[..^Prev.Length] + "Loop")
            : null;
    }

    private readonly Dictionary<Clip, Clip?> loops = [];

    private float SpeedOf(Clip shown) =>
        shown.Name.Contains("Attack", StringComparison.Ordinal) && speeds.TryGetValue("AttackSpeed", out var speed) ? speed : 1;
}
