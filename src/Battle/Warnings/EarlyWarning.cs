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
    // Above the floor and the water on it.
    private const float Height = 0.12f;

    private static readonly Dictionary<EarlyWarningType, BehaviourPool<EarlyWarning>> warningPool = [];

    static EarlyWarning() => Statics.Register(typeof(EarlyWarning), warningPool.Clear);

    private EarlyWarningType type;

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
        var instance = pool.GetInstance();
        instance.type = type;
        return instance;
    }

    public static void RecycleOne(EarlyWarningType type, EarlyWarning instance)
    {
        if (instance.IsAlive()) warningPool.GetValueOrDefault(type)?.RecycleInstance(instance);
    }

    /// <summary>Takes it away.</summary>
    public void Return() => RecycleOne(type, this);

    /// <summary>For spots.</summary>
    public virtual void SetScale(float scale)
    {
    }

    /// <summary>For lines.</summary>
    public virtual void SetPointTo(Vector3 direction, float length)
    {
    }

    /// <summary>Lays a mark down: spots where they strike, lines from where they come.</summary>
    /// <param name="kind">Which one, and its size; below 1 there is none.</param>
    /// <param name="seconds">Until the blow begins.</param>
    /// <param name="fallSeconds">How long the blow then takes to fall. A spot fills until it has.</param>
    public static EarlyWarning? Lay(IDFloatValue? kind, Vector3 from, Vector3 target, Vector3 direction, float length, float seconds, float fallSeconds)
    {
        if (kind is not { id: >= 1 }) return null;
        var type = (EarlyWarningType)kind.id;
        if (GetOne(type) is not { } mark) return null;
        var isSpot = type is EarlyWarningType.Circle or EarlyWarningType.Rectangle;
        mark.time = isSpot ? seconds + fallSeconds : seconds;
        mark.PutAt(isSpot ? target : from);
        if (isSpot)
        {
            mark.SetScale(kind.value);
            return mark;
        }
        mark.width = kind.value;
        mark.SetPointTo(direction, length);
        return mark;
    }

    public void PutAt(Vector3 place) => Transform.Position = place with { Y = Height };
}
