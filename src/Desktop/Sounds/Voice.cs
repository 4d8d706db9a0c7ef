using Zelk.Sounds;

namespace Zelk.Desktop.Sounds;

/// <summary>One clip that sounds now.</summary>
internal abstract class Voice(AudioSource source, AudioClip clip, bool isShort)
{
    public AudioSource Source => source;

    public AudioClip Clip => clip;

    /// <summary>Played once over what the source plays; it ends by itself.</summary>
    public bool IsShort => isShort;

    /// <summary>Follows the source's volume, mute and pause.</summary>
    public abstract void Adjust();

    /// <returns>False once it has ended.</returns>
    public abstract bool Update();

    public abstract void Close();

    protected static string KindOf(AudioClip clip) =>
        clip.File.AsSpan().StartsWith("OggS"u8) ? ".ogg" : clip.File.AsSpan().StartsWith("RIFF"u8) ? ".wav" : ".mp3";
}
