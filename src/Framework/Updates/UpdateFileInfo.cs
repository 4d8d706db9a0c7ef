using System.Globalization;

namespace GameFramework;

/// <summary>One file of a version list.</summary>
/// <param name="fileName">Without a folder.</param>
/// <param name="fileHash">The MD5 of its bytes, lower-case.</param>
/// <param name="fileSize">In bytes.</param>
public readonly record struct UpdateFileInfo(string fileName, string fileHash, long fileSize)
{
    /// <summary>Reads a list: a header line, then lines of name, hash and size parted by "|".</summary>
    /// <exception cref="FormatException">A line says something else, or names a place outside the bundle folder.</exception>
    public static List<UpdateFileInfo> ReadList(string text)
    {
        var files = new List<UpdateFileInfo>();
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1))
        {
            var parts = line.TrimEnd('\r').Split('|', StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length < 3 || !AssetSystem.IsBareName(parts[0])
                || !long.TryParse(parts[2], NumberStyles.None, CultureInfo.InvariantCulture, out var size))
                throw new FormatException($"The version list has the line \"{line}\"");
            files.Add(new(parts[0], parts[1], size));
        }
        return files;
    }
}
