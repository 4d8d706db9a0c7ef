/*
 * Places a MowBox at a random spawn position each time the game time passes the next multiple of
 * the chest interval.
 */
namespace GameFramework;

/// <summary>Brings a chest every half minute.</summary>
public sealed class ItemSpawner : Component
{
    private int timeLevel = 1;

    protected override void OnUpdate()
    {
        if (MowManager.Data.GameTime.Value <= timeLevel * ConstManager.ChestRefreshIntervalTime) return;
        // Raised before the box is requested, so a null result skips this chest instead of
        // retrying every frame.
        timeLevel++;
        if (MowManager.Data.GetInstanceFromItemClassName(nameof(MowBox)) is { } box)
            box.Transform.Position = new(MowEnemySpawner.GetRandomPosition(), 0);
    }
}
