/*
 * Synthesizes one note sample by sample and adds it to a shared buffer. For each sample AddTo
 * finds the gliding pitch, advances the phase, takes the envelope and the raw wave, then applies
 * filter, drive and tremble. Phase and filter state live in the instance, so each note needs a new
 * Voice.
 */
namespace Zelk.Content.Sounds;

/// <summary>Plays one note of a layer.</summary>
public sealed class Voice(Layer layer, double halfTones, Random random)
{
    /// <summary>A fading note is no longer heard at e to the power of minus this.</summary>
    private const double Silence = 4.6;

    private readonly double sweepSeconds = layer.Sweep > 0 ? layer.Sweep : layer.NoteSeconds;
    private readonly double transposition = Math.Pow(2, halfTones / 12);
    /// <summary>
    /// Not readonly, because Next changes the struct; on a readonly field it would change a copy
    /// and the filter would forget its state.
    /// </summary>
    private SweepFilter filter = new(layer.Filter, layer.Resonance);
    private double phase;

    public void AddTo(float[] target, int start)
    {
        // A note that runs past the buffer is cut off there, and one that starts behind its end
        // plays nothing.
        var length = Math.Min(target.Length - start, (int)(layer.NoteSeconds * Clip.Rate));
        for (var i = 0; i < length; i++)
        {
            var time = (double)i / Clip.Rate;
            var progress = Math.Min(1, time / sweepSeconds);
            var pitch = Along(layer.Pitch, progress) * transposition;
            if (layer.Vibrato.Depth != 0)
                pitch *= Math.Pow(2, layer.Vibrato.Depth / 12 * Math.Sin(Math.Tau * layer.Vibrato.Rate * time));
            // Phase counts turns and is summed up, as pitch times time would make the wave jump
            // whenever the pitch moves.
            phase += pitch / Clip.Rate;

            var strength = Strength(time);
            var sample = Vibrate(pitch / Clip.Rate, time, strength);
            if (layer.Filter != FilterKind.None)
                sample = filter.Next(sample, Along(layer.Cutoff, progress));
            // Dividing by tanh(Drive) keeps a sample of 1 at 1. The envelope comes later, so quiet
            // parts of a note are driven as hard as loud ones.
            if (layer.Drive > 0)
                sample = Math.Tanh(sample * layer.Drive) / Math.Tanh(layer.Drive);
            if (layer.Tremble.Depth != 0)
                strength *= 1 - layer.Tremble.Depth * (0.5 + 0.5 * Math.Cos(Math.Tau * layer.Tremble.Rate * time));
            target[start + i] += (float)(sample * strength);
        }
    }

    private double Vibrate(double step, double time, double strength)
    {
        var at = phase;
        // The division by Tau turns the index from radians into turns. Its strength factor lets
        // the modulation fade along with the note.
        if (layer.Modulation.Index != 0)
            at += layer.Modulation.Index * strength * Math.Sin(Math.Tau * phase * layer.Modulation.Ratio) / Math.Tau;
        var turn = at - Math.Floor(at);
        return layer.Timbre.Wave switch
        {
            Wave.Sine => Math.Sin(Math.Tau * turn),
            Wave.Triangle => 1 - 4 * Math.Abs(turn - 0.5),
            Wave.Saw => 2 * turn - 1 - Rounding(turn, step),
            Wave.Square => (turn < 0.5 ? 1 : -1) + Rounding(turn, step) - Rounding((turn + 0.5) % 1, step),
            Wave.Noise => random.NextDouble() * 2 - 1,
            _ => Struck(at, step, time),
        };
    }

    private double Struck(double at, double step, double time)
    {
        var sum = 0.0;
        // Overtones at or above 0.45 of the sample rate are left out before they can fold back as
        // false tones. One is taken off fading because AddTo multiplies by the envelope anyway.
        foreach (var (ratio, level, fading) in layer.Timbre.Overtones)
            if (ratio * step < 0.45)
                sum += level * Math.Sin(Math.Tau * at * ratio) * Math.Exp(-(fading - 1) * Silence * time / layer.Decay);
        return sum;
    }

    private double Strength(double time)
    {
        if (time < layer.Attack)
            return time / layer.Attack;
        // The subtracted line brings the curve to exactly zero after one Decay: at faded 0.5 it
        // gives 0.100 - 0.005 = 0.095, at 1 it gives 0.
        var faded = (time - layer.Attack - layer.Hold) / layer.Decay;
        return faded <= 0 ? 1 : Math.Max(0, Math.Exp(-Silence * faded) - faded * Math.Exp(-Silence));
    }

    /// <summary>Softens a jump of the wave over two samples, which would else sound as false high tones.</summary>
    private static double Rounding(double turn, double step)
    {
        // Runs from -1 at the jump to 0 one step later, and the branch below rises from 0 to 1
        // ahead of it, so a saw passes through 0 instead of leaping from 1 to -1.
        if (turn < step)
            return 2 * (turn / step) - turn / step * (turn / step) - 1;
        if (turn > 1 - step)
            return Math.Pow((turn - 1) / step + 1, 2);
        return 0;
    }

    private static double Along(double[] path, double progress)
    {
        // Glides by equal ratios, as the ear hears pitch: on 200, 400, 1600 a progress of 0.75
        // gives place 1.5 and 400 * 4^0.5 = 800. Points have to be above zero; a single point
        // holds throughout.
        var place = progress * (path.Length - 1);
        var index = (int)place;
        if (index >= path.Length - 1)
            return path[^1];
        return path[index] * Math.Pow(path[index + 1] / path[index], place - index);
    }
}
