using DrawnLine = Zelk.Graphics.Flats.Line;

namespace GameFramework;

// Shows developers the ways that units were given.
public sealed partial class AStarPath
{
    private const float LineWidth = 0.06f;

    // Lines lie a little above the floor.
    private const float LineHeight = 0.1f;

    // Hidden lines outlive the battle, as their parent does.
    private static readonly Queue<DrawnLine> pathDebugQueue = new();

    private readonly Dictionary<EntityBase, DrawnLine> usingPathDebug = [];

    static AStarPath() => Statics.Register(typeof(AStarPath), pathDebugQueue.Clear);

    /// <summary>Draws the way found last as that of a unit, in the place of its earlier one.</summary>
    public void RecordPathDebug(EntityBase entity)
    {
        RecyclePathDebug(entity);
        var line = usingPathDebug[entity] = pathDebugQueue.TryDequeue(out var hidden) ? hidden : CreateLine();
        line.PointCount = vectorPath.Count;
        for (var i = 0; i < vectorPath.Count; i++)
            line.SetPoint(i, vectorPath[i] with { Y = LineHeight });
        line.SceneObject.SetActive(true);
    }

    public void RecyclePathDebug(EntityBase entity)
    {
        if (usingPathDebug.Remove(entity, out var line)) Hide(line);
    }

    public void RecycleAllPathDebug()
    {
        foreach (var line in usingPathDebug.Values)
            Hide(line);
        usingPathDebug.Clear();
    }

    private static DrawnLine CreateLine()
    {
        var line = new SceneObject("PathDebug").AddComponent<DrawnLine>();
        line.Transform.SetParent(GameNode.AStartPathDebug);
        line.Width = LineWidth;
        line.Color = new(Random.Shared.NextSingle(), Random.Shared.NextSingle(), Random.Shared.NextSingle());
        return line;
    }

    private static void Hide(DrawnLine line)
    {
        line.SceneObject.SetActive(false);
        pathDebugQueue.Enqueue(line);
    }
}
