/*
 * Renders an effect to a finished clip: each layer is played on its own, levelled and mixed, then
 * the mix gets its echo, loses its rumble, is brought to the effect's loudness, limited and
 * trimmed. The order matters, since loudness is measured on the filtered mix and the limiter has
 * to see the final gain.
 */
namespace Zelk.Content.Sounds;

/// <summary>Turns an effect's layers into sound.</summary>
public static class Synthesizer
{
    private const double Headroom = 20;
    private const float Ceiling = 0.89f;
    private const float SilentAmplitude = 0.001f;

    public static Clip Play(Effect effect)
    {
        // The last note starts latest, at full scatter: 2 rounds of 4 notes, 0.1 s steps, no
        // scatter and 0.3 s notes need 7 * 0.1 + 0.3 = 1 s.
        var seconds = effect.Layers.Max(layer =>
            layer.StartSeconds + (layer.Rounds * layer.Notes.Length - 1 + layer.Scatter) * layer.StepSeconds + layer.NoteSeconds);
        var samples = new float[(int)((seconds + (effect.Room > 0 ? effect.RoomSeconds : 0)) * Clip.Rate)];
        foreach (var layer in effect.Layers)
        {
            var voice = Play(layer, samples.Length);
            // Measuring each layer first makes Level a balance between layers, whatever their
            // waves or filters do to the volume.
            voice.Amplify(layer.Level - Loudness.OfLoudestMoment(voice) - Headroom);
            for (var i = 0; i < samples.Length; i++)
                samples[i] += voice.Channels[0][i];
        }
        if (effect.Room > 0)
            EchoRoom.AddTo(samples, effect.Room, effect.RoomSeconds);

        var rumble = Biquad.HighPass(40, 0.7);
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (float)rumble.Next(samples[i]);
        var clip = new Clip([samples]);
        clip.Amplify(effect.Loudness - Loudness.OfLoudestMoment(clip));
        Limiter.Apply(clip, Ceiling);
        return CutSilence(clip);
    }

    private static Clip Play(Layer layer, int length)
    {
        var samples = new float[length];
        // The fixed seed gives a layer the same stray, scatter and noise on every run; an added or
        // reordered draw changes all that follow.
        var random = new Random(1);
        for (var i = 0; i < layer.Rounds * layer.Notes.Length; i++)
        {
            var stray = (random.NextDouble() * 2 - 1) * layer.Stray;
            var start = layer.StartSeconds + (i + random.NextDouble() * layer.Scatter) * layer.StepSeconds;
            new Voice(layer, layer.Notes[i % layer.Notes.Length] + stray, random).AddTo(samples, (int)(start * Clip.Rate));
        }
        return new([samples]);
    }

    private static Clip CutSilence(Clip clip)
    {
        var end = clip.Length;
        // Stopping at one sample keeps a clip that is quiet throughout from being cut to nothing.
        while (end > 1 && Math.Abs(clip.Channels[0][end - 1]) < SilentAmplitude)
            end--;
        var cut = clip.Cut(0, end);
        cut.SoftenEnds(0, 0.01);
        return cut;
    }
}
