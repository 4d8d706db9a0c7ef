using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>
/// Solves layouts when somebody asks for a place or size, and only those that changed. Widths are settled before heights, since texts
/// grow taller as they get narrower.
/// </summary>
public static class LayoutSolver
{
    private const int MostRounds = 8;

    private static readonly List<RectTransform> Pending = [];
    private static readonly List<RectTransform> Solving = [];
    private static bool isSolving;

    internal static bool HasWork => Pending.Count > 0 && !isSolving;

    /// <summary>The object's content or children changed: all layouts that hang together with it are solved before anybody looks again.</summary>
    public static void Mark(RectTransform? place)
    {
        RectTransform? top = null;
        for (var at = place; at != null; at = at.Parent as RectTransform)
        {
            if (at.HasLayout) top = at;
            else if (at != place) break;
        }
        if (top != null && !Pending.Contains(top)) Pending.Add(top);
    }

    /// <summary>What the components on an object want of its size; content groups answer for what is inside.</summary>
    public static LayoutSize SizeOf(RectTransform rect, bool isVertical)
    {
        var (min, preferred, flexible) = (-1f, -1f, -1f);
        var (minPriority, preferredPriority, flexiblePriority) = (int.MinValue, int.MinValue, int.MinValue);
        foreach (var component in rect.SceneObject.Components)
        {
            if (component is not ILayoutSized sized || !component.Enabled) continue;
            var size = sized.GetLayoutSize(isVertical);
            Take(size.Min, sized.LayoutPriority, ref min, ref minPriority);
            Take(size.Preferred, sized.LayoutPriority, ref preferred, ref preferredPriority);
            Take(size.Flexible, sized.LayoutPriority, ref flexible, ref flexiblePriority);
        }
        return new(min, preferred, flexible);

        static void Take(float value, int priority, ref float best, ref int bestPriority)
        {
            if (value < 0 || priority < bestPriority || priority == bestPriority && value <= best) return;
            (best, bestPriority) = (value, priority);
        }
    }

    internal static void Solve()
    {
        isSolving = true;
        for (var round = 0; round < MostRounds && Pending.Count > 0; round++)
        {
            Solving.AddRange(Pending);
            Pending.Clear();
            foreach (var rect in Solving)
            {
                if (!rect.IsAlive() || !rect.SceneObject.IsActiveInTree) continue;
                Solve(rect, isVertical: false);
                Solve(rect, isVertical: true);
            }
            Solving.Clear();
        }
        Pending.Clear();
        isSolving = false;
    }

    internal static void Clear() => Pending.Clear();

    private static void Solve(RectTransform rect, bool isVertical)
    {
        rect.Fitter?.Apply(rect, isVertical);
        rect.Group?.Arrange(isVertical);
        foreach (var child in rect.Children)
            if (child is RectTransform { HasLayout: true } inner && child.SceneObject.IsActiveInTree)
                Solve(inner, isVertical);
    }
}
