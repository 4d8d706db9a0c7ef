/*
 * Keeps the given texts as UTF-8 bytes under their exact paths.
 */
using System.Text;
using Zelk.Assets;

namespace Zelk.Tests;

/// <summary>Content that a test writes down where it is used.</summary>
public sealed class MemoryFiles(params (string Path, string Text)[] files) : IAssetFiles
{
    /// <summary>
    /// A path given twice throws here. Later reads hand out the stored array itself, not a copy.
    /// </summary>
    private readonly Dictionary<string, byte[]> contents = files.ToDictionary(file => file.Path, file => Encoding.UTF8.GetBytes(file.Text));

    public IEnumerable<string> Paths => contents.Keys;

    public bool Has(string path) => contents.ContainsKey(path);

    /// <summary>
    /// An unknown path gives null instead of an exception.
    /// </summary>
    public byte[]? Read(string path) => contents.GetValueOrDefault(path);
}
