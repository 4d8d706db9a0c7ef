using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>The base of what takes no part while nobody sees it: off the screen it neither hits nor is hit.</summary>
public abstract class MowGamePlayObject : Component
{
    // One look at the camera serves all in a frame.
    private static int lookedAt = -1;
    private static Vector2 middle, half;
    private static bool hasCamera;

    public bool InScreen { get; private set; }

    public virtual PlaneCollider? Collider2D => null;

    /// <summary>How far its picture reaches from its place.</summary>
    [Authored] public float Reach { get; set; } = 0.6f;

    protected override void OnUpdate()
    {
        if (lookedAt != Clock.Frame) Look();
        if (!hasCamera) return;
        var away = Vector2.Abs(Transform.Position.Flat() - middle) - half;
        var isSeen = away.X < Reach && away.Y < Reach;
        if (isSeen == InScreen && Collider2D?.Enabled == isSeen) return;
        InScreen = isSeen;
        if (Collider2D is { } collider) collider.Enabled = isSeen;
    }

    private static void Look()
    {
        lookedAt = Clock.Frame;
        hasCamera = MowManager.MowCamera is { IsRunning: true };
        if (MowManager.MowCamera is not { IsRunning: true } camera) return;
        middle = camera.Transform.Position.Flat();
        half = new(camera.HalfHeight * camera.Aspect, camera.HalfHeight);
    }
}
