using System.Runtime.InteropServices;

namespace Zelk.Content.Sounds;

/// <summary>Plays scores with the General MIDI sound font of Debian's `fluid-soundfont-gm`.</summary>
public static class Orchestra
{
    public const string SoundFont = "/usr/share/sounds/sf2/FluidR3_GM.sf2";
    private const double Headroom = 24;
    private const double CrossFadeSeconds = 0.03;
    private const double SilentAmplitude = 0.003;

    public static Clip Play(Score score, double loudness, float ceiling)
    {
        // The middle one of three passes begins with the last notes still ringing and ends before the next first note.
        var clip = Mix(score, score.Loops ? 3 : 1);
        Finish(clip, loudness, ceiling);
        return score.Loops ? CutLoop(clip, (int)Math.Round(score.Seconds * Clip.Rate)) : CutSilence(clip);
    }

    /// <summary>Plays each part alone, so that its level is what a listener hears and not what the sound font's maker chose.</summary>
    private static Clip Mix(Score score, int passes)
    {
        var voices = Arranger.Arrange(score).GroupBy(note => note.Part).ToList();
        var clips = new Clip[voices.Count];
        Parallel.For(0, voices.Count, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i =>
        {
            clips[i] = Render(MidiFile.Write(score, voices[i].Key, voices[i], passes));
            clips[i].Amplify(voices[i].Key.Level - Loudness.Of(clips[i]) - Headroom);
        });

        var mix = new Clip([.. Enumerable.Range(0, 2).Select(_ => new float[clips.Max(clip => clip.Length)])]);
        // Always in the score's order: sums of floats depend on it.
        foreach (var clip in clips)
            mix.Add(clip);
        return mix;
    }

    private static Clip Render(byte[] midi)
    {
        var folder = Directory.CreateTempSubdirectory("zelk-music");
        try
        {
            var (song, sound) = (Path.Combine(folder.FullName, "song.mid"), Path.Combine(folder.FullName, "song.raw"));
            File.WriteAllBytes(song, midi);
            Helper.Run("fluidsynth", "-ni", "-q", "-r", Clip.Rate.ToString(), "-g", "0.5", "-T", "raw", "-O", "float",
                "-o", "synth.chorus.active=0", "-o", "synth.reverb.room-size=0.75", "-o", "synth.reverb.damp=0.3",
                "-o", "synth.reverb.width=0.8", "-o", "synth.reverb.level=0.7",
                "-F", sound, SoundFont, song);
            var samples = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(sound));
            var (left, right) = (new float[samples.Length / 2], new float[samples.Length / 2]);
            for (var i = 0; i < left.Length; i++)
                (left[i], right[i]) = (samples[i * 2], samples[i * 2 + 1]);
            return new([left, right]);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static void Finish(Clip clip, double loudness, float ceiling)
    {
        foreach (var channel in clip.Channels)
        {
            var rumble = Biquad.HighPass(35, 0.7);
            var air = Biquad.HighShelf(3500, 4, 0.7);
            for (var i = 0; i < channel.Length; i++)
                channel[i] = (float)air.Next(rumble.Next(channel[i]));
        }
        clip.Amplify(loudness - Loudness.Of(clip));
        Limiter.Apply(clip, ceiling);
    }

    /// <summary>Cuts the second pass so that its end runs into its beginning without a step.</summary>
    private static Clip CutLoop(Clip clip, int length)
    {
        var loop = clip.Cut(length, length);
        var fade = (int)(CrossFadeSeconds * Clip.Rate);
        for (var channel = 0; channel < loop.Channels.Length; channel++)
            for (var i = 0; i < fade; i++)
            {
                var share = (i + 1f) / fade;
                ref var sample = ref loop.Channels[channel][length - fade + i];
                sample += (clip.Channels[channel][length - fade + i] - sample) * share;
            }
        return loop;
    }

    private static Clip CutSilence(Clip clip)
    {
        var end = clip.Length;
        while (end > 1 && clip.Channels.All(channel => Math.Abs(channel[end - 1]) < SilentAmplitude))
            end--;
        var cut = clip.Cut(0, end);
        cut.SoftenEnds(0, 0.5);
        return cut;
    }
}
