namespace GameFramework;

/// <summary>Marks traps, which bullets pass.</summary>
public sealed class EntityObstacleTrap : Component;
