using Zelk.Graphics.Particles;

namespace GameFramework;

/// <summary>Measures how long effects last.</summary>
public static class VFXUtil
{
    /// <summary>Seconds before the first particle.</summary>
    /// <param name="particle">The system.</param>
    /// <param name="includeChildren">Takes the longest of all below it as well.</param>
    public static float GetParticleMaxDelayTime(Particles particle, bool includeChildren) => Longest(particle, includeChildren, static system => system.Delay);

    /// <summary>Seconds in which particles come.</summary>
    public static float GetParticleMaxDuration(Particles particle, bool includeChildren) => Longest(particle, includeChildren, static system => system.Duration);

    /// <summary>Seconds that a particle lives.</summary>
    public static float GetParticleMaxLifeTime(Particles particle, bool includeChildren) => Longest(particle, includeChildren, static system => system.LongestLife);

    public static (float Delay, float Duration, float Lifetime) GetParticleTime(Particles particle, bool includeChildren) =>
        (GetParticleMaxDelayTime(particle, includeChildren), GetParticleMaxDuration(particle, includeChildren), GetParticleMaxLifeTime(particle, includeChildren));

    /// <returns>Seconds until the last particle of an effect's active systems is gone; 0 when it has none.</returns>
    public static float GetLifeTime(SceneObject effect)
    {
        var systems = new List<Particles>();
        effect.GetComponentsInTree(systems);
        var longest = 0f;
        foreach (var system in systems)
        {
            var (delay, duration, lifetime) = GetParticleTime(system, true);
            longest = MathF.Max(longest, delay + duration + lifetime);
        }
        return longest;
    }

    private static float Longest(Particles particle, bool includeChildren, Func<Particles, float> time)
    {
        if (!includeChildren) return time(particle);
        var systems = new List<Particles>();
        particle.SceneObject.GetComponentsInTree(systems, includeInactive: true);
        return systems.Max(time);
    }
}
