using Zelk.Physics.Plane;

namespace GameFramework;

/// <summary>Has an area hit everybody inside again and again: it is gone for a moment, and whoever is still there then enters anew.</summary>
internal struct HitPulse
{
    private float time;

    public void Restart(PlaneCollider? area)
    {
        time = 0;
        if (area != null) area.Enabled = true;
    }

    /// <param name="area">What hits.</param>
    /// <param name="interval">Seconds between two hits, more than a tenth.</param>
    public void Advance(PlaneCollider? area, float interval)
    {
        if (area == null) return;
        time += Clock.Delta;
        if (time >= interval)
        {
            time = 0;
            area.Enabled = true;
        }
        else if (time >= ConstManager.CollisionIntervalTime)
        {
            area.Enabled = false;
        }
    }
}
