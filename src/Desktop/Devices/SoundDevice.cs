/*
 * Sounds take two ways through the audio library. Play keeps one stream for each source, opened
 * from the clip's bytes and replaced only when the source's clip differs; Update has to go on
 * feeding the streams in the playing list, or they run dry. PlayOnce decodes the whole clip at its
 * first use and keeps the result in the clip's Handle, so it needs no feeding.
 */
using System.Runtime.CompilerServices;
using Raylib_cs;
using Zelk.Frames;
using Zelk.Sounds;

namespace Zelk.Desktop.Devices;

/// <summary>Plays the engine's sounds: looping ones as they are read, short ones from memory.</summary>
internal sealed class SoundDevice : ISoundOutput, IDisposable
{
    /// <summary>
    /// Holds its sources weakly, so that an entry here doesn't keep a source alive.
    /// </summary>
    private readonly ConditionalWeakTable<AudioSource, Stream> streams = [];
    private readonly List<Stream> playing = [];

    private sealed class Stream
    {
        public AudioClip? Clip { get; set; }

        public Music Music { get; set; }
    }

    /// <returns>None without a sound card: the game is silent then and keeps its timing.</returns>
    public static SoundDevice? Open()
    {
        Raylib.InitAudioDevice();
        return Raylib.IsAudioDeviceReady() ? new SoundDevice() : null;
    }

    public void Play(AudioSource source)
    {
        var stream = streams.GetOrCreateValue(source);
        if (stream.Clip != source.Clip)
        {
            if (stream.Clip != null) Raylib.UnloadMusicStream(stream.Music);
            stream.Clip = source.Clip;
            stream.Music = Raylib.LoadMusicStreamFromMemory(KindOf(source.Clip!), source.Clip!.File);
        }
        // Music is a struct, so the property hands out a copy; Looping is set on that copy, which
        // must be stored again.
        var music = stream.Music;
        music.Looping = source.Loop;
        stream.Music = music;
        Raylib.StopMusicStream(music);
        Raylib.SetMusicVolume(music, source.Loudness);
        Raylib.PlayMusicStream(music);
        if (!playing.Contains(stream)) playing.Add(stream);
    }

    public void Stop(AudioSource source)
    {
        // The stream stays loaded: playing the same clip again only rewinds it.
        if (!streams.TryGetValue(source, out var stream) || stream.Clip == null) return;
        Raylib.StopMusicStream(stream.Music);
        playing.Remove(stream);
    }

    public void Adjust(AudioSource source)
    {
        if (streams.TryGetValue(source, out var stream) && stream.Clip != null) Raylib.SetMusicVolume(stream.Music, source.Loudness);
    }

    public void PlayOnce(AudioClip clip, float volume)
    {
        if (clip.Handle is not Sound sound)
        {
            var wave = Raylib.LoadWaveFromMemory(KindOf(clip), clip.File);
            if (!Raylib.IsWaveValid(wave))
            {
                EngineLog.Error($"The sound \"{clip.Name}\" can't be read");
                return;
            }
            // The sound has its own copy of the samples, so the wave can go at once.
            clip.Handle = sound = Raylib.LoadSoundFromWave(wave);
            Raylib.UnloadWave(wave);
        }
        Raylib.SetSoundVolume(sound, volume);
        Raylib.PlaySound(sound);
    }

    /// <summary>Feeds what is playing; once a frame.</summary>
    public void Update()
    {
        for (var i = playing.Count - 1; i >= 0; i--)
            Raylib.UpdateMusicStream(playing[i].Music);
    }

    public void Dispose() => Raylib.CloseAudioDevice();

    /// <summary>
    /// The library picks its decoder by this ending, so it is told from the first four bytes;
    /// whatever starts with neither mark counts as ".mp3".
    /// </summary>
    private static string KindOf(AudioClip clip) =>
        clip.File.AsSpan().StartsWith("OggS"u8) ? ".ogg" : clip.File.AsSpan().StartsWith("RIFF"u8) ? ".wav" : ".mp3";
}
