using System.Numerics;
using Zelk.Objects;

namespace Zelk.Physics;

/// <summary>Makes the colliders on its object and below it one movable thing. Scripts place it; where it overlaps others, the lighter gives way.</summary>
public sealed class Body : Component
{
    private static readonly List<Collider> Below = [];

    [Authored] public float Mass { get; set; } = 1;

    /// <summary>Others never push it. Scripts may still place it.</summary>
    [Authored] public bool IsFrozen { get; set; }

    /// <summary>Where it was before others pushed it in this step.</summary>
    internal Vector3 BeforePush { get; set; }

    internal float Yielding => IsFrozen || Mass <= 0 ? 0 : 1 / Mass;

    protected override void OnEnabled() => TellColliders();

    protected override void OnDisabled() => TellColliders();

    // Those that were there before the body, and those that stay without it.
    private void TellColliders()
    {
        SceneObject.GetComponentsInTree(Below);
        foreach (var collider in Below)
            collider.MarkMoved();
        Below.Clear();
    }
}
