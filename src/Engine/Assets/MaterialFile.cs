/*
 * Builds a material from its lines in order, starting from defaults, so a later effect or blend
 * line replaces an earlier one.
 */
using System.Globalization;
using System.Numerics;
using Zelk.Graphics;

namespace Zelk.Assets;

/// <summary>Reads NAME.material: lines "effect NAME", "blend Additive" and "parameters" with up to four numbers.</summary>
internal static class MaterialFile
{
    public static Material Read(AssetPlace place)
    {
        var (effect, blend, parameters) = ("", BlendMode.Normal, new float[4]);
        foreach (var line in place.Text.Split('\n'))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            switch (words)
            {
                // Blank lines, such as the one after a final line break, give no words.
                case []: break;
                case ["effect", var name]: effect = name; break;
                // An unknown blend name fails the guard and ends in the default case, which
                // throws.
                case ["blend", var name] when Enum.TryParse(name, out blend): break;
                // Missing numbers stay as they were: "parameters 0.5 2" alone gives (0.5, 2, 0,
                // 0). A fifth number throws below.
                case ["parameters", .. { Length: <= 4 } numbers]:
                    for (var i = 0; i < numbers.Length; i++)
                        parameters[i] = float.Parse(numbers[i], CultureInfo.InvariantCulture);
                    break;
                default: throw new InvalidDataException($"{place.Path}: no material says \"{line}\"");
            }
        }
        return new Material(place.Name) { Effect = effect, Blend = blend, Parameters = new Vector4(parameters) };
    }
}
