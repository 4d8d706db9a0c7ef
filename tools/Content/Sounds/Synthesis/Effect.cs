namespace Zelk.Content.Sounds;

/// <summary>A short sound made of layers that are heard together.</summary>
/// <param name="Loudness">Of its loudest moment, in LUFS.</param>
/// <param name="Room">The share of echo, 0 for none.</param>
public sealed record Effect(string Name, double Loudness, double Room, double RoomSeconds, IReadOnlyList<Layer> Layers);

/// <summary>One voice of an effect: what vibrates, how its pitch and strength run, and what filters it.</summary>
public sealed record Layer(Timbre Timbre)
{
    public double StartSeconds { get; init; }

    /// <summary>Decibels beside the other layers, as a listener hears them.</summary>
    public double Level { get; init; }

    /// <summary>Frequencies the pitch runs through, evenly spread over the sweep.</summary>
    public double[] Pitch { get; init; } = [440];

    /// <summary>Notes in half-tones above the pitch, played one after the other; as many again for each round.</summary>
    public double[] Notes { get; init; } = [0];
    public int Rounds { get; init; } = 1;
    public double StepSeconds { get; init; } = 0.08;

    /// <summary>How far notes stray from their time, in steps, and from their pitch, in half-tones.</summary>
    public double Scatter { get; init; }
    public double Stray { get; init; }

    public double Attack { get; init; } = 0.002;
    public double Hold { get; init; }

    /// <summary>Seconds from full strength to silence.</summary>
    public double Decay { get; init; } = 0.2;

    /// <summary>Seconds in which the pitch and the filter run their ways; the rest of the note keeps their ends.</summary>
    public double Sweep { get; init; }

    public FilterKind Filter { get; init; }
    public double[] Cutoff { get; init; } = [];
    public double Resonance { get; init; } = 0.7;

    /// <summary>Times a second and half-tones.</summary>
    public (double Rate, double Depth) Vibrato { get; init; }

    /// <summary>Times a second and share of the strength.</summary>
    public (double Rate, double Depth) Tremble { get; init; }

    /// <summary>Frequency modulation: the modulator's ratio to the pitch and its index, which fades with the note.</summary>
    public (double Ratio, double Index) Modulation { get; init; }

    /// <summary>Above 0, overdrives the layer for a rougher tone.</summary>
    public double Drive { get; init; }

    public double NoteSeconds => Attack + Hold + Decay;
}

public enum FilterKind { None, Low, Band, High }
