namespace Zelk.Sounds;

/// <summary>Makes sounds audible. Without one the game is silent and keeps the same timing.</summary>
public interface ISoundOutput
{
    /// <summary>Starts the source's clip from the beginning; it loops if the source says so.</summary>
    void Play(AudioSource source);

    void Stop(AudioSource source);

    /// <summary>The source's volume, mute or pause changed; that counts for its short sounds too.</summary>
    void Adjust(AudioSource source);

    /// <summary>Plays a clip once over whatever else the source plays.</summary>
    void PlayOnce(AudioSource source, AudioClip clip);
}
