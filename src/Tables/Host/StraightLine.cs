namespace Zelk.Tables;

/// <summary>Stands in for a curve that is missing: its value is the time.</summary>
internal sealed class StraightLine : ICurve
{
    public float Evaluate(float time) => time;
}
