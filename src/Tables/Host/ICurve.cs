namespace Zelk.Tables;

/// <summary>A value that changes over time, drawn by a designer.</summary>
public interface ICurve
{
    float Evaluate(float time);
}
