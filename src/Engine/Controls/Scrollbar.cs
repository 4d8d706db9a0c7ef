using Zelk.Objects;

namespace Zelk.Controls;

/// <summary>Shows how much of a scroll area's content is seen, and where.</summary>
public sealed class Scrollbar : Component
{
    private const float SmallestHandle = 0.08f;

    [Authored] public RectTransform? Handle { get; set; }

    /// <summary>0 at the bottom, 1 at the top.</summary>
    public float Value { get; private set; }

    /// <summary>The share of the content that is seen.</summary>
    public float Size { get; private set; } = 1;

    public void Show(float value, float size)
    {
        (Value, Size) = (value, size);
        if (Handle is not { } handle) return;
        handle.SceneObject.SetActive(size < 1);
        size = Math.Max(SmallestHandle, size);
        var bottom = value * (1 - size);
        (handle.AnchorMin, handle.AnchorMax) = (handle.AnchorMin with { Y = bottom }, handle.AnchorMax with { Y = bottom + size });
    }
}
