using System.Collections;

namespace Zelk.Animation;

/// <summary>The clips of a kind of figure. A set may build on another and replace some of its clips.</summary>
public sealed class ClipSet(string name, Clip[] clips) : IReadOnlyList<Clip>
{
    public static readonly ClipSet Empty = new("", []);

    public string Name { get; } = name;

    public int Count => clips.Length;

    public Clip this[int index] => clips[index];

    public IEnumerator<Clip> GetEnumerator() => ((IEnumerable<Clip>)clips).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => clips.GetEnumerator();

    /// <returns>The clip of exactly that name, or null.</returns>
    public Clip? Find(string name)
    {
        foreach (var clip in clips)
            if (clip.Name == name)
                return clip;
        return null;
    }

    /// <returns>The first clip whose name has both words in that order, one behind the other.</returns>
    internal Clip? Find(string first, string second)
    {
        foreach (var clip in clips)
        {
            var at = clip.Name.IndexOf(first, StringComparison.Ordinal);
            if (at >= 0 && clip.Name.AsSpan(at + first.Length).StartsWith(second)) return clip;
        }
        return null;
    }
}
