/*
 * Resolves an instrument's name from a score to the number, drum flag and speaking time that
 * ScoreReader stores in a Part. Find looks among the melodic programs first and then among the
 * drums, whose numbers are keys and not programs. MidiFile later moves a part's notes forward by
 * the speaking time. The tables are matched by exact, case-sensitive names.
 */
namespace Zelk.Content.Sounds;

/// <summary>The instruments scores may name, with their numbers in the sound font.</summary>
public static class Instruments
{
    /// <summary>
    /// A name must not stand here and among the drums as well, since this table wins. A name
    /// repeated within a table raises no error: the later number replaces the earlier.
    /// </summary>
    private static readonly Dictionary<string, int> Programs = new()
    {
        ["piano"] = 0, ["celesta"] = 8, ["glockenspiel"] = 9, ["music-box"] = 10, ["vibraphone"] = 11, ["marimba"] = 12,
        ["xylophone"] = 13, ["tubular-bells"] = 14, ["dulcimer"] = 15, ["accordion"] = 21, ["guitar"] = 24, ["steel-guitar"] = 25,
        ["double-bass"] = 32, ["finger-bass"] = 33, ["pick-bass"] = 34, ["synth-bass"] = 38,
        ["violin"] = 40, ["viola"] = 41, ["cello"] = 42, ["contrabass"] = 43, ["tremolo-strings"] = 44, ["pizzicato"] = 45,
        ["harp"] = 46, ["timpani"] = 47, ["strings"] = 48, ["slow-strings"] = 49, ["choir"] = 52,
        ["trumpet"] = 56, ["trombone"] = 57, ["tuba"] = 58, ["horn"] = 60, ["brass"] = 61,
        ["oboe"] = 68, ["english-horn"] = 69, ["bassoon"] = 70, ["clarinet"] = 71, ["piccolo"] = 72, ["flute"] = 73,
        ["recorder"] = 74, ["pan-flute"] = 75, ["whistle"] = 78, ["ocarina"] = 79, ["square-lead"] = 80, ["warm-pad"] = 89,
        ["koto"] = 107, ["kalimba"] = 108, ["taiko"] = 116,
    };

    /// <summary>Milliseconds until a slow instrument is heard; it begins that much before the beat.</summary>
    private static readonly Dictionary<string, int> SpeakingTimes = new()
    {
        ["violin"] = 70, ["viola"] = 70, ["cello"] = 80, ["contrabass"] = 60, ["tremolo-strings"] = 60, ["pizzicato"] = 40,
        ["strings"] = 55, ["slow-strings"] = 120, ["choir"] = 100, ["horn"] = 35, ["trombone"] = 30, ["tuba"] = 30, ["brass"] = 20,
        ["oboe"] = 15, ["clarinet"] = 20, ["flute"] = 35, ["recorder"] = 20, ["pan-flute"] = 30, ["warm-pad"] = 150,
        ["finger-bass"] = 15, ["pick-bass"] = 15, ["double-bass"] = 15,
    };

    /// <summary>
    /// These are keys on the drum channel, where the key selects the drum. The program sent for a
    /// drum part is the score's kit.
    /// </summary>
    private static readonly Dictionary<string, int> Drums = new()
    {
        ["kick"] = 36, ["rim"] = 37, ["snare"] = 38, ["clap"] = 39, ["low-tom"] = 41, ["closed-hat"] = 42, ["floor-tom"] = 43,
        ["pedal-hat"] = 44, ["middle-tom"] = 47, ["open-hat"] = 46, ["high-tom"] = 50, ["crash"] = 49, ["ride"] = 51, ["splash"] = 55,
        ["tambourine"] = 54, ["cowbell"] = 56, ["high-bongo"] = 60, ["low-bongo"] = 61, ["muted-conga"] = 62, ["open-conga"] = 63, ["low-conga"] = 64,
        ["cabasa"] = 69, ["shaker"] = 70, ["claves"] = 75, ["wood-block"] = 76, ["triangle"] = 81, ["sleigh-bells"] = 83, ["castanets"] = 85,
    };

    /// <summary>
    /// An instrument without a speaking time gets 0. Dividing by 1000.0 keeps the fraction:
    /// `violin` gives (40, false, 0.07), `kick` gives (36, true, 0). An unknown name throws a
    /// FormatException, to which ScoreReader adds the score and the line.
    /// </summary>
    public static (int Number, bool IsDrum, double SpeakingSeconds) Find(string name) =>
        Programs.TryGetValue(name, out var program) ? (program, false, SpeakingTimes.GetValueOrDefault(name) / 1000.0)
        : Drums.TryGetValue(name, out var key) ? (key, true, 0)
        : throw new FormatException($"there is no instrument '{name}'");
}
