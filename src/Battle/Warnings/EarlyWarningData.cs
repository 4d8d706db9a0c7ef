namespace GameFramework;


/// <summary>Where the bullets of the coming attack will go.</summary>
public sealed class EarlyWarningData
{
    public List<Vector3> directions { get; } = [];

    public List<float> angles { get; } = [];

    public List<Vector3> targetPosition { get; } = [];

    public float length { get; set; }

    public static EarlyWarningData GetOne() => new();

    public static void RecycleOne(EarlyWarningData instance) { }
}
