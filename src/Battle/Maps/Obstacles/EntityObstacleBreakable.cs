namespace GameFramework;

/// <summary>An obstacle that the hero can shoot to pieces.</summary>
public sealed class EntityObstacleBreakable : Component
{
    public void PlayBrokenAnimation() { }
}
