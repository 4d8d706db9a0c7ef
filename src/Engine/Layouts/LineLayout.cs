using Zelk.Objects;

namespace Zelk.Layouts;

/// <summary>Places children one after another in a row or a column.</summary>
public abstract class LineLayout : LayoutGroup
{
    [Authored] public float Spacing { get; set { field = value; Mark(); } }

    /// <summary>Gives children the width they want; otherwise they keep their own.</summary>
    [Authored] public bool FitWidth { get; set { field = value; Mark(); } }

    /// <summary>Gives children the height they want; otherwise they keep their own.</summary>
    [Authored] public bool FitHeight { get; set { field = value; Mark(); } }

    /// <summary>Shares out all the width, also among children that ask for none.</summary>
    [Authored] public bool FillWidth { get; set { field = value; Mark(); } }

    /// <summary>Shares out all the height, also among children that ask for none.</summary>
    [Authored] public bool FillHeight { get; set { field = value; Mark(); } }

    private protected abstract bool IsColumn { get; }

    public override LayoutSize GetLayoutSize(bool isVertical)
    {
        var (min, preferred) = (0f, 0f);
        var children = TakeChildren();
        foreach (var child in children)
        {
            var size = Wanted(child, isVertical);
            min = isVertical == IsColumn ? min + size.Min : Math.Max(min, size.Min);
            preferred = isVertical == IsColumn ? preferred + size.Preferred : Math.Max(preferred, size.Preferred);
        }
        var room = Padding.Of(isVertical) + (isVertical == IsColumn ? Spacing * Math.Max(0, children.Count - 1) : 0);
        return new(min + room, preferred + room);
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
            var fills = Fits(isVertical) && (Fills(isVertical) || wanted.Flexible > 0);
            var size = fills ? room : Fits(isVertical) ? Math.Clamp(wanted.Preferred, wanted.Min, Math.Max(wanted.Min, room)) : wanted.Preferred;
            Place(child, isVertical, Start(isVertical) + (room - size) * (isVertical ? Align.Y : Align.X), size);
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
        room -= Spacing * Math.Max(0, children.Count - 1);
        // Too little room shrinks everybody alike between what they want and what they need.
        var generosity = preferred <= min ? 1 : Math.Clamp((room - min) / (preferred - min), 0, 1);
        var extra = Math.Max(0, room - preferred);
        var offset = Start(isVertical) + (flexible > 0 ? 0 : (room - Math.Min(preferred, Math.Max(min, room))) * (isVertical ? Align.Y : Align.X));
        foreach (var child in children)
        {
            var wanted = Wanted(child, isVertical);
            var share = flexible > 0 ? extra * Share(wanted, isVertical) / flexible : 0;
            var size = wanted.Min + (wanted.Preferred - wanted.Min) * generosity;
            if (Fits(isVertical)) size += share;
            Place(child, isVertical, offset + (Fits(isVertical) ? 0 : share * (isVertical ? Align.Y : Align.X)), size);
            offset += size + Spacing + (Fits(isVertical) ? 0 : share);
        }
    }

    private float Share(LayoutSize wanted, bool isVertical) => Math.Max(wanted.Flexible, Fills(isVertical) ? 1 : 0);

    private LayoutSize Wanted(RectTransform child, bool isVertical)
    {
        var wanted = Fits(isVertical) ? LayoutSolver.SizeOf(child, isVertical) : LayoutSize.None;
        if (wanted.Min < 0 && wanted.Preferred < 0)
            return LayoutSize.Fixed(isVertical ? child.Height : child.Width) with { Flexible = Math.Max(0, wanted.Flexible) };
        var min = Math.Max(0, wanted.Min);
        return new(min, Math.Max(min, wanted.Preferred), Math.Max(0, wanted.Flexible));
    }

    private bool Fits(bool isVertical) => isVertical ? FitHeight : FitWidth;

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
