using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Sounds;

/// <summary>Plays one clip at a time, and short ones over it. It goes on while the game is paused.</summary>
public sealed class AudioSource : Component
{
    private float startTime;
    private bool isPlaying;

    /// <summary>Set by the window.</summary>
    public static ISoundOutput? Output { get; set; }

    [Authored] public AudioClip? Clip { get; set; }

    [Authored] public bool Loop { get; set; }

    [Authored] public float Volume { get; set { field = Math.Clamp(value, 0, 1); Output?.Adjust(this); } } = 1;

    [Authored] public bool Mute { get; set { field = value; Output?.Adjust(this); } }

    /// <summary>What is to be heard, from 0 to 1.</summary>
    public float Loudness => Mute ? 0 : Volume;

    public bool IsPlaying => isPlaying && Clip != null && (Loop || Clock.UnscaledTime - startTime < Clip.Length);

    public void Play()
    {
        startTime = Clock.UnscaledTime;
        isPlaying = Clip != null;
        if (isPlaying) Output?.Play(this);
    }

    public void Stop()
    {
        if (isPlaying) Output?.Stop(this);
        isPlaying = false;
    }

    public void PlayOneShot(AudioClip clip)
    {
        if (Loudness > 0) Output?.PlayOnce(clip, Loudness);
    }

    protected override void OnDisabled() => Stop();
}
