using Zelk.Maths;
using Zelk.Objects;

namespace Zelk.Graphics;

/// <summary>The sun of a scene: it shines along its own forward axis, with the sky's light from above and the ground's from below.</summary>
public sealed class Light : Component
{
    [Authored] public Color Color { get; set; } = new(0.95f, 0.88f, 0.74f);

    [Authored] public float Intensity { get; set; } = 1;

    [Authored] public Color Sky { get; set; } = new(0.38f, 0.42f, 0.62f);

    [Authored] public Color Ground { get; set; } = new(0.26f, 0.2f, 0.28f);

    /// <summary>How dark shadows are, 0 to 1.</summary>
    [Authored] public float Shadow { get; set; } = 0.8f;

    /// <summary>Shines where a camera sees no other light.</summary>
    public static Light Default { get; } = new();

    /// <summary>The newest light among the layers that a camera sees.</summary>
    public static Light Of(Camera camera)
    {
        var running = All<Light>.Running;
        for (var i = running.Count - 1; i >= 0; i--)
            if (camera.Sees(running[i].SceneObject))
                return running[i];
        return Default;
    }

    /// <summary>Where the light goes.</summary>
    public System.Numerics.Vector3 Direction =>
        System.Numerics.Vector3.Normalize(SceneObject == null ? new(0.45f, -1f, 0.35f) : Transform.Forward);
}
