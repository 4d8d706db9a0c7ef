namespace GameFramework;

/// <summary>Has its object shrink and grow for ever.</summary>
public sealed class UIScale : Component
{
    [Authored] private float scaleStart = 1;
    [Authored] private float scaleEnd = 0.7f;

    /// <summary>Ways from one size to the other in a second.</summary>
    [Authored] private float speed = 1;

    /// <summary>Goes on in a pause.</summary>
    [Authored] private bool useRealTime;

    private float scaleDir;
    private float scaleMin;
    private float scaleMax;
    private float dir;

    protected override void OnStarted()
    {
        (scaleMin, scaleMax) = (Math.Min(scaleStart, scaleEnd), Math.Max(scaleStart, scaleEnd));
        Transform.LocalScale = new(scaleStart);
        scaleDir = scaleMax - scaleMin;
        dir = -scaleDir;
    }

    protected override void OnUpdate()
    {
        var scale = Transform.LocalScale;
        if (scale.X <= scaleMin) dir = scaleDir;
        else if (scale.X >= scaleMax) dir = -scaleDir;
        Transform.LocalScale = scale + new Vector3(dir * (useRealTime ? Clock.UnscaledDelta : Clock.Delta) * speed);
    }
}
