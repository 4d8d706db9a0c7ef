/*
 * Lines up children along one axis and aligns or stretches them across the other. LayoutSolver
 * first asks GetLayoutSize what the children want together, then calls Arrange for the width and
 * afterwards for the height. Both paths get their children from TakeChildren and their sizes from
 * Wanted, which hides whether the group or the child decides the length.
 */
using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>Places children one after another in a row or a column.</summary>
public abstract class LineLayout : LayoutGroup
{
    [Authored] public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Gives children the width they want; otherwise they keep their own.</summary>
    [Authored] public bool FitWidth { get; set => Set(ref field, value); }

    /// <summary>Gives children the height they want; otherwise they keep their own.</summary>
    [Authored] public bool FitHeight { get; set => Set(ref field, value); }

    /// <summary>Shares out all the width, also among children that ask for none.</summary>
    [Authored] public bool FillWidth { get; set => Set(ref field, value); }

    /// <summary>Shares out all the height, also among children that ask for none.</summary>
    [Authored] public bool FillHeight { get; set => Set(ref field, value); }

    /// <summary>
    /// Compared with isVertical to tell the axis of the line from the one across: a row sums widths
    /// and takes the largest height, a column the reverse.
    /// </summary>
    private protected abstract bool IsColumn { get; }

    public override LayoutSize GetLayoutSize(bool isVertical)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        var children = TakeChildren();
        foreach (var child in children)
        {
            var size = Wanted(child, isVertical);
            (min, preferred, flexible) = isVertical == IsColumn
                ? (min + size.Min, preferred + size.Preferred, flexible + size.Flexible)
                : (Math.Max(min, size.Min), Math.Max(preferred, size.Preferred), Math.Max(flexible, size.Flexible));
        }
        // There is one gap fewer than children; without the Max an empty line would subtract a
        // gap. Two children wanting 30 and 50 with Spacing 10 and 5 of padding at each end make
        // 100.
        var room = Padding.Of(isVertical) + (isVertical == IsColumn ? Spacing * Math.Max(0, children.Count - 1) : 0);
        // A flexible sum of 0 is reported as no answer, so that another component on the object
        // may still give one.
        return new(min + room, preferred + room, flexible > 0 ? flexible : -1);
    }

    internal override void Arrange(bool isVertical)
    {
        var own = (RectTransform)Transform;
        var room = (isVertical ? own.Height : own.Width) - Padding.Of(isVertical);
        if (isVertical == IsColumn) ArrangeAlong(isVertical, room);
        else ArrangeAcross(isVertical, room);
    }

    private void ArrangeAcross(bool isVertical, float room)
    {
        foreach (var child in TakeChildren())
        {
            var wanted = Wanted(child, isVertical);
            var fills = Sizes(isVertical) && (Fills(isVertical) || wanted.Flexible > 0);
            // The upper bound is raised to the minimum because Clamp throws when its bounds cross.
            // With room 100, a child wanting 20 to 150 gets 100, and one needing 120 gets 120 and
            // overflows.
            var size = fills ? room : Sizes(isVertical) ? Math.Clamp(wanted.Preferred, wanted.Min, Math.Max(wanted.Min, room)) : wanted.Preferred;
            child.Place(isVertical, Start(isVertical) + (room - size) * (isVertical ? Align.Y : Align.X), size);
        }
    }

    private void ArrangeAlong(bool isVertical, float room)
    {
        var children = TakeChildren();
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in children)
        {
            var wanted = Wanted(child, isVertical);
            min += wanted.Min;
            preferred += wanted.Preferred;
            flexible += Share(wanted, isVertical);
        }
        // From here on the room is what the children alone may share.
        room -= Spacing * Math.Max(0, children.Count - 1);
        // Too little room shrinks everybody alike between what they want and what they need.
        var generosity = preferred <= min ? 1 : Math.Clamp((room - min) / (preferred - min), 0, 1);
        var extra = Math.Max(0, room - preferred);
        // Slack goes in front of the line only if nobody flexible takes it up: room 200, preferred
        // 120 and Align 0.5 start 40 in. When even the minimums don't fit, the slack is negative
        // and Align spreads the overflow.
        var offset = Start(isVertical) + (flexible > 0 ? 0 : (room - Math.Min(preferred, Math.Max(min, room))) * (isVertical ? Align.Y : Align.X));
        foreach (var child in children)
        {
            var wanted = Wanted(child, isVertical);
            var share = flexible > 0 ? extra * Share(wanted, isVertical) / flexible : 0;
            // With room 100, minimums of 40 and preferences of 160 in sum, generosity is 0.5, and
            // a child wanting 10 to 50 gets 30.
            var size = wanted.Min + (wanted.Preferred - wanted.Min) * generosity;
            if (Sizes(isVertical)) size += share;
            // A child that keeps its own length gets its share as empty room around it, in which
            // Align places it; the offset must then move on by that share too.
            child.Place(isVertical, offset + (Sizes(isVertical) ? 0 : share * (isVertical ? Align.Y : Align.X)), size);
            offset += size + Spacing + (Sizes(isVertical) ? 0 : share);
        }
    }

    /// <summary>
    /// Filling gives everybody a weight of at least 1: flexible 3 beside 0 splits an extra 80 into
    /// 60 and 20.
    /// </summary>
    private float Share(LayoutSize wanted, bool isVertical) => Math.Max(wanted.Flexible, Fills(isVertical) ? 1 : 0);

    private LayoutSize Wanted(RectTransform child, bool isVertical)
    {
        if (!Sizes(isVertical))
        {
            // The child's own fitter must run before its length is read, or the line would be
            // built on an outdated size.
            LayoutSolver.Fit(child, isVertical);
            var length = isVertical ? child.Height : child.Width;
            // Equal minimum and preference keep the shrinking in ArrangeAlong from touching it.
            return new(length, length, 0);
        }
        var wanted = LayoutSolver.SizeOf(child, isVertical);
        var flexible = Math.Max(0, wanted.Flexible);
        // What has no opinion keeps the size it was given.
        if (wanted.Min < 0 && wanted.Preferred < 0) return LayoutSize.Fixed(isVertical ? child.GivenSize.Y : child.GivenSize.X) with { Flexible = flexible };
        // Raises the preference to the minimum at least, so a minimum of 40 without a preference
        // counts as 40 for both.
        var min = Math.Max(0, wanted.Min);
        return new(min, Math.Max(min, wanted.Preferred), flexible);
    }

    /// <summary>
    /// LayoutSolver.Fit asks this too, and holds back a child's fitter on an axis where it is true.
    /// </summary>
    internal override bool Sizes(bool isVertical) => isVertical ? FitHeight : FitWidth;

    private bool Fills(bool isVertical) => isVertical ? FillHeight : FillWidth;

    private float Start(bool isVertical) => isVertical ? Padding.Top : Padding.Left;
}

/// <summary>A row, from left to right.</summary>
public sealed class RowLayout : LineLayout
{
    private protected override bool IsColumn => false;
}

/// <summary>A column, from top to bottom.</summary>
public sealed class ColumnLayout : LineLayout
{
    private protected override bool IsColumn => true;
}
