using Zelk.Graphics.Particles;

namespace GameFramework;

/// <summary>Measures how long effects last.</summary>
public static class VFXUtil
{
    /// <returns>The longest delay, duration and life of a particle, in seconds, each over the system and all below it.</returns>
    public static (float Delay, float Duration, float Lifetime) GetParticleTime(Particles particle)
    {
        var systems = new List<Particles>();
        particle.SceneObject.GetComponentsInTree(systems, includeInactive: true);
        return (systems.Max(static system => system.Delay), systems.Max(static system => system.Duration), systems.Max(static system => system.LongestLife));
    }

    /// <returns>Seconds until the last particle of an effect's active systems is gone; 0 when it has none.</returns>
    public static float GetLifeTime(SceneObject effect)
    {
        var systems = new List<Particles>();
        effect.GetComponentsInTree(systems);
        var longest = 0f;
        foreach (var system in systems)
        {
            var (delay, duration, lifetime) = GetParticleTime(system);
            longest = MathF.Max(longest, delay + duration + lifetime);
        }
        return longest;
    }
}
