namespace Zelk.Animation;

/// <summary>A short movement of named parts. Its name and length are game data: fights are timed by them.</summary>
public sealed class Clip
{
    internal Clip(string name, float seconds, bool loops, Track[] tracks) => (Name, Seconds, Loops, Tracks) = (name, seconds, loops, tracks);

    public string Name { get; }

    /// <summary>At speed 1.</summary>
    public float Seconds { get; }

    /// <summary>Starts again at its end; others hold their last picture.</summary>
    public bool Loops { get; }

    internal Track[] Tracks { get; }
}
