namespace Zelk.Sounds;

/// <summary>Makes sounds audible. Without one the game is silent and keeps the same timing.</summary>
public interface ISoundOutput
{
    /// <summary>Starts the source's clip from the beginning; it loops if the source says so.</summary>
    void Play(AudioSource source);

    void Stop(AudioSource source);

    /// <summary>The source's volume or mute changed.</summary>
    void Adjust(AudioSource source);

    /// <summary>Plays a clip once over whatever else sounds.</summary>
    void PlayOnce(AudioClip clip, float volume);
}
