/*
 * Finds a formula's function by name and computes it from arguments that Formula has already
 * worked out.
 */
namespace Zelk.Content.Rows;

/// <summary>The functions that formulas may call.</summary>
internal static class FormulaFunctions
{
    /// <summary>
    /// `pick` counts from 1 and clamps: `pick(5, 10, 20)` gives 20 and `pick(0, 10, 20)` gives 10.
    /// </summary>
    public static double Call(string name, List<double> values) => name switch
    {
        "round" => Math.Round(values[0], MidpointRounding.AwayFromZero),
        "floor" => Math.Floor(values[0]),
        "ceil" => Math.Ceiling(values[0]),
        "min" => values.Min(),
        "max" => values.Max(),
        "nice" => Nice(values[0]),
        "if" => values[0] != 0 ? values[1] : values[2],
        "pick" => values[Math.Clamp((int)values[0], 1, values.Count - 1)],
        _ => throw new FormatException($"There is no function '{name}'."),
    };

    /// <summary>A price as people write it: two leading digits, then zeros.</summary>
    private static double Nice(double value)
    {
        // 1234 has step 100 and becomes 1200; below 100 the step is 1, so 87.4 becomes 87.
        var step = value < 100 ? 1 : Math.Pow(10, Math.Floor(Math.Log10(value)) - 1);
        return Math.Round(value / step) * step;
    }
}
