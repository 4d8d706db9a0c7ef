using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Zelk.Platform;
using Zelk.Sounds;

namespace Zelk.Desktop.Sounds;

/// <summary>Plays what the engine's audio sources play: music as it is read, everything else from memory.</summary>
internal sealed unsafe class SoundDevice : ISoundOutput, IDisposable
{
    // Many hits at one moment are one loud hit.
    private const int MostVoicesOfClip = 4;

    // Music goes on while a frame takes long: a fifth of a second is always ready.
    private const int BufferSize = 8192;

    private readonly List<Voice> voices = [];
    private bool isHushed;

    /// <returns>None without a sound card: the game is silent then and keeps its timing.</returns>
    public static SoundDevice? Open()
    {
        HushSystem();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return null;
        Raylib.SetAudioStreamBufferSizeDefault(BufferSize);
        return new SoundDevice();
    }

    public void Play(AudioSource source) => Start(source, source.Clip!, isShort: false);

    public void PlayOnce(AudioSource source, AudioClip clip) => Start(source, clip, isShort: true);

    public void Stop(AudioSource source)
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            if (voices[i].Source == source && !voices[i].IsShort)
                End(i);
    }

    public void Adjust(AudioSource source)
    {
        foreach (var voice in voices)
            if (voice.Source == source)
                voice.Adjust();
    }

    /// <summary>Reads on in what is playing and lets go of what has ended; once a frame.</summary>
    public void Update()
    {
        // Whoever has put the game aside wants to hear something else.
        if (isHushed != Application.IsMinimised)
        {
            isHushed = !isHushed;
            Raylib.SetMasterVolume(isHushed ? 0 : 1);
        }
        for (var i = voices.Count - 1; i >= 0; i--)
            if (!voices[i].Update())
                End(i);
    }

    public void Dispose()
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            End(i);
        Raylib.CloseAudioDevice();
    }

    private void Start(AudioSource source, AudioClip clip, bool isShort)
    {
        var same = 0;
        for (var i = voices.Count - 1; i >= 0; i--)
            if (voices[i].Clip == clip && ++same >= MostVoicesOfClip)
                End(i);
        Voice? voice = source.Loop && !isShort ? MusicVoice.Open(source, clip) : SoundVoice.Open(source, clip, isShort);
        if (voice == null) return;
        voices.Add(voice);
        voice.Adjust();
    }

    private void End(int index)
    {
        voices[index].Close();
        voices.RemoveAt(index);
    }

    // The system's sound library tells the player's console at length that there is no sound card.
    private static void HushSystem()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<void*, int>)setHandler)((delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>)&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }
}
