namespace GameFramework;

/// <summary>Where the bullets of the coming attack will go, one entry for each.</summary>
public sealed class EarlyWarningData
{
    private static readonly Stack<EarlyWarningData> idle = new();

    public List<Vector3> directions { get; } = [];

    /// <summary>Degrees, clockwise from +z.</summary>
    public List<float> angles { get; } = [];

    public List<Vector3> targetPosition { get; } = [];

    /// <summary>What marks the ground for each bullet that hasn't left yet.</summary>
    public List<EarlyWarning?> marks { get; } = [];

    /// <summary>Where the shooter stood; lines begin there.</summary>
    public Vector3 origin { get; set; }

    /// <summary>Lines mark the way, and the bullets keep to it.</summary>
    public bool hasLines { get; set; }

    /// <summary>How long a line is drawn.</summary>
    public float length { get; set; }

    public static EarlyWarningData GetOne() => idle.TryPop(out var data) ? data : new();

    public static void RecycleOne(EarlyWarningData instance)
    {
        foreach (var mark in instance.marks)
            mark?.Return();
        instance.marks.Clear();
        instance.hasLines = false;
        instance.directions.Clear();
        instance.angles.Clear();
        instance.targetPosition.Clear();
        idle.Push(instance);
    }
}
