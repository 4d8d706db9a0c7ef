using System.Globalization;
using Zelk.Assets;
using Zelk.Maths;

namespace Zelk.Animation;

/// <summary>A curve that designers drew.</summary>
public sealed class AnimationCurveAsset(Curve curve)
{
    public readonly Curve animationCurve = curve;

    /// <summary>Reads a key a line: time, value and, unless the curve is to run smoothly through it, the slopes before and behind.</summary>
    internal static AnimationCurveAsset Read(AssetPlace place)
    {
        var rows = place.Text.Split('\n').Select(line => line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            .Where(words => words.Length > 0)
            .Select(words => words.Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray()).ToArray();
        return new(new Curve([.. rows.Select((row, i) => row.Length switch
        {
            2 => new CurveKey(row[0], row[1], Slope(i), Slope(i)),
            4 => new CurveKey(row[0], row[1], row[2], row[3]),
            _ => throw new InvalidDataException($"{place.Path}: a key has 2 or 4 numbers"),
        })]));

        float Slope(int i)
        {
            var (before, after) = (rows[Math.Max(0, i - 1)], rows[Math.Min(rows.Length - 1, i + 1)]);
            return after[0] > before[0] ? (after[1] - before[1]) / (after[0] - before[0]) : 0;
        }
    }
}
