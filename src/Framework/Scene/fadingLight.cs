using Zelk.Graphics;

namespace GameFramework;

/// <summary>Has the light of its object go out.</summary>
public sealed class fadingLight : Component
{
    private Light? lt;

    /// <summary>Seconds in which the light loses a strength of 1.</summary>
    [Authored] public float duration { get; set; } = 1;

    protected override void OnStarted() => lt = GetComponent<Light>();

    protected override void OnUpdate()
    {
        if (lt is { Intensity: > 0 }) lt.Intensity = Math.Max(lt.Intensity - Clock.Delta / duration, 0);
    }
}
