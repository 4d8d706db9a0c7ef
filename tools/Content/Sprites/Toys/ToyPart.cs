using System.Numerics;

namespace Zelk.Content.Sprites;

/// <summary>The solid forms that toys are put together from.</summary>
internal enum ToyForm
{
    /// <summary>An egg: Size holds its three radii.</summary>
    Ball,

    /// <summary>A box with rounded edges: Size holds half its sides, Round the edge.</summary>
    Box,

    /// <summary>An upright drum or cone: Size.X is the radius at the foot, Size.Z at the top, Size.Y half the height.</summary>
    Drum,

    /// <summary>A ring lying flat: Size.X is its radius, Size.Y its thickness.</summary>
    Ring,

    /// <summary>A rounded stick from its place to Tip: Size.X is the radius at its place, Size.Y at the tip.</summary>
    Limb,
}

/// <summary>One painted solid of a toy.</summary>
internal sealed class ToyPart
{
    public required ToyForm Form { get; init; }

    public required ToyPaint Paint { get; init; }

    public required Vector3 Size { get; init; }

    public Vector3 Place { get; init; }

    public Vector3 Tip { get; init; }

    public float Round { get; init; }

    /// <summary>The toy it belongs to; parts flow into each other only within one.</summary>
    public object? Owner { get; init; }

    /// <summary>How softly it flows into what stands before it.</summary>
    public float Blend { get; init; }

    /// <summary>Forms taken away from this one.</summary>
    public IReadOnlyList<ToyPart> Cuts { get; init; } = [];

    /// <summary>How much it is pressed flat along its own axes.</summary>
    public Vector3 Squash { get; init; } = Vector3.One;

    public Quaternion Turn { get; init; } = Quaternion.Identity;

    public Vector3 Middle => Form == ToyForm.Limb ? (Place + Tip) / 2 : Place;

    /// <summary>Radius of a ball around the middle that holds the whole part.</summary>
    public float Reach => Blend + Form switch
    {
        ToyForm.Ball => MathF.Max(Size.X, MathF.Max(Size.Y, Size.Z)),
        ToyForm.Box => Size.Length() + Round,
        ToyForm.Drum => new Vector2(MathF.Max(Size.X, Size.Z), Size.Y).Length() + Round,
        ToyForm.Ring => Size.X + Size.Y,
        _ => Vector3.Distance(Place, Tip) / 2 + MathF.Max(Size.X, Size.Y),
    };

    public ToyPart Without(ToyPart cut) => new()
    {
        Form = Form, Paint = Paint, Owner = Owner, Size = Size, Round = Round, Blend = Blend, Squash = Squash,
        Place = Place, Tip = Tip, Turn = Turn, Cuts = [.. Cuts, cut],
    };

    /// <summary>The part after a movement of the whole toy.</summary>
    public ToyPart Moved(Vector3 by, Quaternion turn, float scale) => new()
    {
        Form = Form, Paint = Paint, Owner = Owner, Size = Size * scale, Round = Round * scale, Blend = Blend * scale, Squash = Squash,
        Cuts = [.. Cuts.Select(cut => cut.Moved(by, turn, scale))],
        Place = Vector3.Transform(Place * scale, turn) + by,
        Tip = Vector3.Transform(Tip * scale, turn) + by,
        Turn = turn * Turn,
    };

    /// <summary>The same part on the toy's other side.</summary>
    public ToyPart Mirrored() => new()
    {
        Form = Form, Paint = Paint, Owner = Owner, Size = Size, Round = Round, Blend = Blend, Squash = Squash,
        Cuts = [.. Cuts.Select(cut => cut.Mirrored())],
        Place = Place with { X = -Place.X },
        Tip = Tip with { X = -Tip.X },
        Turn = new Quaternion(Turn.X, -Turn.Y, -Turn.Z, Turn.W),
    };

    /// <summary>How far a point is from the surface; negative inside.</summary>
    public float Distance(Vector3 point)
    {
        var distance = ToForm(point);
        foreach (var cut in Cuts) distance = MathF.Max(distance, -cut.ToForm(point));
        return distance;
    }

    private float ToForm(Vector3 point)
    {
        if (Form == ToyForm.Limb) return ToLimb(point);
        var at = Vector3.Transform(point - Place, Quaternion.Conjugate(Turn)) / Squash;
        var distance = Form switch
        {
            ToyForm.Ball => ToBall(at),
            ToyForm.Box => ToBox(at),
            ToyForm.Drum => ToDrum(at),
            _ => ToRing(at),
        };
        return distance * MathF.Min(Squash.X, MathF.Min(Squash.Y, Squash.Z));
    }

    private float ToBall(Vector3 at)
    {
        var share = (at / Size).Length();
        if (share < 1e-4f) return -MathF.Min(Size.X, MathF.Min(Size.Y, Size.Z));
        return share * (share - 1) / (at / (Size * Size)).Length();
    }

    private float ToBox(Vector3 at)
    {
        var away = Vector3.Abs(at) - Size;
        return Vector3.Max(away, Vector3.Zero).Length() + MathF.Min(MathF.Max(away.X, MathF.Max(away.Y, away.Z)), 0) - Round;
    }

    private float ToDrum(Vector3 at)
    {
        var point = new Vector2(new Vector2(at.X, at.Z).Length(), at.Y);
        var (foot, top, half) = (Size.X, Size.Z, Size.Y);
        var cap = new Vector2(point.X - MathF.Min(point.X, point.Y < 0 ? foot : top), MathF.Abs(point.Y) - half);
        var slope = new Vector2(top - foot, 2 * half);
        var toTop = new Vector2(top, half) - point;
        var side = point - new Vector2(top, half) + slope * Math.Clamp(Vector2.Dot(toTop, slope) / slope.LengthSquared(), 0, 1);
        var sign = side.X < 0 && cap.Y < 0 ? -1 : 1;
        return sign * MathF.Sqrt(MathF.Min(cap.LengthSquared(), side.LengthSquared())) - Round;
    }

    private float ToRing(Vector3 at) =>
        new Vector2(new Vector2(at.X, at.Z).Length() - Size.X, at.Y).Length() - Size.Y;

    private float ToLimb(Vector3 point)
    {
        var along = Tip - Place;
        var length = along.LengthSquared();
        var narrowing = Size.X - Size.Y;
        var slope = length - narrowing * narrowing;
        var from = point - Place;
        var share = Vector3.Dot(from, along);
        var rest = share - length;
        var side = (from * length - along * share).LengthSquared();
        var squareShare = share * share * length;
        var squareRest = rest * rest * length;
        var bend = MathF.Sign(narrowing) * narrowing * narrowing * side;
        if (MathF.Sign(rest) * slope * squareRest > bend) return MathF.Sqrt(side + squareRest) / length - Size.Y;
        if (MathF.Sign(share) * slope * squareShare < bend) return MathF.Sqrt(side + squareShare) / length - Size.X;
        return (MathF.Sqrt(side * slope / length) + share * narrowing) / length - Size.X;
    }
}
