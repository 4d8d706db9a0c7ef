namespace GameFramework;


public enum EarlyWarningType
{
    Line = 1,
    Segment = 2,
    Circle = 3,
    Rectangle = 4,
}

/// <summary>Marks on the ground where an attack will strike. It fills until the blow falls.</summary>
public class EarlyWarning : Component
{
    public float width { get; set; }

    /// <summary>Seconds until it is full.</summary>
    public float time { get; set; }

    public static EarlyWarning? GetOne(EarlyWarningType type) => null;

    public static void RecycleOne(EarlyWarningType type, EarlyWarning instance) { }

    public virtual void SetScale(float scale) { }

    public virtual void SetPointTo(Vector3 direction, float length) { }
}
