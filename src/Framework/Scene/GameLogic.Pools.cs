namespace GameFramework;

public static partial class GameLogic
{
    private static readonly Dictionary<string, SceneObjectPool> commonObjectPool = [];

    /// <returns>An object made from the template of that name, perhaps one that was given back; none when there is no such template.</returns>
    public static SceneObject? GetInstance(string name)
    {
        // A pool goes with the scene it parks its objects in.
        if (!commonObjectPool.TryGetValue(name, out var pool) || !pool.PoolContainer.IsAlive())
        {
            if (AssetSystem.Load<SceneObject>(name) is not { } template)
            {
                Debug.LogError("资源不存在：" + name);
                return null;
            }
            commonObjectPool[name] = pool = new SceneObjectPool(template, GameNode.PoolRoot);
        }
        return pool.GetInstance();
    }

    /// <summary>Gives an object back to the pool of its name.</summary>
    public static void RecycleInstance(SceneObject sceneObject) => commonObjectPool.GetValueOrDefault(sceneObject.Name)?.RecycleInstance(sceneObject);

    public static void RecycleAllInstance()
    {
        foreach (var (name, pool) in commonObjectPool)
        {
            Debug.Log("RecycleAllInstance " + name);
            pool.RecycleAllInstance();
        }
    }

    /// <summary>Has a rectangle fill its parent at its plain size.</summary>
    public static void ResetRectTransform(Transform t)
    {
        if (t is not RectTransform rect) return;
        (rect.OffsetMin, rect.OffsetMax) = (Vector2.Zero, Vector2.Zero);
        (rect.LocalPosition, rect.LocalScale) = (Vector3.Zero, Vector3.One);
    }
}
