using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>A component that layouts ask about its object.</summary>
public abstract class LayoutComponent : Component
{
    protected override void OnEnabled() => Mark();

    protected override void OnDisabled()
    {
        if (IsDestroyed) Mark();
    }

    protected override void OnAuthoredChange() => Mark();

    /// <summary>Has the layouts around solved again before anybody looks.</summary>
    protected void Mark() => LayoutSolver.Mark(SceneObject?.Transform as RectTransform);

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Mark();
    }
}
