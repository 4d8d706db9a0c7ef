namespace GameFramework;

/// <summary>Spins its object on game time.</summary>
public sealed class Rotate : Component
{
    public enum Space { Self, World }

    [Authored] public Space rotateSpace;

    /// <summary>Degrees per second.</summary>
    [Authored] public float rotateSpeed = 360;

    [Authored] public Vector3 rotateAxis = Vector3.UnitY;

    protected override void OnUpdate() => Transform.Rotate(rotateAxis, rotateSpeed * Clock.Delta, rotateSpace == Space.World);
}
