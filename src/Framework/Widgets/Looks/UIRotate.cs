namespace GameFramework;

/// <summary>Turns its object for ever, as rays and spinners do.</summary>
public sealed class UIRotate : Component
{
    /// <summary>Degrees a second; positive turns counter-clockwise.</summary>
    [Authored] private float rotateSpeed = 360;

    /// <summary>Goes on while the game is paused.</summary>
    [Authored] private bool useRealTime;

    protected override void OnUpdate() => Transform.Rotate(Vector3.UnitZ, rotateSpeed * (useRealTime ? Clock.UnscaledDelta : Clock.Delta));
}
