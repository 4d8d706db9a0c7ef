namespace Zelk.Content.Sounds;

/// <summary>A piece of music: who plays, and which sections follow each other.</summary>
public sealed record Score(string Name, double Tempo, int Beats, double Swing, int Kit, bool Loops, IReadOnlyList<Part> Parts, IReadOnlyList<Section> Form)
{
    public double TotalBeats => Form.Sum(section => section.Chords.Count) * Beats;

    public double Seconds => TotalBeats * 60 / Tempo;
}

/// <summary>One player: an instrument, its place in the room, and how it plays.</summary>
public sealed record Part(string Name, int Instrument, bool IsDrum, double SpeakingSeconds)
{
    /// <summary>Decibels beside a melody in front, as a listener hears them.</summary>
    public double Level { get; init; }

    /// <summary>From -64, left, to 63, right.</summary>
    public int Pan { get; init; }

    /// <summary>How much of the room is heard, up to 127.</summary>
    public int Room { get; init; }

    /// <summary>The share of its time that a note sounds.</summary>
    public double Gate { get; init; }

    /// <summary>The lowest key for tones picked from the chord.</summary>
    public int Floor { get; init; }

    /// <summary>How many tones a whole chord has.</summary>
    public int Voices { get; init; }
}

/// <summary>Some bars that belong together, with a line for each part that plays in them.</summary>
public sealed record Section(string Name, double[] Loud, IReadOnlyList<Step[]> Chords, Dictionary<string, Line> Lines);

/// <summary>What a part plays in a section: bars that repeat until the section ends, or another part's notes moved.</summary>
public sealed record Line(IReadOnlyList<Step[]> Bars, string? Source = null, string Shift = "");

/// <summary>One word of a bar with its place and length in beats.</summary>
public readonly record struct Step(double Start, double Length, string Word);

/// <summary>A note as it sounds, in beats from the beginning.</summary>
public sealed record Note(Part Part, int Key, int Velocity, double Start, double Length);
