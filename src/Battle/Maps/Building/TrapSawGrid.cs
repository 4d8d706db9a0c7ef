namespace GameFramework;

/// <summary>What stands on a cell of a saw's track.</summary>
/// <param name="saw">None on a plain track cell.</param>
/// <param name="sawTrack">A piece of the track.</param>
public sealed record TrapSawGrid(SceneObject? saw, SceneObject? sawTrack);
