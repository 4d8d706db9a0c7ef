namespace GameFramework;

/// <summary>Allows the velocities on its left side.</summary>
public readonly record struct Line(Vector2 point, Vector2 direction);
