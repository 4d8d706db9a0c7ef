namespace GameFramework;

public enum EarlyWarningType
{
    Line = 1,
    Segment = 2,
    Circle = 3,
    Rectangle = 4,
}

/// <summary>Marks on the ground where an attack will strike. It fills until the blow falls.</summary>
public class EarlyWarning : BindableBehaviour
{
    private static readonly Dictionary<EarlyWarningType, BehaviourPool<EarlyWarning>> warningPool = [];

    static EarlyWarning() => Statics.Register(typeof(EarlyWarning), warningPool.Clear);

    /// <summary>Across a line, in units.</summary>
    public float width { get; set; }

    /// <summary>Seconds until it is full.</summary>
    public float time { get; set; }

    public static EarlyWarning? GetOne(EarlyWarningType type)
    {
        if (!warningPool.TryGetValue(type, out var pool) || !pool.PoolContainer.IsAlive())
        {
            if (AssetSystem.Load<EarlyWarning>("EarlyWarning_" + type) is not { } template) return null;
            warningPool[type] = pool = new BehaviourPool<EarlyWarning>(template, GameNode.PoolRoot, GameNode.BattleField);
        }
        return pool.GetInstance();
    }

    public static void RecycleOne(EarlyWarningType type, EarlyWarning instance)
    {
        if (instance.IsAlive()) warningPool.GetValueOrDefault(type)?.RecycleInstance(instance);
    }

    /// <summary>For spots.</summary>
    public virtual void SetScale(float scale)
    {
    }

    /// <summary>For lines.</summary>
    public virtual void SetPointTo(Vector3 direction, float length)
    {
    }

    /// <summary>Lays it down: spots where they strike, lines from where they come.</summary>
    public void Show(EarlyWarningType type, Vector3 from, Vector3 target, Vector3 direction, float length, float size, float height)
    {
        var isSpot = type is EarlyWarningType.Circle or EarlyWarningType.Rectangle;
        Transform.Position = (isSpot ? target : from) with { Y = height };
        if (isSpot)
        {
            SetScale(size);
            return;
        }
        width = size;
        SetPointTo(direction, length);
    }
}
