using Zelk.Sounds;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>One audio source that plays rows of the sound table and fades between them.</summary>
public sealed class GameAudioSource : BindableBehaviour
{
    private Tween? fade;
    private float volume = 1;

    // The share of the volume that a fade has reached: players may turn the volume meanwhile.
    private float share = 1;

    /// <summary>The row being played.</summary>
    public SoundTableData? Data { get; private set; }

    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            Source.Volume = volume * share;
        }
    }

    public bool Mute { get => Source.Mute; set => Source.Mute = value; }

    /// <summary>The clip that plays, or was played last.</summary>
    public string? ClipName => Source.Clip?.Name;

    private AudioSource Source => GetComponent<AudioSource>() ?? SceneObject.AddComponent<AudioSource>();

    /// <param name="data">Names the clip and whether it loops.</param>
    /// <param name="fadeInTime">Seconds from silence to the volume.</param>
    public void Play(SoundTableData data, float fadeInTime)
    {
        Data = data;
        Play(data.AssetName ?? "", data.SoundType == 1);
        Fade(0, 1, fadeInTime);
    }

    public void Play(string assetName, bool loop)
    {
        Source.Clip = AssetSystem.Load<AudioClip>(assetName);
        Source.Loop = loop;
        Source.Play();
    }

    public void PlayOneShot(SoundTableData data) => PlayOneShot(data.AssetName ?? "");

    /// <summary>Plays once over whatever the source is playing.</summary>
    public void PlayOneShot(string assetName)
    {
        if (AssetSystem.Load<AudioClip>(assetName) is { } clip) Source.PlayOneShot(clip);
    }

    /// <summary>Fades the present track out and the next one in, each in half the time.</summary>
    public void Switch(SoundTableData data, float fadeInTime) => Fade(share, 0, fadeInTime / 2, () => Play(data, fadeInTime / 2));

    public void Stop(float fadeOutTime) => Fade(share, 0, fadeOutTime, () =>
    {
        Source.Stop();
        Source.Clip = null;
        Fade(1, 1, 0);
    });

    /// <returns>Whether a track that does not loop has ended.</returns>
    public bool CheckFinished() => !Source.IsPlaying && Data?.SoundType != 1;

    private void Fade(float from, float to, float seconds, Action? end = null)
    {
        fade?.Kill();
        Set(seconds > 0 ? from : to);
        if (seconds <= 0)
        {
            end?.Invoke();
            return;
        }
        fade = Tweening.To(() => share, Set, to, seconds).Unscaled().For(this);
        if (end != null) fade.OnEnd(end);

        void Set(float value)
        {
            share = value;
            Volume = volume;
        }
    }
}
