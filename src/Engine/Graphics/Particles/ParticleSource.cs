namespace Zelk.Graphics.Particles;

/// <summary>The body particles come out of, as large as the source's area tells.</summary>
public enum ParticleSource
{
    Point,

    /// <summary>Anywhere in a ball, flying away from its middle.</summary>
    Ball,

    /// <summary>Anywhere on a flat disc, flying outwards along it.</summary>
    Disc,

    /// <summary>On the edge of the disc only.</summary>
    Ring,

    /// <summary>Anywhere in a box, flying up.</summary>
    Box,
}
