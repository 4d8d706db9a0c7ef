/*
 * Holds the fixed table of timbres that are looked up by name; Voice picks its oscillator by Wave
 * and sums Overtones only for the struck ones.
 */
namespace Zelk.Content.Sounds;

/// <summary>What vibrates. The struck things ring in overtones of their own, each with its strength and how fast it fades.</summary>
public sealed record Timbre(string Name, Wave Wave, params (double Ratio, double Level, double Fading)[] Overtones)
{
    /// <summary>
    /// Ratio multiplies the note's pitch, and a Fading of 1 just follows the note's envelope. The
    /// bar's 2.5 adds exp(-1.5 * 4.6), about 0.001, after one Decay.
    /// </summary>
    private static readonly Timbre[] All =
    [
        new("sine", Wave.Sine),
        new("triangle", Wave.Triangle),
        new("square", Wave.Square),
        new("saw", Wave.Saw),
        new("noise", Wave.Noise),
        new("bar", Wave.Struck, (1, 1, 1), (2.756, 0.35, 2.5), (5.404, 0.15, 5)),
        new("bell", Wave.Struck, (0.5, 0.25, 0.7), (1, 1, 1), (1.19, 0.4, 1.3), (2, 0.45, 1.8), (2.74, 0.25, 2.6), (3.76, 0.15, 4)),
        new("glass", Wave.Struck, (1, 1, 1), (2.32, 0.5, 1.4), (4.25, 0.35, 2), (6.63, 0.2, 3)),
        new("wood", Wave.Struck, (1, 1, 1), (3.93, 0.3, 3), (9.2, 0.1, 6)),
        new("skin", Wave.Struck, (1, 1, 1), (1.59, 0.5, 1.8), (2.14, 0.3, 2.5), (2.65, 0.2, 3.5)),
        new("steel", Wave.Struck, (1, 1, 1), (1.47, 0.7, 1.2), (2.09, 0.8, 1.5), (2.56, 0.6, 1.7), (3.39, 0.5, 2), (4.9, 0.4, 2.6)),
    ];

    public static Timbre Find(string name) =>
        Array.Find(All, timbre => timbre.Name == name) ?? throw new FormatException($"there is no timbre '{name}'");
}

/// <summary>
/// Voice treats a wave without a case of its own as Struck, so a new member needs a case there.
/// </summary>
public enum Wave { Sine, Triangle, Square, Saw, Noise, Struck }
