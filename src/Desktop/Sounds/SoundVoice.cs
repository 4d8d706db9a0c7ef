/*
 * Plays a clip from memory. The first Open decodes it and keeps the result in the clip's Handle;
 * each voice plays its own alias, which shares those samples but has its own volume and pause.
 * When Update returns false, SoundDevice calls Close, which unloads the alias and leaves the
 * samples for later voices.
 */
using Raylib_cs;
using Zelk.Desktop.Devices;
using Zelk.Frames;
using Zelk.Sounds;

namespace Zelk.Desktop.Sounds;

/// <summary>A clip that was decoded as a whole; it can sound several times at once.</summary>
internal sealed class SoundVoice : Voice
{
    private readonly Sound sound;

    private SoundVoice(AudioSource source, AudioClip clip, bool isShort, Sound sound) : base(source, clip, isShort) => this.sound = sound;

    /// <returns>None when the clip can't be read.</returns>
    public static SoundVoice? Open(AudioSource source, AudioClip clip, bool isShort)
    {
        var decoded = clip.Handle as Decoded ?? Decoded.From(clip);
        // A failed decoding is kept as well, so while the handle stays, the error isn't logged
        // again at each try.
        clip.Handle = decoded;
        if (!Raylib.IsSoundValid(decoded.Sound)) return null;
        var sound = Raylib.LoadSoundAlias(decoded.Sound);
        Raylib.PlaySound(sound);
        return new(source, clip, isShort, sound);
    }

    public override void Adjust()
    {
        Raylib.SetSoundVolume(sound, Source.Loudness);
        if (Source.IsPaused) Raylib.PauseSound(sound);
        else Raylib.ResumeSound(sound);
    }

    /// <summary>
    /// To raylib a paused sound isn't playing: without the first test, SoundDevice would close it
    /// and it couldn't resume.
    /// </summary>
    public override bool Update() => Source.IsPaused || Raylib.IsSoundPlaying(sound);

    public override void Close()
    {
        Raylib.StopSound(sound);
        Raylib.UnloadSoundAlias(sound);
    }

    private sealed class Decoded(Sound sound) : DeviceResource
    {
        public Sound Sound => sound;

        public static Decoded From(AudioClip clip)
        {
            var wave = Raylib.LoadWaveFromMemory(KindOf(clip), clip.File);
            if (!Raylib.IsWaveValid(wave))
            {
                EngineLog.Error($"The sound \"{clip.Name}\" can't be read");
                return new(default);
            }
            var sound = Raylib.LoadSoundFromWave(wave);
            // The sound has its own copy of the samples by now.
            Raylib.UnloadWave(wave);
            return new(sound);
        }

        protected override void Free()
        {
            if (Raylib.IsAudioDeviceReady()) Raylib.UnloadSound(sound);
        }
    }
}
