/*
 * Gives each flight path a fixed number, so that adding one leaves the others unchanged.
 */
namespace Zelk.Tables;

/// <summary>The flight paths of bullets.</summary>
public enum BulletBallistic
{
    None = 0,
    Straight = 1,
    SCurve = 2,
    Ray = 3,
    ParabolaVertical = 4,
    ParabolaHorizontal = 5,
    TrackTarget = 6,
    Boomerange = 7,
    Dropdown = 8,
    TrackTargetAvoidObstacle = 9,
    PolyLine = 10,
}
