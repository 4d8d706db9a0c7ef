using Zelk.Canvases;

namespace GameFramework;

/// <summary>
/// Keeps a part of a scenery in gentle motion. What lies farther away sways less: layers with the same pace and different ways look deep.
/// </summary>
public sealed class SceneryMotion : Component
{
    private Graphic? graphic;
    private Vector2 origin;
    private float originAlpha;

    /// <summary>How far it sways to either side, in design units.</summary>
    [Authored] private Vector2 sway;

    /// <summary>Degrees to either side.</summary>
    [Authored] private float turn;

    /// <summary>How much it grows and shrinks, as a share of its size.</summary>
    [Authored] private float swell;

    /// <summary>How much of its colour comes and goes, 0 to 1.</summary>
    [Authored] private float fade;

    /// <summary>For one whole round.</summary>
    [Authored] private float seconds = 8;

    /// <summary>Where in the round it begins, 0 to 1.</summary>
    [Authored] private float phase;

    /// <summary>Design units a second to the right. What leaves the screen comes back on the other side.</summary>
    [Authored] private float drift;

    private RectTransform Place => (RectTransform)Transform;

    protected override void OnCreated()
    {
        graphic = GetComponent<Graphic>();
        origin = Place.AnchoredPosition;
        originAlpha = graphic?.Alpha ?? 1;
    }

    protected override void OnUpdate()
    {
        var place = Place;
        var (sin, cos) = MathF.SinCos((Clock.Time / seconds + phase) * MathF.Tau);
        if (sway != default || drift != 0) place.AnchoredPosition = new(Drifted(place) + sway.X * sin, origin.Y + sway.Y * cos);
        if (turn != 0) place.LocalAngles = new(0, 0, turn * sin);
        if (swell != 0) place.LocalScale = new(1 + swell * sin);
        if (fade != 0 && graphic != null) graphic.Alpha = originAlpha * (1 - fade * (0.5f + 0.5f * cos));
    }

    private float Drifted(RectTransform place)
    {
        if (drift == 0 || place.Parent is not RectTransform sky) return origin.X;
        var room = sky.Width + place.Width;
        var x = (origin.X + drift * Clock.Time + room / 2) % room;
        return (x < 0 ? x + room : x) - room / 2;
    }
}
