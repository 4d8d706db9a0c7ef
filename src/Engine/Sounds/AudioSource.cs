using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Sounds;

/// <summary>Plays one clip at a time, and short ones over it. It goes on while the game is paused.</summary>
public sealed class AudioSource : Component
{
    private AudioClip? playing;
    private float startTime;
    private float pauseTime;

    /// <summary>Set by the window.</summary>
    public static ISoundOutput? Output { get; set; }

    /// <summary>What <see cref="Play"/> starts; a clip that plays already goes on.</summary>
    [Authored] public AudioClip? Clip { get; set; }

    [Authored] public bool Loop { get; set; }

    [Authored] public float Volume { get; set { field = Math.Clamp(value, 0, 1); Output?.Adjust(this); } } = 1;

    [Authored] public bool Mute { get; set { field = value; Output?.Adjust(this); } }

    /// <summary>Holds the clip where it is. Playing anew ends the pause.</summary>
    public bool IsPaused
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value) pauseTime = Clock.UnscaledTime;
            else startTime += Clock.UnscaledTime - pauseTime;
            Output?.Adjust(this);
        }
    }

    /// <summary>What is to be heard, from 0 to 1.</summary>
    public float Loudness => Mute ? 0 : Volume;

    /// <summary>False while paused, and once a clip that does not loop has come to its end.</summary>
    public bool IsPlaying => playing != null && !IsPaused && (Loop || Clock.UnscaledTime - startTime < playing.Length);

    public void Play()
    {
        Stop();
        playing = Clip;
        startTime = Clock.UnscaledTime;
        if (playing != null) Output?.Play(this);
    }

    public void Stop()
    {
        if (playing != null) Output?.Stop(this);
        playing = null;
        IsPaused = false;
    }

    public void PlayOneShot(AudioClip clip) => Output?.PlayOnce(this, clip);

    protected override void OnDisabled() => Stop();
}
