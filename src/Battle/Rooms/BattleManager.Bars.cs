namespace GameFramework;

/// <summary>The health bars, a pool for each kind.</summary>
public static partial class BattleManager
{
    private static readonly Dictionary<string, BehaviourPool<HPSlider>> hpSliderPool = [];

    public static HPSlider? GetHPSlider(string name)
    {
        // A pool goes with the scene that its idle bars wait in.
        if (!hpSliderPool.TryGetValue(name, out var pool) || !pool.PoolContainer.IsAlive())
        {
            if (AssetSystem.Load<HPSlider>(name) is not { } template) return null;
            hpSliderPool[name] = pool = new(template, GameNode.PoolRoot, GameNode.BattleDynamicUIContainer);
        }
        return pool.GetInstance();
    }

    public static void RecycleHPSlider(string name, HPSlider slider) => hpSliderPool.GetValueOrDefault(name)?.RecycleInstance(slider);
}
