using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Animation;

/// <summary>Plays one clip at a time on the objects below it, and then lets them be: shakes of a camera, markers, signs.</summary>
public sealed class ClipPlayer : Component
{
    private Puppet? puppet;
    private Clip? clip;
    private float time;

    [Authored] public ClipSet Clips { get; set; } = ClipSet.Empty;

    /// <summary>Played at each activation; empty for none.</summary>
    [Authored] public string Entry { get; set; } = "";

    /// <summary>Goes on while the game is paused.</summary>
    [Authored] public bool IsUnscaled { get; set; }

    public bool IsPlaying => clip != null;

    /// <summary>Starts a clip from its beginning; an unknown name does nothing.</summary>
    public void Play(string name)
    {
        if (Clips.Find(name) is not { } found) return;
        puppet ??= new Puppet(SceneObject, Clips);
        (clip, time) = (found, 0);
        puppet.Show(clip, 0, 0);
    }

    /// <summary>Ends the clip and puts everything back.</summary>
    public void Stop()
    {
        clip = null;
        puppet?.Reset();
    }

    protected override void OnEnabled()
    {
        if (Entry.Length > 0) Play(Entry);
    }

    protected override void OnDisabled() => Stop();

    protected override void OnLateUpdate()
    {
        var delta = IsUnscaled ? Clock.UnscaledDelta : Clock.Delta;
        if (clip == null || puppet == null || delta <= 0) return;
        time += delta;
        if (clip.Loops) time %= Math.Max(clip.Seconds, 1e-3f);
        puppet.Show(clip, Math.Min(time, clip.Seconds), 0);
        // Held last pictures stay as they are.
        if (!clip.Loops && time >= clip.Seconds) clip = null;
    }
}
