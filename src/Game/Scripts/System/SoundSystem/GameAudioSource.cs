using Zelk.Sounds;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>One audio source that plays rows of the sound table and fades between them.</summary>
public sealed class GameAudioSource : BindableBehaviour
{
    private Tween? fade;

    /// <summary>The row being played.</summary>
    public SoundTableData? Data { get; private set; }

    public float Volume { get => Source.Volume; set => Source.Volume = value; }

    public bool Mute { get => Source.Mute; set => Source.Mute = value; }

    /// <summary>The clip that plays, or was played last.</summary>
    public string? ClipName => Source.Clip?.Name;

    private AudioSource Source => GetComponent<AudioSource>() ?? SceneObject.AddComponent<AudioSource>();

    /// <param name="data">Names the clip and whether it loops.</param>
    /// <param name="fadeInTime">Seconds from silence to the given volume.</param>
    /// <param name="volume">The volume to end at.</param>
    public void Play(SoundTableData data, float fadeInTime, float volume)
    {
        fade?.Kill();
        Data = data;
        Play(data.AssetName ?? "", data.SoundType == 1);
        if (fadeInTime <= 0)
        {
            Volume = volume;
            return;
        }
        Volume = 0;
        fade = Tweening.To(() => Volume, value => Volume = value, volume, fadeInTime).Unscaled().For(this);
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
    public void Switch(SoundTableData data, float fadeInTime)
    {
        var volume = Volume;
        fade?.Kill();
        if (fadeInTime <= 0)
        {
            Play(data, 0, volume);
            return;
        }
        fade = Tweening.To(() => Volume, value => Volume = value, 0, fadeInTime / 2).Unscaled().For(this)
            .OnEnd(() => Play(data, fadeInTime / 2, volume));
    }

    public void Stop(float fadeOutTime)
    {
        fade?.Kill();
        if (fadeOutTime <= 0) End();
        else fade = Tweening.To(() => Volume, value => Volume = value, 0, fadeOutTime).Unscaled().For(this).OnEnd(End);

        void End()
        {
            Source.Stop();
            Source.Clip = null;
        }
    }

    public void Clear()
    {
        Data = null;
        fade?.Kill();
    }

    /// <returns>Whether a track that does not loop has ended.</returns>
    public bool CheckFinished() => !Source.IsPlaying && Data?.SoundType != 1;
}
