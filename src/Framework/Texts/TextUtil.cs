/*
 * Writes counts and byte sizes in short form, the same in every culture, and compares dotted
 * versions number by number, with VersionCompareResult as the answer.
 */
using System.Globalization;

namespace GameFramework;

/// <summary>
/// Tells how the source stands to the target. Error is below zero like Lower, so a test for a
/// negative value would take in both.
/// </summary>
public enum VersionCompareResult
{
    Error = -2,
    Lower = -1,
    Equal = 0,
    Higher = 1,
}

/// <summary>Short forms of large numbers, and the order of versions.</summary>
public static class TextUtil
{
    private const string ByteUnit = "BKMGTPE";

    /// <summary>From a thousand on in K, M and B with at most one decimal.</summary>
    public static string ToKMB(long num) => num.ToString(num switch
    {
        < 1_000 => "0",
        < 1_000_000 => "0,.#K",
        < 1_000_000_000 => "0,,.#M",
        _ => "0,,,.#B",
    }, CultureInfo.InvariantCulture);

    public static string ToByteKMB(long num)
    {
        double value = num;
        var unit = 0;
        // 1536 is divided once and gives 1.5K. The largest long is divided six times and ends near
        // 8 at E, so the index stays inside ByteUnit. Negative numbers are not divided and keep
        // the B.
        for (; value >= 1024; unit++)
            value /= 1024;
        return value.ToString("F1", CultureInfo.InvariantCulture) + ByteUnit[unit];
    }

    public static VersionCompareResult CompareVersion(string? source, string? target)
    {
        var sourceParts = source?.Split('.') ?? [];
        var targetParts = target?.Split('.') ?? [];
        if (source == null || target == null || sourceParts.Length != targetParts.Length)
        {
            Debug.LogError($"传入的版本号格式不一致：source {source} target {target}");
            return VersionCompareResult.Error;
        }
        for (var i = 0; i < sourceParts.Length; i++)
        {
            if (!int.TryParse(sourceParts[i], out var a) || !int.TryParse(targetParts[i], out var b))
            {
                Debug.LogError($"传入的版本号不是数字格式：source {source} target {target}");
                return VersionCompareResult.Error;
            }
            // The first differing part decides, as a number: 1.10 is higher than 1.9. Later parts
            // are then not even parsed.
            if (a != b) return a < b ? VersionCompareResult.Lower : VersionCompareResult.Higher;
        }
        return VersionCompareResult.Equal;
    }
}
