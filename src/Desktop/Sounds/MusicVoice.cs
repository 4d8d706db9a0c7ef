/*
 * Streams a looping clip through raylib. Open pins the clip's bytes and starts the stream,
 * SoundDevice then calls Update once a frame to refill its buffers, and Close ends the stream and
 * releases the pin.
 */
using System.Runtime.InteropServices;
using Raylib_cs;
using Zelk.Frames;
using Zelk.Sounds;

namespace Zelk.Desktop.Sounds;

/// <summary>A looping clip, decoded little by little while it plays.</summary>
internal sealed class MusicVoice : Voice
{
    private readonly Music music;
    private GCHandle file;

    private MusicVoice(AudioSource source, AudioClip clip, Music music, GCHandle file) : base(source, clip, isShort: false) =>
        (this.music, this.file) = (music, file);

    /// <returns>None when the clip can't be read.</returns>
    public static unsafe MusicVoice? Open(AudioSource source, AudioClip clip)
    {
        // The decoder goes on reading where the file lies now.
        var file = GCHandle.Alloc(clip.File, GCHandleType.Pinned);
        var music = Raylib.LoadMusicStreamFromMemory(KindOf(clip), clip.File);
        if (!Raylib.IsMusicValid(music))
        {
            // No voice comes into being here whose Close could release the pin.
            file.Free();
            EngineLog.Error($"The music \"{clip.Name}\" can't be read");
            return null;
        }
        music.Looping = true;
        Raylib.PlayMusicStream(music);
        return new(source, clip, music, file);
    }

    public override void Adjust()
    {
        Raylib.SetMusicVolume(music, Source.Loudness);
        if (Source.IsPaused) Raylib.PauseMusicStream(music);
        else Raylib.ResumeMusicStream(music);
    }

    public override bool Update()
    {
        Raylib.UpdateMusicStream(music);
        // A looping stream has no end of its own, so the voice lasts until SoundDevice ends it.
        return true;
    }

    public override void Close()
    {
        Raylib.StopMusicStream(music);
        Raylib.UnloadMusicStream(music);
        // Comes last, because the stream may read these bytes until it is unloaded.
        file.Free();
    }
}
