using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>
/// Solves layouts when somebody asks for a place or size, and only those that changed. Widths are settled before heights, since texts
/// grow taller as they get narrower; sizes are measured from the inside out, places given from the outside in.
/// </summary>
public static class LayoutSolver
{
    // Far more than any screen needs: sizes that keep changing each other must end somewhere.
    private const int MostSteps = 20_000;

    private static readonly List<RectTransform> Waiting = [];
    private static bool isSolving;

    internal static bool HasWork => Waiting.Count > 0 && !isSolving;

    /// <summary>What an object wants or holds has changed: all layouts that hang together with it are solved before anybody looks again.</summary>
    public static void Mark(RectTransform? place)
    {
        if (place == null) return;
        place.Layout = default;
        while (place.Parent is RectTransform outer && LayoutGroup.Of(outer) != null)
        {
            place = outer;
            place.Layout = default;
        }
        Await(place);
    }

    /// <summary>What the components on an object want of its size; groups answer for what is inside.</summary>
    public static LayoutSize SizeOf(RectTransform rect, bool isVertical)
    {
        var wasSolving = isSolving;
        if (HasWork) Solve();
        isSolving = true;
        try
        {
            return Measure(rect, isVertical);
        }
        finally
        {
            isSolving = wasSolving;
        }
    }

    /// <summary>Has the layouts on an object looked at, whose size changed from outside.</summary>
    internal static void Await(RectTransform place)
    {
        if (place.AwaitsLayout || !HasLayout(place)) return;
        place.AwaitsLayout = true;
        Waiting.Add(place);
    }

    internal static void Solve()
    {
        isSolving = true;
        try
        {
            // What is solved may resize what has a layout of its own, which then waits at the end.
            for (var i = 0; i < Waiting.Count && i < MostSteps; i++)
            {
                var place = Waiting[i];
                // Templates stay as they were written.
                if (place.IsAlive() && place.SceneObject.Scene != null)
                {
                    Arrange(place, isVertical: false);
                    Arrange(place, isVertical: true);
                    // It still counts as waiting, or the size it just gave itself would have it solved again.
                    _ = place.Size;
                }
                place.AwaitsLayout = false;
            }
            if (Waiting.Count > MostSteps) EngineLog.Error($"Layouts around \"{Waiting[^1].SceneObject.Name}\" never come to rest");
        }
        finally
        {
            foreach (var place in Waiting)
                place.AwaitsLayout = false;
            Waiting.Clear();
            isSolving = false;
        }
    }

    /// <summary>Lets an object choose its own size, unless the layout around it does.</summary>
    internal static void Fit(RectTransform rect, bool isVertical)
    {
        foreach (var component in rect.SceneObject.Components)
            if (component is Fitter { Enabled: true } fitter && LayoutGroup.Around(rect)?.Sizes(isVertical) != true)
                fitter.Fit(rect, isVertical);
    }

    private static void Arrange(RectTransform rect, bool isVertical)
    {
        Fit(rect, isVertical);
        if (LayoutGroup.Of(rect) is not { } group) return;
        if (isVertical)
        {
            var height = rect.Height;
            if (rect.Layout.PlacedHeight == height) return;
            rect.Layout.PlacedHeight = height;
        }
        else
        {
            var width = rect.Width;
            if (rect.Layout.PlacedWidth == width) return;
            (rect.Layout.PlacedWidth, rect.Layout.PlacedHeight) = (width, null);
        }
        group.Arrange(isVertical);
        foreach (var child in rect.Children)
            if (child is RectTransform inner && child.SceneObject.IsActive)
                Arrange(inner, isVertical);
    }

    private static LayoutSize Measure(RectTransform rect, bool isVertical)
    {
        var width = isVertical ? rect.Width : 0;
        if (isVertical && rect.Layout.WidthOfHeight == width && rect.Layout.WantedHeight is { } height) return height;
        if (!isVertical && rect.Layout.WantedWidth is { } known) return known;

        var (min, preferred, flexible) = (-1f, -1f, -1f);
        var (minPriority, preferredPriority, flexiblePriority) = (int.MinValue, int.MinValue, int.MinValue);
        foreach (var component in rect.SceneObject.Components)
        {
            if (component is not ILayoutSized sized || !component.Enabled) continue;
            var size = Ask(sized, component, isVertical);
            Take(size.Min, sized.LayoutPriority, ref min, ref minPriority);
            Take(size.Preferred, sized.LayoutPriority, ref preferred, ref preferredPriority);
            Take(size.Flexible, sized.LayoutPriority, ref flexible, ref flexiblePriority);
        }
        var wanted = new LayoutSize(min, preferred, flexible);
        if (isVertical) (rect.Layout.WantedHeight, rect.Layout.WidthOfHeight) = (wanted, width);
        else rect.Layout.WantedWidth = wanted;
        return wanted;

        static void Take(float value, int priority, ref float best, ref int bestPriority)
        {
            if (value < 0 || priority < bestPriority || priority == bestPriority && value <= best) return;
            (best, bestPriority) = (value, priority);
        }
    }

    private static LayoutSize Ask(ILayoutSized sized, Component component, bool isVertical)
    {
        try
        {
            return sized.GetLayoutSize(isVertical);
        }
        catch (Exception exception)
        {
            EngineLog.Error($"{component.GetType().Name} on \"{component.SceneObject.Name}\" could not be measured", exception);
            return LayoutSize.None;
        }
    }

    private static bool HasLayout(RectTransform rect)
    {
        foreach (var component in rect.SceneObject.Components)
            if (component is LayoutGroup or Fitter && component.Enabled)
                return true;
        return false;
    }
}
